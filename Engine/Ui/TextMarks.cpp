/*
 * Turns character positions in a label into coloured quads laid over it. Show stores the positions
 * and restarts the blink, and OnLateFrame switches the caret as real time passes. Both only mark
 * the graphic as dirty; the geometry comes from BuildMesh, which asks the label for its layout.
 */
#include "Engine/Ui/TextMarks.h"

#include "Engine/Core/Application.h"
#include "Engine/Ui/WhiteTexture.h"

namespace Engine {
namespace {

constexpr float BlinkSeconds = 0.5f;
constexpr float Line = 2;  // thickness of the caret and the underline
constexpr Color Selected{0.35f, 0.6f, 1, 0.4f};

}  // namespace

TextMarks& TextMarks::Create(Text& label) {
    SceneObject& object = SceneObject::Create("TextMarks", &label.Owner(), true);
    // The label's pivot, and anchors that span it without offsets, let rectangles from the label's
    // layout be used here unconverted.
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
    MarkDirty();  // even if the marks are the same: the label may have changed
}

void TextMarks::OnLateFrame() {
    const float age = Application::Current().clock.RealSeconds() - since;
    // Even intervals show the caret: an age of 0.2 gives 0 and shows it, 0.7 gives 1 and hides it,
    // 1.1 gives 2 and shows it again.
    const bool shows = ToInt(age / BlinkSeconds) % 2 == 0;
    if (std::exchange(caretShows, shows) != shows) MarkDirty();
}

Texture* TextMarks::MainTexture() const { return WhiteTexture(); }

Rect TextMarks::Caret() const {
    const TextLayout layout = label->Layout();
    // An index past the end is held at the last entry. The layout must have at least one, because
    // size() is unsigned.
    const std::size_t place = std::min(marks.caret, layout.characters.size() - 1);
    const float height = layout.lines[layout.LineOf(place)].height;
    const auto& character = layout.characters[place];
    // Centred on the rounded position: an x of 10.3 gives a caret from 9 to 11.
    return {std::round(character.x) - Line / 2, character.y - height, Line, height};
}

void TextMarks::BuildMesh(UiMesh& mesh) {
    if (!label) return;
    const Color color = label->GetColor();
    for (Rect line : label->LinesOf(marks.selected)) {
        line.width = std::max(line.width, Line);  // so that an empty line can be selected
        mesh.AddQuad(line, {0, 0, 1, 1}, Selected);
    }
    for (const Rect& line : label->LinesOf(marks.underlined)) {
        mesh.AddQuad({line.x, line.y, line.width, Line}, {0, 0, 1, 1}, color);
    }
    if (caretShows) mesh.AddQuad(Caret(), {0, 0, 1, 1}, color);
}

}  // namespace Engine
