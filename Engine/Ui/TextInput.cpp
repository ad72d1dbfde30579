/*
 * Edits a text with a caret, a selection and input-method composition, and scrolls the part that
 * its label shows. Typing, pasting and deleting end in Replace, which updates the UTF-16 units,
 * the UTF-8 text and the caret, and tells the listeners. Movement ends in MoveCaret. Both call
 * Show, which rebuilds the label and the marks from the current state. A single handle holds the
 * focused input, so focusing one ends the edit of another. Positions are indices into `units`, up
 * to and including its size, and the helpers keep them out of surrogate pairs.
 */
#include "Engine/Ui/TextInput.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Utf16.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Input.h"
#include "Engine/Ui/TextMarks.h"

namespace Engine {
namespace {

Handle<TextInput> focused;

bool IsSecondHalf(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

// What a character contributes to a word. Chinese has no spaces: characters in a row count as one word.
enum class WordPart { None, Letters, Chinese };

WordPart WordPartOf(char16_t unit) {
    // Captures `unit` by reference, so the checks after the next line see the converted character:
    // full-width Ａ (0xFF21) becomes 0x41 and counts as a letter.
    const auto isIn = [&](char16_t first, char16_t last) { return unit >= first && unit <= last; };
    if (isIn(0xFF01, 0xFF5E)) unit = static_cast<char16_t>(unit - 0xFEE0);  // full-width ASCII
    if (unit < 0xC0) {
        const bool isLetter = isIn(u'a', u'z') || isIn(u'A', u'Z') || isIn(u'0', u'9') || unit == u'_';
        return isLetter ? WordPart::Letters : WordPart::None;
    }
    // The gap from 0x3005 to 0x3007 is deliberate in effect: 々 and 〇 count as Chinese, not as
    // punctuation.
    if (isIn(0x2000, 0x206F) || isIn(0x3000, 0x3004) || isIn(0x3008, 0x3020)) return WordPart::None;
    // Rare characters are surrogate pairs that begin with 0xD840 or above.
    const bool isChinese = isIn(0x2E80, 0xD7AF) || isIn(0xD840, 0xD8FF) || isIn(0xF900, 0xFAFF);
    return isChinese ? WordPart::Chinese : WordPart::Letters;
}

// Returns the caret position nearest to a point.
std::size_t NearestPlace(const TextLayout& layout, Vector2 point) {
    std::size_t best = 0;
    Vector2 least{INFINITY, INFINITY};
    for (std::size_t i = 0; i < layout.characters.size(); ++i) {
        const auto& character = layout.characters[i];
        const float height = layout.lines.empty() ? 0 : layout.lines[layout.LineOf(i)].height;
        // The nearest line counts first.
        const float below = character.y - point.y;
        // A character's y is the top of its line. With top 50 and height 20, a point at 40 is
        // inside and has distance 0, one at 53 has 3, and one at 25 has 25 - 20 = 5.
        const Vector2 distance{std::abs(character.x - point.x),
                               below < 0 ? -below : std::max(below - height, 0.0f)};
        // Ties keep the earlier place.
        if (distance.y < least.y || (distance.y == least.y && distance.x < least.x)) {
            least = distance;
            best = i;
        }
    }
    return best;
}

// Scrolls a text that is too large for its label. Returns the range that fits into `room`: it includes
// `first` to `last` and begins as close to `from` as possible. `edges` are the beginnings of the items, and
// the last one's end.
TextRange Fit(const std::vector<float>& edges, std::size_t from, std::size_t first, std::size_t last,
              float room) {
    const std::size_t end = edges.size() - 1;
    // Starts no later than `first`, moves right until `last` fits, then left again if the whole
    // rest of the text leaves room, as after deleting. With edges 0, 10, 20, 30, 40, room 20, from
    // 0 and the caret at 3, it returns 1 to 3. If the items are larger than the room, it stops at
    // `first`.
    from = std::min(from, first);
    while (from < first && edges[last] - edges[from] > room) ++from;
    while (from > 0 && edges[end] - edges[from - 1] <= room) --from;
    std::size_t to = last;
    while (to < end && edges[to + 1] - edges[from] <= room) ++to;
    return {from, to};
}

}  // namespace

TextInput* TextInput::Focused() { return focused.Get(); }

void TextInput::Describe(Fields& fields) {
    Control::Describe(fields);
    fields("text", text)("multiline", multiline)("characterLimit", characterLimit);
    fields("integersOnly", integersOnly)("label", label)("placeholder", placeholder);
}

// Loading sets `text` alone, while editing works on `units`.
void TextInput::OnSettingsLoaded() { units = ToUtf16(text); }

// Passes the loaded label through SetLabel to apply the style and show the text.
void TextInput::OnCreated() { SetLabel(label.Get()); }

void TextInput::SetLabel(Text* value) {
    // The marks were created for the old label. Show creates new ones if the input is focused.
    if (marks) marks->Owner().Destroy();
    label = value;
    if (label) {
        // Players' input is shown as typed.
        TextStyle style = label->Style();
        style.markup = false;
        // A single line must not wrap, because Show scrolls it by x positions. If `multiline`
        // changes later, SetLabel has to be called again for the label to follow.
        style.wraps = multiline;
        label->SetStyle(style);
    }
    Show();
}

TextRange TextInput::Selected() const { return {std::min(anchor, caret), std::max(anchor, caret)}; }

void TextInput::OnDisabled() {
    Control::OnDisabled();
    EndEdit();  // listeners validate the text, also when a window has covered this one
}

void TextInput::Focus() {
    if (!CanReact() || IsFocused()) return;
    // Must come before the assignment: once the handle has changed, the other input's EndEdit
    // would return early and not raise onEndEdit.
    if (TextInput* other = Focused()) other->EndEdit();
    focused = this;
    MoveCaret(units.size(), Caret::Moves);
}

void TextInput::EndEdit() {
    if (!IsFocused()) return;
    // Cleared first, so that Show returns to the beginning of the text and removes the marks, and
    // a listener that calls EndEdit again has no effect. An unfinished composition is dropped.
    focused = nullptr;
    composing.clear();
    Show();
    onEndEdit.Raise(text);
}

std::u16string TextInput::Allowed(std::u16string_view typed, const TextRange& replaced) const {
    std::u16string taken;
    for (const char16_t unit : typed) {
        // A minus is accepted only as the very first unit of the result: "-5" passes at position
        // 0, while "5-" loses its minus. Otherwise control characters are dropped, so "\r\n"
        // becomes "\n" in a multiline input and nothing in a single line.
        const bool fits = integersOnly ? (unit >= u'0' && unit <= u'9') ||
                                             (unit == u'-' && replaced.from + taken.size() == 0)
                                       : unit >= u' ' || (unit == u'\n' && multiline);
        if (fits && unit != 0x7F) taken += unit;
    }
    if (characterLimit > 0) {
        const std::size_t limit = static_cast<std::size_t>(characterLimit),
                          rest = units.size() - (replaced.to - replaced.from);
        // Replaced units make room: with limit 10, 8 units and 2 of them selected, 4 more fit. A
        // text already over the limit gives 0 instead of wrapping around.
        std::size_t room = limit > rest ? limit - rest : 0;
        if (room < taken.size()) {
            // Drops the whole pair if the limit would cut it in half.
            if (room > 0 && IsSecondHalf(taken[room])) --room;
            taken.resize(room);
        }
    }
    return taken;
}

void TextInput::Replace(const TextRange& old, std::u16string_view with) {
    const std::u16string before = units;
    units.replace(old.from, old.to - old.from, with);
    caret = anchor = old.from + with.size();
    if (units != before) text = ToUtf8(units);
    Show();
    // Raised last, when text, caret and label agree, because a listener may call SetText. Setting
    // an equal text raises nothing, which ends such a recursion.
    if (units != before) onChanged.Raise(text);
}

void TextInput::SetText(std::string_view value) {
    const TextRange all{0, units.size()};
    Replace(all, Allowed(ToUtf16(value), all));
}

void TextInput::Type(std::string_view typed) {
    composing.clear();
    const std::u16string taken = Allowed(ToUtf16(typed), Selected());
    // Show is still needed here, to remove the cleared composition from the label.
    if (taken.empty()) return Show();  // the selection stays
    Replace(Selected(), taken);
}

void TextInput::Compose(std::string_view unfinished) {
    // Composing replaces the selection at once, even if the composition is cancelled later. An
    // empty composition leaves the selection alone.
    if (!unfinished.empty() && anchor != caret) Replace(Selected(), {});
    composing = ToUtf16(unfinished);
    Show();
}

// Returns the caret position before (-1) or after (1) another one. The caret is never inside a surrogate pair.
std::size_t TextInput::Neighbour(std::size_t place, int direction) const {
    // At either end it returns `place` itself, which callers use as the sign to stop. Adding -1 as
    // an unsigned number wraps around and so subtracts 1. With a pair at 3 and 4, going left from
    // 5 passes 4 and returns 3.
    do {
        if (direction < 0 ? place == 0 : place == units.size()) return place;
        place += static_cast<std::size_t>(direction);
    } while (place < units.size() && IsSecondHalf(units[place]));
    return place;
}

// Returns the beginning of the word to the left of the caret (-1), or the end of the word to its right (1).
std::size_t TextInput::WordEdge(int direction) const {
    std::size_t place = caret;
    WordPart word = WordPart::None;
    for (std::size_t next; (next = Neighbour(place, direction)) != place; place = next) {
        // The smaller index is the character being crossed, in both directions, and the first half
        // of a pair. Separators are skipped until a word begins: in "ab, cd", going left from the
        // end stops at 4, and from there at 0.
        const WordPart part = WordPartOf(units[std::min(place, next)]);
        if (word != WordPart::None && part != word) break;
        word = part;
    }
    return place;
}

// Returns the caret position one line up (1) or down (-1).
std::size_t TextInput::PlaceInLine(int direction) const {
    if (!label) return caret;
    // Arranges the whole text, not just the shown part, so that lines scrolled out of view can be
    // reached and indices match `units`.
    const TextLayout layout = label->Arrange(text);
    const auto& from = layout.characters[caret];
    // Aims 1 above the top of the caret's line or 1 below its bottom. In the first or last line,
    // that same line is still the nearest and the caret stays in it.
    const float way = direction > 0 ? 1 : -1 - layout.lines[layout.LineOf(caret)].height;
    return Whole(NearestPlace(layout, {from.x, from.y + way}));
}

std::size_t TextInput::Whole(std::size_t place) const {
    if (place >= units.size()) return units.size();
    return IsSecondHalf(units[place]) ? place + 1 : place;
}

void TextInput::MoveCaret(std::size_t place, Caret way) {
    caret = place;
    if (way == Caret::Moves) anchor = caret;
    Show();
}

void TextInput::Press(Key key, Caret way) {
    const TextRange selected = Selected();
    const bool leaves = way == Caret::Moves && !selected.IsEmpty();  // collapses the selection
    Device& device = Application::Current().device;
    switch (key) {
        case Key::Left:
            // With 2 to 5 selected, Left goes to 2 and Right to 5, without a further step.
            return MoveCaret(leaves ? selected.from : Neighbour(caret, -1), way);
        case Key::Right:
            return MoveCaret(leaves ? selected.to : Neighbour(caret, 1), way);
        case Key::WordLeft:
            return MoveCaret(WordEdge(-1), way);
        case Key::WordRight:
            return MoveCaret(WordEdge(1), way);
        case Key::Up:
            return MoveCaret(PlaceInLine(1), way);
        case Key::Down:
            return MoveCaret(PlaceInLine(-1), way);
        case Key::Home:
            return MoveCaret(0, way);
        case Key::End:
            return MoveCaret(units.size(), way);
        case Key::Backspace:
            // At the beginning of the text the range is empty, so Replace changes nothing and
            // onChanged isn't raised.
            return Replace(selected.IsEmpty() ? TextRange{Neighbour(caret, -1), caret} : selected, {});
        case Key::Delete:
            return Replace(selected.IsEmpty() ? TextRange{caret, Neighbour(caret, 1)} : selected, {});
        case Key::BackspaceWord:
            return Replace(selected.IsEmpty() ? TextRange{WordEdge(-1), caret} : selected, {});
        case Key::DeleteWord:
            return Replace(selected.IsEmpty() ? TextRange{caret, WordEdge(1)} : selected, {});
        case Key::Enter:
            return multiline ? Type("\n") : EndEdit();
        case Key::Escape:
            return EndEdit();
        case Key::SelectAll:
            // Set before MoveCaret, which leaves the anchor alone when selecting.
            anchor = 0;
            return MoveCaret(units.size(), Caret::Selects);
        case Key::Copy:
        case Key::Cut:
            if (selected.IsEmpty()) return;
            device.SetClipboard(
                ToUtf8(std::u16string_view(units).substr(selected.from, selected.to - selected.from)));
            if (key == Key::Cut) Replace(selected, {});
            return;
        case Key::Paste:
            // Goes through Type, so pasted text obeys the same filter and limit as typed text.
            return Type(device.Clipboard());
    }
}

bool TextInput::Handles(PointerKind kind) const {
    return Control::Handles(kind) || (kind == PointerKind::Drag && IsFocused());
}

std::optional<std::size_t> TextInput::PlaceAt(const PointerEvent& event) const {
    // The caret doesn't move while an input method is composing.
    if (!label || !IsFocused() || !composing.empty()) return std::nullopt;
    const auto point = ScreenToLocal(event.position, label->Owner().transform, event.pressCamera.Get());
    if (!point) return std::nullopt;
    // The label holds only the part from shownFrom on, so its indices are shifted. The second half
    // of a pair shares its x with the place after it and wins the tie; Whole moves it on.
    return Whole(shownFrom + NearestPlace(label->Layout(), *point));
}

void TextInput::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    hasDragged = false;
    // Has no effect on an unfocused input, as PlaceAt returns nothing. The click then gives it the
    // focus.
    if (const auto place = PlaceAt(event)) MoveCaret(*place, Caret::Moves);
}

void TextInput::OnDrag(const PointerEvent& event) {
    hasDragged = true;
    if (const auto place = PlaceAt(event)) MoveCaret(*place, Caret::Selects);
}

void TextInput::OnPointerClick(const PointerEvent& event) {
    // A click that ends a drag would otherwise collapse the new selection.
    if (!CanReact() || hasDragged) return;
    Focus();
    if (const auto place = PlaceAt(event)) MoveCaret(*place, Caret::Moves);
}

// Shows the part of the text that fits and contains the caret, or the beginning if the input isn't focused.
void TextInput::Show() {
    std::u16string all = units;
    // The composition is inserted into a copy, so `units` and `text` don't contain it.
    if (IsFocused()) all.insert(caret, composing);
    if (placeholder) placeholder->SetActive(all.empty());
    if (!label) return;
    const TextLayout whole = label->Arrange(ToUtf8(all));
    const Vector2 room = label->Owner().transform.Size();
    const std::size_t at = IsFocused() ? caret + composing.size() : 0,
                      from = IsFocused() ? std::min(shownFrom, all.size()) : 0;
    std::size_t to = all.size();
    std::vector<float> edges;
    if (!multiline) {
        for (const auto& character : whole.characters) edges.push_back(character.x);
        const TextRange part = Fit(edges, from, at, at, room.x);
        shownFrom = part.from;
        to = part.to;
        // Fit knows nothing of surrogate pairs, so a half at either end is left out.
        if (shownFrom < to && IsSecondHalf(all[shownFrom])) ++shownFrom;
        if (to < all.size() && IsSecondHalf(all[to])) --to;
    } else if (!whole.lines.empty()) {
        edges.push_back(0);
        for (const auto& line : whole.lines) edges.push_back(edges.back() + line.height);
        const std::size_t line = whole.LineOf(at);
        const TextRange part = Fit(edges, whole.LineOf(from), line, line + 1, room.y);
        shownFrom = static_cast<std::size_t>(whole.lines[part.from].firstCharacter);
        if (part.to < whole.lines.size()) to = static_cast<std::size_t>(whole.lines[part.to].firstCharacter);
        // Omit the line break before the first hidden line: it would be shown as an empty line.
        if (to < all.size() && to > shownFrom && all[to - 1] == u'\n') --to;
    }
    label->SetText(ToUtf8(std::u16string_view(all).substr(shownFrom, to - shownFrom)));

    if (!IsFocused()) {
        if (marks) marks->Owner().Destroy();
        return;
    }
    if (!marks) marks = &TextMarks::Create(*label);
    const auto shown = [&](std::size_t first, std::size_t last) {
        // Shifts positions to the label's text. Taking the maximum first avoids unsigned
        // underflow: with shownFrom 5, a selection from 2 to 8 becomes 0 to 3.
        return TextRange{std::max(first, shownFrom) - shownFrom, std::max(last, shownFrom) - shownFrom};
    };
    const TextRange selected = Selected();
    marks->Show({at - shownFrom, shown(selected.from, selected.to), shown(caret, at)});
}

Rect TextInput::CaretOnScreen() const {
    // Without marks, as when the input isn't focused, the rectangle is empty.
    if (!marks) return {};
    const Rect place = marks->Caret();
    const Transform& transform = marks->Owner().transform;
    const Camera& camera = Camera::Interface();
    return Rect::FromMinMax(Vector2(camera.WorldToScreen(transform.ToWorld(place.Min()))),
                            Vector2(camera.WorldToScreen(transform.ToWorld(place.Max()))));
}

}  // namespace Engine
