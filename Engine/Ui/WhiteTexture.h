#pragma once

#include "Engine/Render/Texture.h"

namespace Engine {

// Returns a white texture, for graphics without an image.
inline Texture* WhiteTexture() {
    static Texture white = [] {
        Bitmap pixel(1, 1);
        pixel.Fill({});
        return Texture(std::move(pixel));
    }();
    return &white;
}

}  // namespace Engine
