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

// Letters of one design, measured the same with and without a picture. What it lacks comes from the built-in
// fonts: these are the files of the folder "Fonts" beside the program (or beside the program's folder), in
// the order of their names. "NAME-Bold" has the bold letters of "NAME-Regular".
class Font : public Asset {
public:
    // The first of them. Throws std::runtime_error when there is none.
    static Font& BuiltIn();
    // The content of a font file; none, and a line in the log, when it is none.
    static std::unique_ptr<Font> FromFile(std::string name, std::string file);
    ~Font() override;

    // How far the next letter stands behind this UTF-16 unit, in pixels.
    float Advance(char16_t character, float size, FontStyle style = FontStyle::Normal) const;
    // The face that draws this character: another font's where this one lacks it, and its own, with an empty
    // box, where all do.
    const FontFace& FaceFor(char32_t character, FontStyle style) const;

private:
    Font(std::unique_ptr<FontFace> regular, std::unique_ptr<FontFace> bold);
    static const std::vector<std::unique_ptr<Font>>& AllBuiltIn();
    const FontFace& Face(FontStyle style) const;

    std::unique_ptr<FontFace> regular, bold;  // without a bold one the regular is thickened
};

}  // namespace Engine
