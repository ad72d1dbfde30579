#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "Engine/Render/Font.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace Engine {

// One face of a font: measures in shares of its size, and its glyphs as pixels.
class FontFace {
public:
    // Both fail with std::runtime_error. Of a file with several faces that for simplified Chinese is taken,
    // or else the first.
    static std::unique_ptr<FontFace> Open(const std::string& path);
    static std::unique_ptr<FontFace> Read(std::string file);
    ~FontFace();
    FontFace(const FontFace&) = delete;

    bool IsBold() const;
    std::uint32_t Glyph(char32_t character) const;  // 0 when it has none
    // Of a character that Latin and Chinese texts share, as wide as Latin texts want it.
    std::uint32_t LatinGlyph(char32_t character) const;
    float Advance(std::uint32_t glyph) const;
    // What the designer changed about the distance of these two neighbours.
    float Kerning(char32_t left, char32_t right) const;

    struct Picture {
        int left = 0, top = 0;  // of its corner, from the pen on the base line, y up
        int width = 0, height = 0;
        std::vector<std::uint8_t> opacities;  // rows from the top down
    };
    // `shift` moves it right by a share of a pixel.
    Picture Draw(std::uint32_t glyph, float size, float shift, bool thickened, bool slanted) const;

    const std::uint32_t id;

private:
    FontFace(std::string file, FT_FaceRec_* face);

    std::string file;  // the face reads from it
    FT_FaceRec_* face;
    hb_font_t* shaper;
    mutable std::unordered_map<std::uint64_t, float> kernings;
    mutable std::unordered_map<char32_t, std::uint32_t> latinGlyphs;
};

}  // namespace Engine
