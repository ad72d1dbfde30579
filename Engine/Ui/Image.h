#pragma once

#include "Engine/Assets/SpriteAtlases.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {

enum class ImageType { Simple, Sliced };

// Shows a sprite over its rectangle; without one it draws nothing.
class Image : public Graphic {
public:
    Sprite* GetSprite() const { return sprite.Get(); }
    void SetSprite(Sprite* value);
    // Shown instead of the sprite while it is set.
    Sprite* OverrideSprite() const { return overrideSprite.Get(); }
    void SetOverrideSprite(Sprite* value);
    ImageType Type() const { return type; }
    void SetType(ImageType value);
    // Resizes the object to the size of the sprite.
    void SetNativeSize();

    Texture* MainTexture() const override;
    Vector2 PreferredSize() const override;
    void Describe(Fields& fields) override;

protected:
    void BuildMesh(UiMesh& mesh) override;
    // The sprite may be loaded after the image, and unloaded before it.
    std::uint32_t SourceVersion() const override {
        return CurrentSprite() ? CurrentSprite()->InstanceId() : 0;
    }

private:
    Sprite* CurrentSprite() const { return OverrideSprite() ? OverrideSprite() : GetSprite(); }
    SpriteSetting sprite, overrideSprite;
    ImageType type = ImageType::Simple;
    std::uint32_t measured = 0;  // instance id of the sprite that the layout is based on
};

// Shows a texture over its rectangle; without one it draws nothing.
class RawImage : public Graphic {
public:
    Texture* GetTexture() const { return texture.Get(); }
    void SetTexture(Texture* value);
    // The part of the texture that is shown, in texture coordinates: from 0 to 1, origin at the bottom left.
    const Rect& Window() const { return window; }
    void SetWindow(const Rect& value);

    Texture* MainTexture() const override { return texture.Get(); }
    Vector2 PreferredSize() const override;
    void Describe(Fields& fields) override;

protected:
    void BuildMesh(UiMesh& mesh) override;

private:
    Handle<Texture> texture;
    Rect window{0, 0, 1, 1};
};

}  // namespace Engine
