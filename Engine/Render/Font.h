#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

class FontFace;

enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };
template <>
struct EnumNames<FontStyle> {
    static constexpr std::string_view names[] = {"Normal", "Bold", "Italic", "BoldAndItalic"};
};
constexpr bool IsBold(FontStyle style) { return (static_cast<int>(style) & 1) != 0; }
constexpr bool IsItalic(FontStyle style) { return (static_cast<int>(style) & 2) != 0; }

// Letters of one design, measured the same with and without a picture.
class Font : public Asset {
public:
    // Covers Latin and Chinese.
    static Font& BuiltIn();
    // The content of a font file; none, and a line in the log, when it is none.
    static std::unique_ptr<Font> FromFile(std::string name, std::string file);
    ~Font() override;

    // How far the next letter stands behind this UTF-16 unit, in pixels.
    float Advance(char16_t character, float size, FontStyle style = FontStyle::Normal) const;
    const FontFace& Face(FontStyle style) const;

private:
    Font(std::unique_ptr<FontFace> regular, std::unique_ptr<FontFace> bold);
    std::unique_ptr<FontFace> regular, bold;  // without a bold one the regular is thickened
};

}  // namespace Engine
