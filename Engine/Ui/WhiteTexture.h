#pragma once

#include "Engine/Render/Texture.h"

namespace Engine {

// For graphics that have colours and no picture.
inline Texture* WhiteTexture() {
    static Texture white = [] {
        Bitmap pixel(1, 1);
        pixel.Fill({});
        return Texture(std::move(pixel));
    }();
    return &white;
}

}  // namespace Engine
