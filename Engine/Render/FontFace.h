#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "Engine/Render/Font.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace Engine {

// A face of a font file. Metrics are fractions of the font size.
class FontFace {
public:
    // Throw std::runtime_error if the file is invalid. Of a font collection, Open takes the face for
    // simplified Chinese, or the first one.
    static std::unique_ptr<FontFace> Open(const std::string& path);
    static std::unique_ptr<FontFace> Read(std::string file);
    ~FontFace();
    FontFace(const FontFace&) = delete;

    bool IsBold() const;
    std::uint32_t Glyph(char32_t character) const;  // 0 if it is missing
    // Returns the Latin variant, with proportional width, of a character that Chinese texts use, too.
    std::uint32_t LatinGlyph(char32_t character) const;
    float Advance(std::uint32_t glyph) const;
    // Returns the kerning between two characters.
    float Kerning(char32_t left, char32_t right) const;

    struct Picture {
        int left = 0, top = 0;  // of the top left corner, from the pen on the baseline, y up
        int width = 0, height = 0;
        std::vector<std::uint8_t> opacities;  // rows from the top down
    };
    // `shift` moves the glyph to the right by a fraction of a pixel.
    Picture Draw(std::uint32_t glyph, float size, float shift, bool thickened, bool slanted) const;

    const std::uint32_t id;

private:
    FontFace(std::string file, FT_FaceRec_* face);

    std::string file;  // `face` reads from this memory
    FT_FaceRec_* face;
    hb_font_t* shaper;
    mutable std::unordered_map<std::uint64_t, float> kernings;
    mutable std::unordered_map<char32_t, std::uint32_t> latinGlyphs;
};

}  // namespace Engine
