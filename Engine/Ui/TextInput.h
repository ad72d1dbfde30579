#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class Text;
class TextMarks;
struct TextRange;
enum class Key;
enum class Caret;

// A text field. It gets the focus when it is touched, and loses it with Enter (unless it is multiline),
// Escape, or a touch elsewhere. The label shows the part of the text around the caret that fits. While it is
// focused, dragging selects text.
class TextInput : public Control {
public:
    TextInput() { transition = Transition::None; }

    const std::string& GetText() const { return text; }
    // Removes characters that the settings below don't allow. Raises onChanged if the text changes.
    void SetText(std::string_view value);
    Listeners<const std::string&> onChanged;
    Listeners<const std::string&> onEndEdit;

    bool multiline = false;
    int characterLimit = 0;  // in UTF-16 code units; 0: unlimited
    bool integersOnly = false;

    void SetLabel(Text* value);

    // Returns the focused input, or null.
    static TextInput* Focused();
    bool IsFocused() const { return Focused() == this; }
    void Focus();
    void EndEdit();

    void Type(std::string_view typed);
    void Press(Key key, Caret caret);
    // Shows the text that an input method (IME) is composing at the caret. It isn't part of the text yet.
    void Compose(std::string_view unfinished);
    // Returns the caret's rectangle in screen pixels.
    Rect CaretOnScreen() const;

    void Describe(Fields& fields) override;
    void OnSettingsLoaded() override;
    void OnCreated() override;
    void OnDisabled() override;
    bool Handles(PointerKind kind) const override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    TextRange Selected() const;
    std::u16string Allowed(std::u16string_view typed, const TextRange& replaced) const;
    void Replace(const TextRange& old, std::u16string_view with);
    std::size_t Neighbour(std::size_t place, int direction) const;
    std::size_t WordEdge(int direction) const;
    std::size_t PlaceInLine(int direction) const;
    std::size_t Whole(std::size_t place) const;  // or the next one, if it splits a surrogate pair
    std::optional<std::size_t> PlaceAt(const PointerEvent& event) const;
    void MoveCaret(std::size_t place, Caret way);
    void Show();

    std::string text;
    std::u16string units;      // `text` in UTF-16
    std::u16string composing;  // shown at the caret
    std::size_t caret = 0;
    std::size_t anchor = 0;  // the other end of the selection; the caret if there is none
    std::size_t shownFrom = 0;
    bool hasDragged = false;
    Handle<Text> label;
    Handle<SceneObject> placeholder;  // active while the text is empty
    Handle<TextMarks> marks;
};

}  // namespace Engine
