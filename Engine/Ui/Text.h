#pragma once

#include "Engine/Render/Font.h"
#include "Engine/Ui/Alignment.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {

class TextFlow;

struct TextStyle {
    Handle<Font> font;  // null: the built-in font
    int size = 24;
    FontStyle style = FontStyle::Normal;
    Alignment alignment = Alignment::UpperLeft;
    float lineSpacing = 1;  // multiple of the usual line height
    bool wraps = true;      // wraps lines at the width of the rectangle
    bool overflows = true;  // draws lines below the rectangle, too, instead of omitting them
    bool markup = true;
    bool operator==(const TextStyle&) const = default;
};

// A range of characters or lines, without `to`.
struct TextRange {
    std::size_t from = 0, to = 0;
    bool IsEmpty() const { return from >= to; }
    bool operator==(const TextRange&) const = default;
};

// The positions of a text's characters in its object's local space, y up. Characters are UTF-16 code units,
// including those of the markup.
struct TextLayout {
    struct Line {
        int firstCharacter;
        float height;
    };
    struct Character {
        float x, y;  // of the pen, at the top of the line
    };
    std::vector<Line> lines;
    std::vector<Character> characters;  // one more than the text has: the end of the text

    std::size_t LineOf(std::size_t character) const;
};

// A label. Supports <color=#RRGGBB>, also with alpha or a common colour name, <size=n>, <b> and <i>. Unclosed
// and unknown tags are shown as typed. The mesh has four vertices for every character of the text; those of
// the markup are empty.
class Text : public Graphic {
public:
    Text();
    ~Text() override;

    const std::string& GetText() const { return text; }
    void SetText(std::string value);
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& value);

    // Returns the width of the text on one line, and its height at the current width. Always up to date.
    float PreferredWidth() const;
    float PreferredHeight() const;
    Vector2 PreferredSize() const override { return {PreferredWidth(), PreferredHeight()}; }
    TextLayout Layout() const;
    // Returns the area of these characters: one rectangle per line, as high as the line. Spaces before a line
    // break are left out.
    std::vector<Rect> LinesOf(const TextRange& range) const;

    // Arranges another text as this label would show it.
    TextLayout Arrange(std::string_view other) const;
    void AddMesh(std::string_view other, UiMesh& mesh) const;

    Texture* MainTexture() const override;
    void Describe(Fields& fields) override;

protected:
    // Returns what to draw for a text. Labels with their own markup override it. Called once per new text.
    virtual std::string ShownText(const std::string& newText) { return newText; }
    void BuildMesh(UiMesh& mesh) override;
    std::uint32_t SourceVersion() const override;
    bool FitsPixels() const override { return true; }

private:
    void Changed();
    TextFlow& Flow() const;

    std::string text;
    TextStyle style;
    mutable std::unique_ptr<TextFlow> flow;
    mutable bool flowIsOld = true;  // rebuilt on demand
    mutable float flowWidth = 0;
};

}  // namespace Engine
