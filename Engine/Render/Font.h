#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

enum class FontStyle { Normal, Bold, Italic, BoldAndItalic };
template <>
struct EnumNames<FontStyle> {
    static constexpr std::string_view names[] = {"Normal", "Bold", "Italic", "BoldAndItalic"};
};

// Letters of one design, measured the same with and without a picture.
class Font : public Asset {
public:
    // Covers Latin and Chinese.
    static Font& BuiltIn();
    // The content of a font file; none, and a line in the log, when it is none.
    static std::unique_ptr<Font> FromFile(std::string name, std::string file);
    ~Font() override;

    // How far the next letter stands behind this UTF-16 unit, in pixels.
    float Advance(char16_t character, int size, FontStyle style = FontStyle::Normal) const;

private:
    friend class FontFaces;
    struct Faces;
    explicit Font(std::unique_ptr<Faces> faces);
    std::unique_ptr<Faces> faces;
};

}  // namespace Engine
