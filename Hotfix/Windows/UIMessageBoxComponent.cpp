#include "Hotfix/Windows/UIMessageBoxComponent.h"

namespace Hotfix {

void UIMessageBoxComponent::Awake() {
    OnClick("OKBtn", [this] {
        const auto answer = std::exchange(callBack, nullptr);
        Close();
        if (answer) answer();
    });
}

void UIMessageBoxComponent::OnShow(const WindowData& data) {
    contentText->SetText(data.Get<std::string>(0));
    buttonText->SetText(data.Get<std::string>(1, "OK"));
    callBack = data.Get<std::function<void()>>(2);
}

}  // namespace Hotfix
