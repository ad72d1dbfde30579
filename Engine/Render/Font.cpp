#include "Engine/Render/Font.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/FontFace.h"

namespace Engine {

Font::Font(std::unique_ptr<FontFace> regular, std::unique_ptr<FontFace> bold)
    : regular(std::move(regular)), bold(std::move(bold)) {}

Font::~Font() = default;

Font& Font::BuiltIn() {
    static const std::unique_ptr<Font> font = [] {
        constexpr std::string_view family = "Noto Sans CJK SC";
        std::unique_ptr<Font> made(
            new Font(FontFace::Open(BUILT_IN_FONT, family), FontFace::Open(BUILT_IN_BOLD_FONT, family)));
        made->SetName(std::string(family));
        return made;
    }();
    return *font;
}

std::unique_ptr<Font> Font::FromFile(std::string name, std::string file) {
    try {
        std::unique_ptr<Font> font(new Font(FontFace::Read(std::move(file)), nullptr));
        font->SetName(std::move(name));
        return font;
    } catch (const std::runtime_error& e) {
        WriteLog(LogLevel::Error, "The font '" + name + "' can't be used: " + e.what());
        return nullptr;
    }
}

const FontFace& Font::Face(FontStyle style) const { return IsBold(style) && bold ? *bold : *regular; }

float Font::Advance(char16_t character, float size, FontStyle style) const {
    // The second half of a pair has no width of its own; the first stands for both.
    if (character >= 0xdc00 && character < 0xe000) return 0;
    const FontFace& face = Face(style);
    return face.Advance(face.Glyph(character)) * size;
}

}  // namespace Engine
