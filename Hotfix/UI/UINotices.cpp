/*
 * Fills small notice windows with the texts they are opened with and closes them on a touch of
 * their button.
 */
#include "Hotfix/UI/UINotices.h"

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UIMessageBoxComponent::Awake() {
    OnClick("OKBtn", [this] {
        // Emptied before closing so that it runs at most once per show; the local copy doesn't
        // depend on this component after Close.
        const auto answer = std::exchange(callBack, nullptr);
        Close();
        if (answer) answer();
    });
}

void UIMessageBoxComponent::OnShow(const WindowData& data) {
    contentText->SetText(data.Get<std::string>(0));
    buttonText->SetText(data.Get<std::string>(1, "OK"));
    // Must be passed as exactly std::function<void()>; a bare lambda makes Get throw.
    callBack = data.Get<std::function<void()>>(2);
}

void UITextTipsComponent::Awake() {
    OnClick("closeBtn", [this] { Close(); });
}

void UICommonExplainComponent::Awake() {
    OnClick("closeBtn", [this] { Close(); });
}

void UICommonExplainComponent::OnShow(const WindowData& data) {
    contentText->SetText(data.Get<std::string>(0));
    titleText->SetText(data.Has(1) ? data.Get<std::string>(1) : LanguageHelper::Get(LanguageKey::HELP));
}

void UIEmptyTipComponent::Awake() { SetText(LanguageHelper::Get(LanguageKey::ITS_EMPTY)); }

}  // namespace Hotfix
