#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class Text;
class TextMarks;
struct Stretch;
enum class Key;
enum class Caret;

// A text that the player can write. It takes the keyboard when touched, and gives it back at Enter (with
// several lines that starts a new one), at Escape, and when something else is touched. Its label shows the
// part of the text around the caret that fits. While it has the keyboard, a drag selects.
class TextInput : public Control {
public:
    TextInput() { transition = Transition::None; }

    const std::string& GetText() const { return text; }
    // What the rules below don't allow is left out. Listeners hear of changes only, those by code included.
    void SetText(std::string_view value);
    Listeners<const std::string&> onChanged;
    Listeners<const std::string&> onEndEdit;

    bool multiline = false;
    int characterLimit = 0;  // in UTF-16 units; 0: none
    bool integersOnly = false;

    void SetLabel(Text* value);

    // The one that has the keyboard, or none.
    static TextInput* Focused();
    bool IsFocused() const { return Focused() == this; }
    void Focus();
    void EndEdit();

    // What the keyboard does to the focused input.
    void Type(std::string_view typed);
    void Press(Key key, Caret caret);
    // What an input method is still putting together: it shows at the caret, and is no part of the text yet.
    void Compose(std::string_view unfinished);
    // Where that happens, in pixels of the screen.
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
    Stretch Selected() const;
    std::u16string Allowed(std::u16string_view typed, const Stretch& replaced) const;
    void Replace(const Stretch& old, std::u16string_view with);
    std::size_t Neighbour(int direction) const;
    std::size_t PlaceInLine(int direction) const;
    std::size_t Whole(std::size_t place) const;  // or the next one, if this is inside a character
    std::optional<std::size_t> PlaceAt(const PointerEvent& event) const;
    void MoveCaret(std::size_t place, Caret way);
    void Show();

    std::string text;
    std::u16string units;      // the same text
    std::u16string composing;  // stands at the caret
    std::size_t caret = 0;
    std::size_t anchor = 0;  // where the selection began, else the caret
    std::size_t shownFrom = 0;
    bool hasDragged = false;
    Handle<Text> label;
    Handle<SceneObject> placeholder;  // active while there is no text
    Handle<TextMarks> marks;
};

}  // namespace Engine
