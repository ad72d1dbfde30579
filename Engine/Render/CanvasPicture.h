#pragma once

#include "Engine/Render/Material.h"

namespace Engine {

struct CanvasVertex {
    Vector2 position;  // in layout units from the centre of the screen
    Vector2 uv;
    std::uint32_t color;    // red in the lowest byte
    std::uint16_t part[2];  // place in its graphic's rectangle: 0 is the left or bottom edge, 65535 the other
};

// The vertices and draw calls of all canvases. Changes only when something on them changes.
struct CanvasPicture {
    struct Batch {
        Material* material;  // null: the default interface material
        Texture* texture;
        Rect clip;  // in screen pixels from the bottom left corner
        std::uint32_t firstIndex, indexCount;
    };
    std::uint32_t version = 0;
    std::vector<CanvasVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
};

}  // namespace Engine
