#pragma once

#include <unordered_map>

#include "Engine/Render/Font.h"
#include "Engine/Render/ShelfPacker.h"
#include "Engine/Render/Texture.h"

namespace Engine {

// The texture that contains the glyphs of all texts. Glyphs are added on demand. When it is full, it is
// cleared and its version changes: texts must then rebuild their meshes.
class GlyphAtlas final : public Texture {
public:
    static GlyphAtlas& Instance();

    struct Glyph {
        int left = 0, top = 0, width = 0, height = 0;  // in pixels from the pen on the baseline, y up
        Rect uv;
    };
    // Glyphs are placed at whole pixels; `quarter` shifts the letter by quarters of a pixel inside its glyph.
    const Glyph& Find(const FontFace& face, FontStyle style, std::uint32_t glyph, float size, int quarter);

    std::uint32_t Version() const { return version; }
    // Allows the atlas to be cleared once more. Once per frame is enough: if a screen has more text than
    // fits, it shows gaps instead of clearing again and again.
    void BeginFrame() { mayClear = true; }

protected:
    const std::uint8_t* Opacities() const override { return opacities.data(); }

private:
    GlyphAtlas();
    bool Add(const std::vector<std::uint8_t>& pixels, Glyph& glyph);

    std::vector<std::uint8_t> opacities;
    ShelfPacker packer;
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    std::uint32_t version = 1;
    bool mayClear = true;
};

}  // namespace Engine
