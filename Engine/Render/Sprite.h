#pragma once

#include <map>
#include <memory>

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"
#include "Engine/Render/Texture.h"

namespace Engine {

// An area of a texture. 100 of its pixels are one world unit.
class Sprite : public Asset {
public:
    // Widths of the edges that aren't stretched when the sprite is drawn sliced.
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
        bool operator==(const Border&) const = default;
    };

    Sprite() = default;
    // Covers the whole texture.
    explicit Sprite(Texture& whole, Vector2 pivot = {0.5f, 0.5f});

    Handle<Texture> texture;
    Rect area;  // pixels of the texture, from its bottom left corner
    Vector2 pivot{0.5f, 0.5f};
    Border border;
};

// Sprites by name. Templates name a sprite as "atlas/sprite"; the atlas' own name is its tag.
class SpriteAtlas : public Asset {
public:
    struct Picture {
        std::string name;
        std::string png;  // the content of the file
        Vector2 pivot{0.5f, 0.5f};
        Sprite::Border border;
    };
    // Packs pictures into few large textures, to save draw calls. Skips invalid and oversized pictures, and
    // logs an error.
    static std::unique_ptr<SpriteAtlas> FromPictures(std::string tag, std::vector<Picture> pictures);

    Sprite* Get(std::string_view name) const {
        const auto found = sprites.find(name);
        return found == sprites.end() ? nullptr : found->second.get();
    }
    std::map<std::string, std::unique_ptr<Sprite>, std::less<>> sprites;
    std::vector<std::unique_ptr<Texture>> textures;
};

}  // namespace Engine
