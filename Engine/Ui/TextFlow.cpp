/*
 * Turns UTF-8 text into styled, measured and wrapped lines, and places them in a rectangle. Set
 * decodes the text, turns markup into a table of looks and looks up glyphs and advances. Wrap must
 * follow it, since Set clears the lines. The const methods read these results through EachLine, so
 * positions, selection rectangles and glyphs agree on which lines are shown and where. Characters
 * stay indexed by UTF-16 unit throughout: a unit that takes no space keeps its entry, with code 0.
 * The y axis points up, so later lines have smaller y.
 */
#include "Engine/Ui/TextFlow.h"

#include "Engine/Core/Utf16.h"
#include "Engine/Render/FontFace.h"
#include "Engine/Render/GlyphAtlas.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Markup.h"

namespace Engine {
namespace {

// Line height and baseline as multiples of the text size. Chinese fonts ask for more space than a user
// interface has. These values centre capitals and Chinese characters in their line.
constexpr float LineHeight = 1.2f;
constexpr float BaseLine = 0.98f;

// A no-break space (0xA0) is left out, so lines don't break at it.
bool IsSpace(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000; }

// Returns true for Chinese, Japanese and Korean characters. Lines may break before and after them.
bool IsWide(char32_t c) {
    return (c >= 0x2e80 && c < 0xd7b0) || (c >= 0xf900 && c < 0xfb00) || (c >= 0xfe30 && c < 0xfe50) ||
           (c >= 0xff00 && c < 0xffe7) || c >= 0x20000;
}

// The subtraction is unsigned: anything below 'a' wraps to a huge number and fails the one
// comparison. 'A' | 0x20 gives 'a', so both cases pass.
bool IsLetter(char32_t c) { return (c | 0x20) - U'a' < 26 || (c >= 0xc0 && c < 0x250); }

bool IsOneOf(char32_t c, std::u32string_view set) { return set.find(c) != set.npos; }
bool MayEndLine(char32_t c) { return !IsOneOf(c, U"([{（［｛〈《「『【〔〖“‘$￥#"); }
bool MayBeginLine(char32_t c) {
    return !IsOneOf(c, U")]},.!?:;%、。，．：；？！）］｝〉》」』】〕〗”’…—～·％ー々");
}

// A break never comes before a space, so spaces stay at the end of the line they follow. Two Latin
// letters can't be parted here, and neither can 中 and 。 because 。 may not begin a line.
bool MayBreakBetween(char32_t a, char32_t b) {
    if (IsSpace(b)) return false;
    if (IsSpace(a)) return true;
    return (IsWide(a) || IsWide(b)) && MayEndLine(a) && MayBeginLine(b);
}

}  // namespace

void TextFlow::Set(std::string_view text, const TextStyle& newStyle) {
    style = newStyle;
    // One buffer serves all TextFlow objects, so calls of Set must not overlap on several threads.
    static std::u16string units;
    ToUtf16(text, units);
    looks.clear();
    lines.clear();
    characters.assign(units.size(), {});
    for (std::size_t i = 0; i < units.size(); ++i) {
        // Carriage returns and second halves of pairs keep code 0, so "\r\n" breaks a line once
        // and a pair is measured once, at its first half.
        if (units[i] == '\r' || (units[i] >= 0xdc00 && units[i] < 0xe000)) continue;
        const bool isPair = units[i] >= 0xd800 && units[i] < 0xdc00;
        // For example, 0xD83D 0xDE00 gives 0x10000 + (0x3D << 10) + 0x200 = 0x1F600.
        const char32_t code =
            isPair ? 0x10000 + (static_cast<char32_t>(units[i] - 0xd800) << 10) + (units[i + 1] - 0xdc00)
                   : units[i];
        if (!HasNoWidth(code)) characters[i].code = code;
    }
    SetLooks(units);
    Measure();
}

const Font& TextFlow::GetFont() const { return style.font ? *style.font : Font::BuiltIn(); }

void TextFlow::SetLooks(std::u16string_view text) {
    looks.push_back({static_cast<float>(std::clamp(style.size, 1, LargestSize)), style.style, {}});
    if (!style.markup || text.find(u'<') == text.npos) return;
    // A stack of indices into looks, one for each open tag above the base look 0. `done` is the
    // first character without a look yet. In "a<b>c</b>", fill(1) gives 'a' look 0, the tag pushes
    // look 1, fill(5) gives 'c' look 1, and the closing tag pops. Each closing tag must match an
    // opened one, or the base entry would be popped.
    std::vector<std::size_t> open{0};
    std::size_t done = 0;
    const auto fill = [&](int to) {
        for (; done < static_cast<std::size_t>(to); ++done)
            characters[done].look = static_cast<std::uint16_t>(open.back());
    };
    for (const MarkupTag& tag : FindMarkup(text)) {
        fill(tag.first);
        for (int i = tag.first; i < tag.end; ++i)
            characters[static_cast<std::size_t>(i)] = {0, static_cast<std::uint16_t>(open.back())};
        done = static_cast<std::size_t>(tag.end);
        if (tag.closes) {
            open.pop_back();
            continue;
        }
        // Starts from the enclosing look, so nested tags add up: bold within italic is both. It
        // has to be a copy, as push_back may move the table.
        Look look = looks[open.back()];
        switch (tag.kind) {
            case MarkupTag::Kind::Bold:
                look.style =
                    static_cast<FontStyle>(static_cast<int>(look.style) | static_cast<int>(FontStyle::Bold));
                break;
            case MarkupTag::Kind::Italic:
                look.style = static_cast<FontStyle>(static_cast<int>(look.style) |
                                                    static_cast<int>(FontStyle::Italic));
                break;
            case MarkupTag::Kind::Size:
                look.size = tag.size;
                break;
            case MarkupTag::Kind::Color:
                look.color = tag.color;
                break;
        }
        // Text with more styles than a 16-bit index allows can only be garbage: the rest gets the last style.
        if (looks.size() < UINT16_MAX) looks.push_back(look);
        // Pushed even if the table is full, so that the closing tag has an entry to pop.
        open.push_back(looks.size() - 1);
    }
    fill(static_cast<int>(characters.size()));
}

// Returns true if the text is mostly Chinese. A Chinese character counts as three letters.
bool TextFlow::IsChinese() const {
    // One Chinese character and two letters give 3 - 2 = 1: Chinese. With a third letter the
    // balance is 0, which counts as not Chinese, like a text without either.
    std::ptrdiff_t balance = 0;
    for (const Character& character : characters) {
        balance += IsWide(character.code) ? 3 : IsLetter(character.code) ? -1 : 0;
    }
    return balance > 0;
}

// Needs the codes and looks from Set. Characters with code 0 are skipped without resetting `last`,
// so kerning works across an empty pair of tags. A line break resets it and keeps a null face,
// which later code must not dereference.
void TextFlow::Measure() {
    const Font& font = GetFont();
    Character* last = nullptr;
    std::optional<bool> isChinese;
    for (std::size_t i = 0; i < characters.size(); ++i) {
        Character& character = characters[i];
        if (character.code == 0) continue;
        if (character.code == '\n') {
            last = nullptr;
            continue;
        }
        const Look& look = looks[character.look];
        const FontFace& face = font.FaceFor(character.code, look.style);
        character.face = &face;
        character.glyph = face.Glyph(character.code);
        if (IsOneOf(character.code, U"‘’“”…")) {
            // In Chinese texts these are full-width, except for an apostrophe within a foreign name.
            const bool isApostrophe =
                last && IsLetter(last->code) && i + 1 < characters.size() && IsLetter(characters[i + 1].code);
            // Counting reads the whole text, so it happens at most once per call, and only if such
            // a character occurs.
            if (!isChinese) isChinese = IsChinese();
            if (isApostrophe || !*isChinese) character.glyph = face.LatinGlyph(character.code);
        }
        character.advance = face.Advance(character.glyph) * look.size;
        if (last && last->look == character.look && last->face == &face && !IsWide(last->code) &&
            !IsWide(character.code)) {
            // Kerning goes to the previous character's advance, which moves this one and all after
            // it in the line.
            last->advance += face.Kerning(last->code, character.code) * look.size;
        }
        last = &character;
    }
}

// Returns the index after the line's last character; a line break belongs to the line it ends. If
// each character is 10 wide, "ab cd" at width 30 exceeds it at 'c' and returns 3, the last
// possible break. A word without one is cut at the character that doesn't fit. `before` is 0 for
// the first visible character, so even a narrow width takes one and Wrap always advances.
int TextFlow::EndOfLine(int first, float width) const {
    const int count = static_cast<int>(characters.size());
    float used = 0;
    char32_t before = 0;
    int lastBreak = first;
    for (int i = first; i < count; ++i) {
        const Character& character = characters[static_cast<std::size_t>(i)];
        if (character.code == 0) continue;
        if (character.code == '\n') return i + 1;
        if (before && MayBreakBetween(before, character.code)) lastBreak = i;
        used += character.advance;
        // Tolerate rounding errors: a text must not wrap at its own preferred width.
        if (width > 0 && before && used > width + 0.01f && !IsSpace(character.code))
            return lastBreak > first ? lastBreak : i;
        before = character.code;
    }
    return count;
}

void TextFlow::Wrap(float width) {
    lines.clear();
    const int count = static_cast<int>(characters.size());
    int first = 0;
    // Runs once for an empty text too, which therefore has one line of the base size.
    do {
        Line line{first, EndOfLine(first, width), 0, 0};
        float pen = 0;
        for (int i = line.first; i < line.end; ++i) {
            const Character& character = characters[static_cast<std::size_t>(i)];
            pen += character.advance;
            if (character.code == 0) continue;
            if (!IsSpace(character.code)) line.width = pen;
            line.size = std::max(line.size, looks[character.look].size);
        }
        if (line.size == 0) line.size = looks.front().size;
        lines.push_back(line);
        first = line.end;
    } while (first < count);
    // A line break at the end begins another line.
    if (count > 0 && characters.back().code == '\n')
        lines.push_back({count, count, 0, looks[characters.back().look].size});
}

float TextFlow::Height(const Line& line) const { return line.size * LineHeight * style.lineSpacing; }

Vector2 TextFlow::Size() const {
    Vector2 size;
    for (const Line& line : lines) size = {std::max(size.x, line.width), size.y + Height(line)};
    return size;
}

template <class F>
void TextFlow::EachLine(const Rect& rectangle, const F& visit) const {
    std::size_t count = lines.size();
    float height = Size().y;
    // Drops lines from the end until the rest fits, but keeps the first even if it is too high.
    while (!style.overflows && count > 1 && height > rectangle.height + 0.01f)
        height -= Height(lines[--count]);
    const Vector2 share = Share(style.alignment);
    // With 40 of text in a height of 100 and share.y 0.5, the first line begins 60 * 0.5 = 30
    // below the top.
    float top = rectangle.Max().y - (rectangle.height - height) * (1 - share.y);
    for (std::size_t i = 0; i < count; ++i) {
        visit(lines[i], rectangle.x + (rectangle.width - lines[i].width) * share.x, top);
        top -= Height(lines[i]);
    }
}

TextLayout TextFlow::Layout(const Rect& rectangle) const {
    TextLayout layout;
    TextLayout::Character pen{};
    EachLine(rectangle, [&](const Line& line, float left, float top) {
        layout.lines.push_back({line.first, Height(line)});
        pen = {left, top};
        for (int i = line.first; i < line.end; ++i) {
            layout.characters.push_back(pen);
            pen.x += characters[static_cast<std::size_t>(i)].advance;
        }
    });
    // Positions for the characters of omitted lines, and the end of the text.
    layout.characters.resize(characters.size() + 1, pen);
    return layout;
}

std::vector<Rect> TextFlow::LinesOf(const TextRange& range, const Rect& rectangle) const {
    std::vector<Rect> found;
    EachLine(rectangle, [&](const Line& line, float left, float top) {
        const auto first = static_cast<std::size_t>(line.first), end = static_cast<std::size_t>(line.end);
        const std::size_t from = std::max(range.from, first), to = std::min(range.to, end);
        if (from >= to) return;
        const auto width = [&](std::size_t last) {
            float sum = 0;
            for (std::size_t i = first; i < last; ++i) sum += characters[i].advance;
            // Spaces at a wrap don't widen the rectangle beyond the line's visible width. In the
            // text's last line they count.
            return end < characters.size() ? std::min(sum, line.width) : sum;
        };
        const float begin = width(from), height = Height(line);
        found.push_back({left + begin, top - height, width(to) - begin, height});
    });
    return found;
}

// The baseline includes half of the extra line spacing. At size 10 and spacing 1.5 a line is 18
// high, 6 more than usual, and its baseline is 9.8 + 3 = 12.8 below its top.
void TextFlow::AddMesh(const Rect& rectangle, const Color& color, UiMesh& mesh) const {
    GlyphAtlas& atlas = GlyphAtlas::Instance();
    const float scale = Screen::PixelScale();
    const auto firstVertex = mesh.vertices.size();
    Vector2 pen;
    EachLine(rectangle, [&](const Line& line, float left, float top) {
        // Glyph bitmaps are aligned to device pixels.
        const float baseLine = std::round(
            (top - (BaseLine * line.size + (style.lineSpacing - 1) * line.size * LineHeight / 2)) * scale);
        pen = {std::round(left * scale) / scale, baseLine / scale};
        for (int i = line.first; i < line.end; ++i) {
            const Character& character = characters[static_cast<std::size_t>(i)];
            const Look& look = looks[character.look];
            Color shown = color;
            // Multiplying the alphas makes coloured parts fade together with the label.
            if (look.color) shown = look.color->WithAlpha(look.color->a * color.a);
            if (character.code == 0 || character.code == '\n' || IsSpace(character.code)) {
                // Invisible characters get an empty quad, so that character i keeps its vertices
                // at firstVertex + 4 * i.
                mesh.AddQuad({pen.x, pen.y, 0, 0}, {}, shown);
            } else {
                const float x = pen.x * scale;
                // Large Chinese characters look best on whole pixels; all others need exact spacing.
                const bool onWhole = IsWide(character.code) && look.size * scale >= 20;
                // Positions are in quarter pixels: x = 10.3 gives 41, which is pixel 10 and the
                // atlas variant for 1/4. The shift and mask also suit negative positions: -1 gives
                // pixel -1 and variant 3.
                const auto quarters = static_cast<int>(onWhole ? std::round(x) * 4 : std::round(x * 4));
                const int whole = quarters >> 2;
                const GlyphAtlas::Glyph& glyph =
                    atlas.Find(*character.face, look.style, character.glyph, look.size * scale, quarters & 3);
                const Rect place{static_cast<float>(whole + glyph.left) / scale,
                                 (baseLine + static_cast<float>(glyph.top - glyph.height)) / scale,
                                 static_cast<float>(glyph.width) / scale,
                                 static_cast<float>(glyph.height) / scale};
                mesh.AddQuad(place, glyph.uv, shown);
            }
            // Adds the exact advance, not the rounded position, so rounding errors don't
            // accumulate along the line.
            pen.x += character.advance;
        }
    });
    // Characters in omitted lines get empty quads as well, to keep the count at four vertices
    // each.
    while (mesh.vertices.size() < firstVertex + 4 * characters.size())
        mesh.AddQuad({pen.x, pen.y, 0, 0}, {}, color);
}

}  // namespace Engine
