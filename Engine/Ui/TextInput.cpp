#include "Engine/Ui/TextInput.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Utf16.h"
#include "Engine/Render/Camera.h"
#include "Engine/Ui/Input.h"
#include "Engine/Ui/Text.h"

namespace Engine {
namespace {

Handle<TextInput> focused;

constexpr float blinkSeconds = 0.5f;

bool IsSecondHalf(char16_t unit) { return unit >= 0xDC00 && unit < 0xE000; }

// The line that a character of a generated layout stands in.
std::size_t LineOf(const TextLayout& layout, std::size_t character) {
    std::size_t line = 0;
    while (line + 1 < layout.lines.size() &&
           static_cast<std::size_t>(layout.lines[line + 1].firstCharacter) <= character) {
        ++line;
    }
    return line;
}

// The place between two characters that is nearest to a point.
std::size_t CharacterAt(const TextLayout& layout, Vector2 point) {
    std::size_t best = 0;
    Vector2 least{INFINITY, INFINITY};
    for (std::size_t i = 0; i < layout.characters.size(); ++i) {
        const auto& character = layout.characters[i];
        const float height = layout.lines.empty() ? 0 : layout.lines[LineOf(layout, i)].height;
        // The line decides first.
        const float below = character.y - point.y;
        const Vector2 distance{std::abs(character.x - point.x),
                               below < 0 ? -below : std::max(below - height, 0.0f)};
        if (distance.y < least.y || (distance.y == least.y && distance.x < least.x)) {
            least = distance;
            best = i;
        }
    }
    return best;
}

// A stretch of consecutive pieces, characters or lines.
struct Part {
    std::size_t from, to;
};

// The stretch that fits into the room and reaches at least from `first` to `last`, moved no further than it
// has to be. The edges are the places where the pieces begin, and the end of the last one.
Part Fit(const std::vector<float>& edges, std::size_t from, std::size_t first, std::size_t last, float room) {
    const std::size_t end = edges.size() - 1;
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

void TextInput::OnSettingsLoaded() { units = ToUtf16(text); }

void TextInput::OnCreated() { SetLabel(label.Get()); }

Text* TextInput::Label() const { return label.Get(); }

void TextInput::SetLabel(Text* value) {
    label = value;
    if (label) {
        // What players type shows as typed.
        TextStyle style = label->Style();
        style.markup = false;
        style.wraps = multiline;
        label->SetStyle(style);
    }
    Show();
}

void TextInput::OnDisabled() {
    Control::OnDisabled();
    if (IsFocused()) focused = nullptr;
    Show();
}

void TextInput::Focus() {
    if (!CanReact() || IsFocused()) return;
    if (TextInput* other = Focused()) other->EndEdit();
    focused = this;
    caret = units.size();
    Show();
}

void TextInput::EndEdit() {
    if (!IsFocused()) return;
    focused = nullptr;
    Show();
    onEndEdit.Raise(text);
}

std::u16string TextInput::Allowed(std::u16string_view typed, std::size_t place, std::size_t length) const {
    std::u16string taken;
    for (const char16_t unit : typed) {
        const bool fits = integersOnly
                              ? (unit >= u'0' && unit <= u'9') || (unit == u'-' && place + taken.size() == 0)
                              : unit >= u' ' || (unit == u'\n' && multiline);
        if (fits && unit != 0x7F) taken += unit;
    }
    if (characterLimit > 0) {
        const auto limit = static_cast<std::size_t>(characterLimit);
        std::size_t room = limit > length ? limit - length : 0;
        if (room < taken.size()) {
            if (room > 0 && IsSecondHalf(taken[room])) --room;
            taken.resize(room);
        }
    }
    return taken;
}

void TextInput::Replace(std::size_t from, std::size_t to, std::u16string_view with) {
    const std::u16string taken = Allowed(with, from, units.size() - (to - from));
    const std::u16string before = units;
    units.replace(from, to - from, taken);
    caret = from + taken.size();
    if (units != before) text = ToUtf8(units);
    Show();
    if (units != before) onChanged.Raise(text);
}

void TextInput::SetText(std::string_view value) { Replace(0, units.size(), ToUtf16(value)); }

void TextInput::Type(std::string_view typed) { Replace(caret, caret, ToUtf16(typed)); }

// The next place for the caret, which never stands between the halves of a character.
std::size_t TextInput::Neighbour(int direction) const {
    std::size_t place = caret;
    do {
        if (direction < 0 ? place == 0 : place == units.size()) return place;
        place += static_cast<std::size_t>(direction);
    } while (place < units.size() && IsSecondHalf(units[place]));
    return place;
}

void TextInput::Press(Key key) {
    switch (key) {
        case Key::Left:
            caret = Neighbour(-1);
            break;
        case Key::Right:
            caret = Neighbour(1);
            break;
        case Key::Home:
            caret = 0;
            break;
        case Key::End:
            caret = units.size();
            break;
        case Key::Backspace:
            return Replace(Neighbour(-1), caret, {});
        case Key::Delete:
            return Replace(caret, Neighbour(1), {});
        case Key::Enter:
            return multiline ? Type("\n") : EndEdit();
        case Key::Escape:
            return EndEdit();
    }
    Show();
}

void TextInput::OnPointerClick(const PointerEvent& event) {
    if (!CanReact()) return;
    Focus();
    if (!label) return;
    if (const auto point = ScreenToLocal(event.position, label->Owner().transform, event.pressCamera.Get())) {
        caret = std::min(shownFrom + CharacterAt(label->Layout(), *point), units.size());
        Show();
    }
}

// The label gets the part of the text that fits and holds the caret; without the keyboard, its beginning.
void TextInput::Show() {
    if (placeholder) placeholder->SetActive(units.empty());
    if (!label) return;
    const TextLayout whole = label->Arrange(text);
    const Vector2 room = label->Owner().transform.Size();
    const std::size_t at = IsFocused() ? caret : 0,
                      from = IsFocused() ? std::min(shownFrom, units.size()) : 0;
    std::size_t to = units.size();
    std::vector<float> edges;
    if (!multiline) {
        for (const auto& character : whole.characters) edges.push_back(character.x);
        const Part part = Fit(edges, from, at, at, room.x);
        shownFrom = part.from;
        to = part.to;
        if (shownFrom < to && IsSecondHalf(units[shownFrom])) ++shownFrom;
        if (to < units.size() && IsSecondHalf(units[to])) --to;
    } else if (!whole.lines.empty()) {
        edges.push_back(0);
        for (const auto& line : whole.lines) edges.push_back(edges.back() + line.height);
        const std::size_t line = LineOf(whole, at);
        const Part part = Fit(edges, LineOf(whole, from), line, line + 1, room.y);
        shownFrom = static_cast<std::size_t>(whole.lines[part.from].firstCharacter);
        if (part.to < whole.lines.size()) to = static_cast<std::size_t>(whole.lines[part.to].firstCharacter);
        // The break before the first hidden line would show as an empty one.
        if (to < units.size() && to > shownFrom && units[to - 1] == u'\n') --to;
    }
    label->SetText(ToUtf8(std::u16string_view(units).substr(shownFrom, to - shownFrom)));
    ShowCaret();
}

void TextInput::ShowCaret() {
    if (!IsFocused()) {
        if (caretMark) caretMark->Owner().Destroy();
        return;
    }
    if (!caretMark) {
        SceneObject& object = SceneObject::Create("Caret", &label->Owner(), true);
        caretMark = &object.Add<Text>();
        caretMark->receivesTouches = false;
        TextStyle style = label->Style();
        style.alignment = Alignment::MiddleCenter;
        style.wraps = false;
        caretMark->SetStyle(style);
        caretMark->SetColor(label->GetColor());
        caretMark->SetText("|");
    }
    const TextLayout& layout = label->Layout();
    const std::size_t place = std::min(caret - shownFrom, layout.characters.size() - 1);
    const auto& character = layout.characters[place];
    const float height = layout.lines.empty() ? static_cast<float>(label->Style().size)
                                              : layout.lines[LineOf(layout, place)].height;
    Transform& transform = caretMark->Owner().transform;
    transform.SetSize({height, height});
    transform.SetLocalPosition({character.x, character.y - height / 2});
    caretSince = Application::Current().clock.RealSeconds();
}

void TextInput::OnLateFrame() {
    if (!caretMark) return;
    const float age = Application::Current().clock.RealSeconds() - caretSince;
    const bool visible = ToInt(age / blinkSeconds) % 2 == 0;
    const Color tint{1, 1, 1, visible ? 1.0f : 0.0f};
    if (!(caretMark->Tint() == tint)) caretMark->CrossFadeColor(tint, 0);
}

}  // namespace Engine
