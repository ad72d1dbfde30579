#include "Engine/Render/GlyphAtlas.h"

#include "Engine/Render/FontFace.h"

namespace Engine {
namespace {
constexpr int Side = 2048;
}

GlyphAtlas::GlyphAtlas() : Texture(Side, Side), opacities(std::size_t{Side} * Side), packer(Side, Side) {
    SetName("Glyphs");
}

GlyphAtlas& GlyphAtlas::Instance() {
    static GlyphAtlas atlas;
    return atlas;
}

const GlyphAtlas::Glyph& GlyphAtlas::Find(const FontFace& face, FontStyle style, std::uint32_t glyph,
                                          float size, int quarter) {
    static const Glyph nothing;
    const bool thickened = IsBold(style) && !face.IsBold();
    // Round sizes to quarters of a pixel: otherwise, resizing the window would fill the atlas.
    const auto steps = static_cast<std::uint64_t>(std::lround(size * 4));
    const std::uint64_t key = std::uint64_t{face.id} << 48 | std::uint64_t{glyph} << 24 | steps << 4 |
                              static_cast<std::uint64_t>(quarter) << 2 | std::uint64_t{thickened} << 1 |
                              std::uint64_t{IsItalic(style)};
    if (const auto found = glyphs.find(key); found != glyphs.end()) return found->second;

    const FontFace::Picture picture = face.Draw(glyph, static_cast<float>(steps) / 4,
                                                static_cast<float>(quarter) / 4, thickened, IsItalic(style));
    Glyph made{picture.left, picture.top, picture.width, picture.height, {}};
    if (!Add(picture.opacities, made)) {
        if (!std::exchange(mayClear, false)) return nothing;
        glyphs.clear();
        std::ranges::fill(opacities, 0);
        RowsChanged(0, Side);  // otherwise old glyphs would remain in the gaps on the device
        packer = ShelfPacker(Side, Side);
        ++version;
        if (!Add(picture.opacities, made)) return nothing;
    }
    return glyphs[key] = made;
}

bool GlyphAtlas::Add(const std::vector<std::uint8_t>& pixels, Glyph& glyph) {
    if (pixels.empty()) return true;
    constexpr int Gap = 1;  // scaled texts must not show neighbouring glyphs
    const auto place = packer.Add(glyph.width + Gap, glyph.height + Gap);
    if (!place) return false;
    for (int row = 0; row < glyph.height; ++row) {
        // The rows of the texture run from the bottom up, those of the picture from the top down.
        std::memcpy(&opacities[static_cast<std::size_t>(place->y + glyph.height - 1 - row) * Side +
                               static_cast<std::size_t>(place->x)],
                    &pixels[static_cast<std::size_t>(row * glyph.width)],
                    static_cast<std::size_t>(glyph.width));
    }
    RowsChanged(place->y, place->y + glyph.height);
    const float unit = 1.0f / Side;
    glyph.uv = {static_cast<float>(place->x) * unit, static_cast<float>(place->y) * unit,
                static_cast<float>(glyph.width) * unit, static_cast<float>(glyph.height) * unit};
    return true;
}

}  // namespace Engine
