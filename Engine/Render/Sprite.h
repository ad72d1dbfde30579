#pragma once

#include <map>
#include <memory>

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"
#include "Engine/Render/Texture.h"

namespace Engine {

// A piece of a texture. 100 of its pixels are one world unit.
class Sprite : public Asset {
public:
    Handle<Texture> texture;
    Rect area;  // pixels of the texture, from its bottom left corner
    Vector2 pivot{0.5f, 0.5f};
    // Widths of the edges that keep their size when the sprite is drawn sliced.
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
    } border;
};

// Sprites by name. Templates name a sprite as "atlas/sprite"; the atlas' own name is its tag.
class SpriteAtlas : public Asset {
public:
    Sprite* Get(std::string_view name) const {
        const auto found = sprites.find(name);
        return found == sprites.end() ? nullptr : found->second.get();
    }
    std::map<std::string, std::unique_ptr<Sprite>, std::less<>> sprites;
};

}  // namespace Engine
