#pragma once

#include "Engine/Render/Material.h"

namespace Engine {

struct CanvasVertex {
    Vector2 position;  // in layout units from the centre of the screen
    Vector2 uv;
    std::uint32_t color;    // red in the lowest byte
    std::uint16_t part[2];  // of its graphic's rectangle, from 0 at the left and bottom edge to 65535
};

// What all canvases show, ready for the graphics device. It stays as it is while nothing on them changes.
struct CanvasPicture {
    struct Batch {
        Material* material;  // none: the default interface material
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
