/*
 * Builds the quads of images: one for a simple sprite or a raw texture, up to nine for a sliced
 * sprite. A new sprite or texture marks the layout, because the preferred size follows from it. An
 * Image's mesh isn't marked then: SourceVersion returns the id of the current sprite, so
 * Graphic::Mesh notices the change by itself, also when a sprite is loaded later.
 */
#include "Engine/Ui/Image.h"

#include "Engine/Assets/AssetField.h"
#include "Engine/Ui/Layout.h"

namespace Engine {

template <>
struct EnumNames<ImageType> {
    static constexpr std::string_view names[] = {"Simple", "Sliced"};
};

namespace {

// Returns the borders of the three columns or rows of a nine-slice image. Edges shrink if they are wider than
// the image.
std::array<float, 4> Slices(float from, float size, float before, float after) {
    const float edges = before + after;
    // With a size of 30 and two edges of 20, the factor is 30 / 40 = 0.75. Both edges become 15
    // wide and the borders 0, 15, 15, 30, so the middle part is empty.
    const float factor = edges > size ? size / edges : 1;
    return {from, from + before * factor, from + size - after * factor, from + size};
}

}  // namespace

void Image::SetSprite(Sprite* value) {
    // Null is assigned even if there is no current sprite.
    if (value && value == sprite.Get()) return;
    sprite = value;
    MarkLayout(Owner());
}

void Image::SetOverrideSprite(Sprite* value) {
    if (value && value == overrideSprite.Get()) return;
    overrideSprite = value;
    MarkLayout(Owner());
}

void Image::SetType(ImageType value) {
    type = value;
    MarkDirty();
}

Texture* Image::MainTexture() const { return CurrentSprite() ? CurrentSprite()->texture.Get() : nullptr; }

Vector2 Image::PreferredSize() const {
    return CurrentSprite() ? CurrentSprite()->area.Size() : Vector2{-1, -1};
}

void Image::SetNativeSize() {
    if (!CurrentSprite()) return;
    Transform& transform = Owner().transform;
    // Both anchors move to the same point, so that the size no longer depends on the parent's.
    transform.SetAnchors(transform.AnchorMin(), transform.AnchorMin());
    transform.SetSize(CurrentSprite()->area.Size());
}

void Image::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("sprite", sprite)("overrideSprite", overrideSprite)("type", type);
}

void Image::BuildMesh(UiMesh& mesh) {
    // A sprite that was loaded in the meantime may change the preferred size.
    if (const std::uint32_t source = SourceVersion(); source != measured) {
        // Remembered before marking, so that each change of the sprite marks the layout once.
        measured = source;
        MarkLayout(Owner());
    }
    const Rect place = Owner().transform.LocalRect();
    const Sprite* shown = CurrentSprite();
    const Texture* texture = MainTexture();
    // This also guards the lines below: a texture implies that there is a sprite.
    if (!texture) return mesh.AddQuad(place, {0, 0, 1, 1}, GetColor());

    // Sprite areas are in texture pixels. In a texture 256 pixels wide, x = 64 becomes 64 / 256 =
    // 0.25.
    const Vector2 pixel{1 / static_cast<float>(texture->Width()), 1 / static_cast<float>(texture->Height())};
    const Rect& area = shown->area;
    const Sprite::Border& border = shown->border;
    if (type == ImageType::Simple || border == Sprite::Border{}) {
        return mesh.AddQuad(place,
                            {area.x * pixel.x, area.y * pixel.y, area.width * pixel.x, area.height * pixel.y},
                            GetColor());
    }
    const auto xs = Slices(place.x, place.width, border.left, border.right);
    const auto ys = Slices(place.y, place.height, border.bottom, border.top);
    // The same border widths cut the rectangle and the sprite's area. Corners therefore keep their
    // natural size while the parts between them stretch, unless the edges had to shrink.
    const auto us = Slices(area.x, area.width, border.left, border.right);
    const auto vs = Slices(area.y, area.height, border.bottom, border.top);
    for (std::size_t row = 0; row < 3; ++row) {
        for (std::size_t column = 0; column < 3; ++column) {
            const Rect part = Rect::FromMinMax({xs[column], ys[row]}, {xs[column + 1], ys[row + 1]});
            // Sides without a border, and a middle that the edges have used up, give empty parts.
            if (part.width <= 0 || part.height <= 0) continue;
            mesh.AddQuad(part,
                         Rect::FromMinMax(Vector2{us[column], vs[row]} * pixel,
                                          Vector2{us[column + 1], vs[row + 1]} * pixel),
                         GetColor());
        }
    }
}

void RawImage::SetTexture(Texture* value) {
    if (texture == value) return;
    texture = value;
    // The mesh needs no rebuild: its quad depends on the window and the colour, not on the
    // texture.
    MarkLayout(Owner());
}

void RawImage::SetWindow(const Rect& value) {
    if (window == value) return;
    window = value;
    MarkDirty();
}

Vector2 RawImage::PreferredSize() const {
    if (!texture) return {-1, -1};
    return {static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
}

void RawImage::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields("texture", texture);
}

void RawImage::BuildMesh(UiMesh& mesh) { mesh.AddQuad(Owner().transform.LocalRect(), window, GetColor()); }

}  // namespace Engine
