#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class Text;
enum class Key;

// A text that the player can write. It takes the keyboard when touched, and gives it back at Enter (unless it
// has several lines), at Escape, and when something else is touched.
class TextInput : public Control {
public:
    TextInput() { transition = Transition::None; }

    const std::string& GetText() const { return text; }
    // Cut to the limit. Listeners hear of changes only, those by code included.
    void SetText(std::string value);
    Listeners<const std::string&> onChanged;
    Listeners<const std::string&> onEndEdit;

    bool multiline = false;
    int characterLimit = 0;  // in UTF-16 units; 0: none
    bool integersOnly = false;

    // At most one input has the keyboard.
    static TextInput* Focused();
    bool IsFocused() const { return Focused() == this; }
    void Focus();
    void EndEdit();

    // What the keyboard does to the focused input.
    void Type(std::string_view typed);
    void Press(Key key);

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    void Show();
    std::string text;
    std::size_t caret = 0;  // in bytes of the text
    Handle<Text> label;
    Handle<SceneObject> placeholder;  // active while there is no text
};

}  // namespace Engine
