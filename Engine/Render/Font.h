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

// A font family. Works without a graphics device. Characters that it lacks come from the built-in fonts: the
// files in the folder "Fonts" beside the program (or beside the program's folder), in the order of their
// names. "NAME-Bold" is the bold face of "NAME-Regular".
class Font : public Asset {
public:
    // Returns the first built-in font. Throws std::runtime_error if there is none.
    static Font& BuiltIn();
    // Takes the content of a font file. Logs an error and returns null if it is invalid.
    static std::unique_ptr<Font> FromFile(std::string name, std::string file);
    ~Font() override;

    // Returns the advance width of a UTF-16 code unit, in pixels.
    float Advance(char16_t character, float size, FontStyle style = FontStyle::Normal) const;
    // Returns the face that draws this character: of this font or, if it lacks the character, of a built-in
    // one. If all lack it, returns this font's face, which draws an empty box.
    const FontFace& FaceFor(char32_t character, FontStyle style) const;

private:
    Font(std::unique_ptr<FontFace> regular, std::unique_ptr<FontFace> bold);
    static const std::vector<std::unique_ptr<Font>>& AllBuiltIn();
    const FontFace& Face(FontStyle style) const;

    std::unique_ptr<FontFace> regular, bold;  // without a bold face, the regular one is emboldened
};

}  // namespace Engine
