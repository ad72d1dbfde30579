#pragma once

#include "Engine/Core/Maths.h"

namespace Engine {

struct UiVertex {
    Vector3 position;  // in the local space of the graphic's object
    Color color;
    Vector2 uv;
};

// The mesh of a graphic: mostly quads with vertices at the top left, top right, bottom right and bottom left.
struct UiMesh {
    std::vector<UiVertex> vertices;
    std::vector<std::uint32_t> triangles;  // three indices each

    void Clear();
    void AddQuad(const std::array<UiVertex, 4>& corners);
    void AddQuad(const Rect& place, const Rect& uv, const Color& color);
    // Returns the vertices of the triangles without indices: 0, 1, 2, 2, 3, 0 for a quad.
    std::vector<UiVertex> Stream() const;
    void SetStream(std::vector<UiVertex> stream);
};

}  // namespace Engine
