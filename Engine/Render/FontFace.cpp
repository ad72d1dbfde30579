/*
 * Reads font files with FreeType and turns glyphs into metrics and pictures of opacities. HarfBuzz
 * works on the same face and supplies what depends on OpenType features: proportional Latin glyphs
 * and kerning, both cached per face. Metrics are computed from unscaled font units, so they don't
 * depend on the size that Draw last set on the shared face. Open and Read check the file and hand
 * the opened face to the constructor, which takes ownership of it.
 */
#include "Engine/Render/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H
#include <hb-ft.h>
#include <hb-ot.h>

namespace Engine {
namespace {

// The library is never freed, so faces in static variables can still be closed when the program
// ends.
FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made) != 0) throw std::runtime_error("FreeType can't be initialized");
        return made;
    }();
    return library;
}

void Check(FT_Error error, const char* what) {
    if (error != 0) throw std::runtime_error(std::string(what) + " (error " + std::to_string(error) + ")");
}

// Shapes a few characters with an OpenType feature switched on or off.
struct Shaped {
    Shaped(hb_font_t* font, std::span<const char32_t> text, hb_tag_t feature, bool on)
        : buffer(hb_buffer_create()) {
        const auto length = static_cast<int>(text.size());
        hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), length, 0, length);
        hb_buffer_set_language(buffer, hb_language_from_string("en", -1));  // or the system's would be used
        // Derives script and direction from the characters; shaping needs both.
        hb_buffer_guess_segment_properties(buffer);
        const hb_feature_t wanted{feature, on ? 1u : 0u, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
        hb_shape(font, buffer, &wanted, 1);
        glyphs = hb_buffer_get_glyph_infos(buffer, &count);
        places = hb_buffer_get_glyph_positions(buffer, &count);
    }
    ~Shaped() { hb_buffer_destroy(buffer); }
    Shaped(const Shaped&) = delete;

    hb_buffer_t* buffer;
    unsigned count = 0;
    // Both arrays belong to the buffer and are valid only as long as this object.
    const hb_glyph_info_t* glyphs;
    const hb_glyph_position_t* places;
};

// Ids count up from 1 and aren't handed out again when a face is closed: GlyphAtlas has them in
// its keys and isn't told about closed faces.
std::uint32_t lastId = 0;

}  // namespace

FontFace::FontFace(std::string content, FT_Face opened)
    : id(++lastId), file(std::move(content)), face(opened) {
    hb_face_t* tables = hb_ft_face_create_referenced(face);
    shaper = hb_font_create(tables);
    // The font holds its own reference to the tables; only the local one is given up.
    hb_face_destroy(tables);
    // With HarfBuzz's own table functions and its default scale, positions come in font units,
    // which Kerning divides by the units per em.
    hb_ot_font_set_funcs(shaper);
}

FontFace::~FontFace() {
    // Members are destroyed after this body, so the memory of `file` still exists while both
    // libraries let go of it.
    hb_font_destroy(shaper);
    FT_Done_Face(face);
}

std::unique_ptr<FontFace> FontFace::Open(const std::string& path) {
    const auto open = [&](FT_Long index) {
        FT_Face face = nullptr;
        Check(FT_New_Face(Library(), path.c_str(), index, &face),
              ("the font " + path + " can't be read").c_str());
        return face;
    };
    FT_Face face = open(0);
    for (FT_Long index = 1; index < face->num_faces; ++index) {
        FT_Face other = open(index);
        const bool isWanted = other->family_name && std::string_view(other->family_name).ends_with(" SC");
        // After the swap, `other` is the face that isn't needed, so the same call closes the right
        // one in both cases.
        if (isWanted) std::swap(face, other);
        FT_Done_Face(other);
        if (isWanted) break;
    }
    return std::unique_ptr<FontFace>(new FontFace({}, face));
}

std::unique_ptr<FontFace> FontFace::Read(std::string file) {
    FT_Face face = nullptr;
    // Moving the string later keeps the address of its data: fonts are too large for its internal buffer.
    Check(FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(file.data()),
                             static_cast<FT_Long>(file.size()), 0, &face),
          "not a font file");
    // The metrics are divided by units_per_EM, which has a meaning only for scalable fonts.
    if (!FT_IS_SCALABLE(face)) {
        FT_Done_Face(face);
        throw std::runtime_error("bitmap fonts aren't supported");
    }
    return std::unique_ptr<FontFace>(new FontFace(std::move(file), face));
}

bool FontFace::IsBold() const { return (face->style_flags & FT_STYLE_FLAG_BOLD) != 0; }

std::uint32_t FontFace::Glyph(char32_t character) const { return FT_Get_Char_Index(face, character); }

std::uint32_t FontFace::LatinGlyph(char32_t character) const {
    const auto [entry, isNew] = latinGlyphs.try_emplace(character, Glyph(character));
    if (!isNew) return entry->second;
    const Shaped shaped(shaper, {&character, 1}, HB_TAG('p', 'w', 'i', 'd'), true);
    // After shaping, `codepoint` holds a glyph index, no longer a character. If shaping gives
    // several glyphs, the plain glyph stored above remains.
    if (shaped.count == 1) entry->second = shaped.glyphs[0].codepoint;
    return entry->second;
}

float FontFace::Advance(std::uint32_t glyph) const {
    FT_Fixed advance = 0;
    FT_Get_Advance(face, glyph, FT_LOAD_NO_SCALE, &advance);
    return static_cast<float>(advance) / static_cast<float>(face->units_per_EM);
}

float FontFace::Kerning(char32_t left, char32_t right) const {
    // The order of the pair matters: the left character is in the upper 32 bits, so "AV" and "VA"
    // have separate entries.
    const auto [entry, isNew] = kernings.try_emplace(std::uint64_t{left} << 32 | right);
    if (!isNew) return entry->second;
    const char32_t pair[] = {left, right};
    // Ligatures are off, or a pair such as "fi" could become one glyph, whose width says nothing
    // about kerning.
    const Shaped shaped(shaper, pair, HB_TAG('l', 'i', 'g', 'a'), false);
    float together = 0;
    for (unsigned i = 0; i < shaped.count; ++i) together += static_cast<float>(shaped.places[i].x_advance);
    const auto unit = static_cast<float>(face->units_per_EM);
    // With 1000 units per em, a pair that is 1240 wide together and 660 and 640 alone gives 1.24 -
    // 0.66 - 0.64 = -0.06: the letters move closer.
    entry->second = shaped.count == 2 ? together / unit - Advance(Glyph(left)) - Advance(Glyph(right)) : 0;
    return entry->second;
}

FontFace::Picture FontFace::Draw(std::uint32_t glyph, float size, float shift, bool thickened,
                                 bool slanted) const {
    Picture picture;
    // FreeType counts in 64ths of a pixel: 0.25 becomes 16.
    const auto fixed = [](float pixels) { return static_cast<FT_F26Dot6>(std::lround(pixels * 64)); };
    // At 72 dots per inch a point is one pixel, so `size` is in pixels. The width of 0 means the
    // same as the height.
    if (FT_Set_Char_Size(face, 0, fixed(size), 72, 72) != 0) return picture;
    // Light hinting changes heights only: letters keep their widths and have sharp horizontal edges.
    if (FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return picture;
    FT_GlyphSlot slot = face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return picture;
    // Adds 2 pixels of width at size 48. The vertical strength is 0 to keep the heights that
    // hinting has fitted to whole pixels.
    if (thickened) FT_Outline_EmboldenXY(&slot->outline, fixed(size / 24), 0);
    if (slanted) {
        // The matrix is in 16.16 fixed point: 0x3600 / 0x10000 is about 0.21, so a point 100
        // pixels above the baseline moves 21 to the right.
        const FT_Matrix slant{0x10000, 0x3600, 0, 0x10000};  // 12 degrees
        FT_Outline_Transform(&slot->outline, &slant);
    }
    FT_Outline_Translate(&slot->outline, fixed(shift), 0);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return picture;
    const FT_Bitmap& bitmap = slot->bitmap;
    picture = {slot->bitmap_left,
               slot->bitmap_top,
               static_cast<int>(bitmap.width),
               static_cast<int>(bitmap.rows),
               {}};
    picture.opacities.reserve(std::size_t{bitmap.width} * bitmap.rows);
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        // The pitch is the distance between rows and may exceed the width. Copying only the width
        // drops the padding, as GlyphAtlas expects rows without gaps.
        const std::uint8_t* pixels = bitmap.buffer + static_cast<std::ptrdiff_t>(row) * bitmap.pitch;
        picture.opacities.insert(picture.opacities.end(), pixels, pixels + bitmap.width);
    }
    return picture;
}

}  // namespace Engine
