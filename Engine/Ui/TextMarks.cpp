#include "Engine/Ui/TextMarks.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Utf16.h"

namespace Engine {
namespace {

constexpr float BlinkSeconds = 0.5f;
constexpr float Line = 2;  // thickness of the caret and of the line below a text
constexpr Color Selected{0.35f, 0.6f, 1, 0.4f};

}  // namespace

TextMarks& TextMarks::Create(Text& label) {
    SceneObject& object = SceneObject::Create("TextMarks", &label.Owner(), true);
    object.transform.SetPivot(label.Owner().transform.Pivot());
    object.transform.SetAnchors({0, 0}, {1, 1});
    object.transform.SetOffsets({}, {});
    auto& marks = object.Add<TextMarks>();
    marks.label = &label;
    marks.receivesTouches = false;
    return marks;
}

void TextMarks::Show(const Marks& value) {
    marks = value;
    since = Application::Current().clock.RealSeconds();
    caretShows = true;
    MarkDirty();  // the label may have changed below the same marks
}

void TextMarks::OnLateFrame() {
    const float age = Application::Current().clock.RealSeconds() - since;
    const bool shows = ToInt(age / BlinkSeconds) % 2 == 0;
    if (std::exchange(caretShows, shows) != shows) MarkDirty();
}

Texture* TextMarks::MainTexture() const {
    static Texture white = [] {
        Bitmap pixel(1, 1);
        pixel.Fill({});
        return Texture(std::move(pixel));
    }();
    return &white;
}

Rect TextMarks::Caret() const {
    const TextLayout layout = label->Layout();
    const std::size_t place = std::min(marks.caret, layout.characters.size() - 1);
    const float height = layout.lines[layout.LineOf(place)].height;
    const auto& character = layout.characters[place];
    return {std::round(character.x) - Line / 2, character.y - height, Line, height};
}

// One rectangle a line.
std::vector<Rect> TextMarks::Lines(const Stretch& stretch) const {
    const TextLayout layout = label->Layout();
    const TextStyle& style = label->Style();
    const Font& font = style.font ? *style.font : Font::BuiltIn();
    const std::u16string text = ToUtf16(label->GetText());
    std::vector<Rect> lines;
    for (std::size_t first = stretch.from; first < std::min(stretch.to, text.size());) {
        const std::size_t line = layout.LineOf(first);
        const std::size_t end = line + 1 < layout.lines.size()
                                    ? static_cast<std::size_t>(layout.lines[line + 1].firstCharacter)
                                    : text.size();
        const std::size_t last = std::min(stretch.to, end);
        // Behind the last character of a line stands the next line.
        const float right =
            last < end || last == text.size()
                ? layout.characters[last].x
                : layout.characters[last - 1].x +
                      font.Advance(text[last - 1], static_cast<float>(style.size), style.style);
        const float height = layout.lines[line].height;
        const auto& character = layout.characters[first];
        lines.push_back({character.x, character.y - height, std::max(right - character.x, Line), height});
        first = last;
    }
    return lines;
}

void TextMarks::BuildMesh(UiMesh& mesh) {
    if (!label) return;
    const Color color = label->GetColor();
    for (const Rect& line : Lines(marks.selected)) mesh.AddQuad(line, {0, 0, 1, 1}, Selected);
    for (const Rect& line : Lines(marks.underlined)) {
        mesh.AddQuad({line.x, line.y, line.width, Line}, {0, 0, 1, 1}, color);
    }
    if (caretShows) mesh.AddQuad(Caret(), {0, 0, 1, 1}, color);
}

}  // namespace Engine
