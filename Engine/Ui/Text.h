#pragma once

#include "Engine/Render/Font.h"
#include "Engine/Ui/Alignment.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {

class TextFlow;

struct TextStyle {
    Handle<Font> font;  // none: the built-in one
    int size = 24;
    FontStyle style = FontStyle::Normal;
    Alignment alignment = Alignment::UpperLeft;
    float lineSpacing = 1;  // times the font's own
    bool wraps = true;      // breaks lines at the width of the rectangle
    bool overflows = true;  // draws lines below the rectangle too, instead of leaving them out
    bool markup = true;
    bool operator==(const TextStyle&) const = default;
};

// Of characters or lines, from the first to before the last.
struct Stretch {
    std::size_t from = 0, to = 0;
    bool IsEmpty() const { return from >= to; }
    bool operator==(const Stretch&) const = default;
};

// Where the characters of a text stand, in the space of its object, y up. Characters are UTF-16 units, those
// of the markup included.
struct TextLayout {
    struct Line {
        int firstCharacter;
        float height;
    };
    struct Character {
        float x, y;  // of the pen, at the top of the line
    };
    std::vector<Line> lines;
    std::vector<Character> characters;  // one more than the text has: where the next would stand

    std::size_t LineOf(std::size_t character) const;
};

// A label. Understands <color=#RRGGBB>, also with alpha or a common name, <size=n>, <b> and <i>, each closed;
// anything else shows as typed. Its mesh has four vertices for every character of the text, with those of the
// markup empty.
class Text : public Graphic {
public:
    Text();
    ~Text() override;

    const std::string& GetText() const { return text; }
    void SetText(std::string value);
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& value);

    // Of the text on one line, and of the lines at the present width. Right at once after a change.
    float PreferredWidth() const;
    float PreferredHeight() const;
    Vector2 PreferredSize() const override { return {PreferredWidth(), PreferredHeight()}; }
    TextLayout Layout() const;
    // Where these characters stand: a rectangle for each line, as high as the line is. The spaces before a
    // line break are left out.
    std::vector<Rect> LinesOf(const Stretch& stretch) const;

    // Any text as this label would show it.
    TextLayout Arrange(std::string_view other) const;
    void AddMesh(std::string_view other, UiMesh& mesh) const;

    Texture* MainTexture() const override;
    void Describe(Fields& fields) override;

protected:
    // What is drawn for a text; labels with markup of their own change it. Called once for each new text.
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
    mutable bool flowIsOld = true;  // until somebody asks for it after a change
    mutable float flowWidth = 0;
};

}  // namespace Engine
