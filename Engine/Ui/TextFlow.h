#pragma once

#include "Engine/Ui/Text.h"

namespace Engine {

// A text with its markup read, measured and cut into lines. Characters are UTF-16 units.
class TextFlow {
public:
    TextFlow() = default;
    TextFlow(std::string_view text, const TextStyle& style) { Set(text, style); }
    // Keeps the memory of the text before.
    void Set(std::string_view text, const TextStyle& style);

    // Cuts it into lines of this width; 0 breaks only where the text does.
    void Wrap(float width);
    Vector2 Size() const;

    TextLayout Layout(const Rect& rectangle) const;
    std::vector<Rect> LinesOf(const Stretch& stretch, const Rect& rectangle) const;
    // Four vertices for each character, from the top left clockwise.
    void AddMesh(const Rect& rectangle, const Color& color, UiMesh& mesh) const;

private:
    struct Look {
        float size;
        FontStyle style;
        std::optional<Color> color;  // none: the label's
    };
    struct Character {
        char32_t code = 0;  // 0 for what takes no room: markup, the second half of a pair
        std::uint16_t look = 0;
        std::uint32_t glyph = 0;
        const FontFace* face = nullptr;  // whose glyph it is
        float advance = 0;               // to the next one's pen, kerning included
    };
    struct Line {
        int first, end;
        float width;  // without the spaces at its end
        float size;   // of its largest letters
    };

    const Font& GetFont() const;
    void SetLooks(std::u16string_view text);
    void Measure();
    bool IsChinese() const;
    int EndOfLine(int first, float width) const;
    float Height(const Line& line) const;
    // visit(line, its left end, its top)
    template <class F>
    void EachLine(const Rect& rectangle, const F& visit) const;

    TextStyle style;
    std::vector<Look> looks;
    std::vector<Character> characters;
    std::vector<Line> lines;
};

}  // namespace Engine
