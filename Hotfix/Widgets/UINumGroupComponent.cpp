/*
 * Keeps a number in step with the text of an input field. The buttons don't set the number
 * themselves: they write text, the field's change event passes it to Typed, and Typed calls
 * SetNum, which reports the number to the callback. So typing and clicking take the same path. The
 * limits are applied by the buttons and at the end of an edit, not on each keystroke.
 */
#include "Hotfix/Widgets/UINumGroupComponent.h"

#include <charconv>

#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UINumGroupComponent::Awake() {
    const auto bind = [this](const char* button, std::function<void()> change) {
        OnClick(button, [change = std::move(change)] { change(); });
    };
    bind("addBtn", [this] {
        // The callback may end this component's life, so it is checked again below. It may also
        // call Init, so the number, step and maximum are read afresh afterwards.
        const Ref<UINumGroupComponent> self = this;
        if (num + step > maxNum) addCallback(num + step);
        if (self) Write(std::min(num + step, maxNum));
    });
    bind("minBtn", [this] { Write(std::max(num - step, minNum)); });
    bind("lowBtn", [this] { Write(minNum); });
    bind("maxBtn", [this] { Write(maxNum); });
    // The edit also ends when the window closes.
    const Ref<UINumGroupComponent> self = this;
    input->onChanged.Add([self](const std::string& text) {
        if (self) self->Typed(text);
    });
    input->onEndEdit.Add([self](const std::string& text) {
        // With a maximum of 99, typing 500 first reports 500; when the edit ends, 99 is written
        // and reported through Typed.
        if (self)
            self->Write(text.empty() ? self->minNum
                                     : std::max(std::min(self->num, self->maxNum), self->minNum));
    });
}

void UINumGroupComponent::Init(int newStep, Callback<void(std::int64_t)> newCallback, std::int64_t newMaxNum,
                               std::int64_t newMinNum, std::int64_t defaultNum) {
    step = newStep;
    callback = std::move(newCallback);
    maxNum = newMaxNum;
    minNum = newMinNum;
    // The number is set before the text is written. Typed then finds it unchanged, and the
    // callback runs once, not twice.
    SetNum(std::min(defaultNum, maxNum));
    Write(num);
}

void UINumGroupComponent::SetNum(std::int64_t value) {
    num = value;
    minBtn->SetInteractable(minNum < num);
    callback(value);
}

void UINumGroupComponent::Write(std::int64_t value) { input->SetText(std::to_string(value)); }

// Accepts any number while the player types. When he has finished, it is clamped.
void UINumGroupComponent::Typed(const std::string& text) {
    if (text == "-") input->SetText("");
    if (text.empty() || text == "-") return;
    std::int64_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // `from_chars` leaves the value untouched on overflow, so the sign decides which limit
    // replaces it.
    if (error == std::errc::result_out_of_range) value = text[0] == '-' ? minNum : maxNum;
    if (value != num) SetNum(value);
}

}  // namespace Hotfix
