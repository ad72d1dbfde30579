#pragma once

#include "Engine/Ui/Text.h"

namespace Engine {

// Parses a text's markup, measures it and wraps it into lines. Characters are UTF-16 code units.
class TextFlow {
public:
    TextFlow() = default;
    TextFlow(std::string_view text, const TextStyle& style) { Set(text, style); }
    // Reuses the memory of the previous text.
    void Set(std::string_view text, const TextStyle& style);

    // Wraps lines at this width; 0 breaks only at the text's own line breaks.
    void Wrap(float width);
    Vector2 Size() const;

    TextLayout Layout(const Rect& rectangle) const;
    std::vector<Rect> LinesOf(const TextRange& range, const Rect& rectangle) const;
    // Adds four vertices for each character, clockwise from the top left.
    void AddMesh(const Rect& rectangle, const Color& color, UiMesh& mesh) const;

private:
    struct Look {
        float size;
        FontStyle style;
        std::optional<Color> color;  // std::nullopt: the label's colour
    };
    struct Character {
        char32_t code = 0;  // 0 if it takes no space: markup, the second half of a surrogate pair
        std::uint16_t look = 0;
        std::uint32_t glyph = 0;
        const FontFace* face = nullptr;  // the font that has the glyph
        float advance = 0;               // to the next character, including kerning
    };
    struct Line {
        int first, end;
        float width;  // without trailing spaces
        float size;   // of its largest characters
    };

    const Font& GetFont() const;
    void SetLooks(std::u16string_view text);
    void Measure();
    bool IsChinese() const;
    int EndOfLine(int first, float width) const;
    float Height(const Line& line) const;
    // Calls visit(line, left, top) for each line that is shown.
    template <class F>
    void EachLine(const Rect& rectangle, const F& visit) const;

    TextStyle style;
    std::vector<Look> looks;
    std::vector<Character> characters;
    std::vector<Line> lines;
};

}  // namespace Engine
