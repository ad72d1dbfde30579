#pragma once

#include "Engine/Core/Maths.h"

namespace Engine {

struct UiVertex {
    Vector3 position;  // in the space of the graphic's object
    Color color;
    Vector2 uv;
};

// What a graphic draws: mostly rectangles of four vertices, top left, top right, bottom right, bottom left.
struct UiMesh {
    std::vector<UiVertex> vertices;
    std::vector<std::uint32_t> triangles;  // three indices each

    void Clear();
    void AddQuad(const std::array<UiVertex, 4>& corners);
    void AddQuad(const Rect& place, const Rect& uv, const Color& color);
    // The triangles one after another, three vertices each: 0, 1, 2, 2, 3, 0 of a rectangle.
    std::vector<UiVertex> Stream() const;
    void SetStream(std::vector<UiVertex> stream);
};

}  // namespace Engine
