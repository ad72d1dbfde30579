/*
 * Turns three buttons into a yes or no for the caller's callback; the derived class only fills in
 * the texts of its own layout.
 */
#include "Hotfix/Windows/UIConfirmComponent.h"

#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

void UIQuestionComponent::Awake() {
    OnClick("yesBtn", [this] { Answer(true); });
    OnClick("noBtn", [this] { Answer(false); });
    OnClick("backBtn", [this] { Answer(false); });
}

void UIQuestionComponent::OnShow(const WindowData& data) {
    const auto question = data.Get<UIConfirmData>(0);
    callback = question.callback;
    yesBtnText->SetText(question.yesBtnText);
    yesBtn->SetActive(!question.yesBtnText.empty());
    noBtnText->SetText(question.noBtnText);
    noBtn->SetActive(!question.noBtnText.empty());
    Show(question);
}

void UIQuestionComponent::Answer(bool yes) {
    // Taken out before closing, so a question opened by the answer keeps its own callback, and a
    // second click finds none.
    const auto answer = std::exchange(callback, nullptr);
    Close();
    if (answer) answer(yes);
}

void UIConfirmComponent::Show(const UIConfirmData& data) {
    titleText->SetText(data.title);
    contentText->SetText(data.content);
}

}  // namespace Hotfix
