#pragma once

#include "Engine/Core/Listeners.h"
#include "Engine/Ui/Control.h"

namespace Engine {

class Text;
enum class Key;

// A text that the player can write. It takes the keyboard when touched, and gives it back at Enter (with
// several lines that starts a new one), at Escape, and when something else is touched. Its label shows the
// part of the text around the caret that fits.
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

    Text* Label() const;
    void SetLabel(Text* value);

    // The one that has the keyboard, or none.
    static TextInput* Focused();
    bool IsFocused() const { return Focused() == this; }
    void Focus();
    void EndEdit();

    // What the keyboard does to the focused input.
    void Type(std::string_view typed);
    void Press(Key key);

    void Describe(Fields& fields) override;
    void OnSettingsLoaded() override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    std::u16string Allowed(std::u16string_view typed, std::size_t place, std::size_t length) const;
    void Replace(std::size_t from, std::size_t to, std::u16string_view with);
    std::size_t Neighbour(int direction) const;
    void Show();
    void ShowCaret();

    std::string text;
    std::u16string units;  // the same text
    std::size_t caret = 0;
    std::size_t shownFrom = 0;
    float caretSince = 0;
    Handle<Text> label;
    Handle<SceneObject> placeholder;  // active while there is no text
    Handle<Text> caretMark;
};

}  // namespace Engine
