#pragma once

#include <unordered_map>

#include "Engine/Render/Font.h"
#include "Engine/Render/ShelfPacker.h"
#include "Engine/Render/Texture.h"

namespace Engine {

// The texture that all texts are drawn from. Glyphs join when they are first needed. When it is full it
// begins anew, with another version, and texts have to build their meshes again.
class GlyphAtlas final : public Texture {
public:
    static GlyphAtlas& Instance();

    struct Glyph {
        int left = 0, top = 0, width = 0, height = 0;  // in pixels from the pen on the base line, y up
        Rect uv;
    };
    // Glyphs stand on whole pixels; `quarter` shifts the letter itself by as many quarters of one.
    const Glyph& Find(const FontFace& face, FontStyle style, std::uint32_t glyph, float size, int quarter);

    std::uint32_t Version() const { return version; }
    // It may begin anew once in a frame: a screen with more text than fits shows gaps rather than to do so
    // for ever.
    void BeginFrame() { mayBeginAnew = true; }

protected:
    const std::uint8_t* Opacities() const override { return opacities.data(); }

private:
    GlyphAtlas();
    bool Add(const std::vector<std::uint8_t>& pixels, Glyph& glyph);

    std::vector<std::uint8_t> opacities;
    ShelfPacker packer;
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    std::uint32_t version = 1;
    bool mayBeginAnew = true;
};

}  // namespace Engine
