/*
 * Shows a message with one button, which closes the window and then runs the callback.
 */
#include "Hotfix/Windows/UIMessageBoxComponent.h"

namespace Hotfix {

void UIMessageBoxComponent::Awake() {
    const auto leave = [this] {
        // Moved out first, because the callback may open this window again and set a new one.
        const auto answer = std::exchange(callBack, nullptr);
        Close();
        if (answer) answer();
    };
    OnClick("OKBtn", leave, Press::Feedback, Silent);
}

void UIMessageBoxComponent::OnShow(const WindowData& data) {
    contentText->SetText(data.Get<std::string>(0));
    buttonText->SetText(data.Get<std::string>(1, "OK"));
    callBack = data.Get<std::function<void()>>(2);
}

}  // namespace Hotfix
