#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"

namespace Hotfix {

// A question with two answers; closing it means no. It is closed before the callback is called, so that this
// can open the next question.
class UIQuestionComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

protected:
    virtual void Show(const UIConfirmData& data) = 0;

private:
    void Answer(bool yes);

    Part<SceneObject> yesBtn = Require("yesBtn"), noBtn = Require("noBtn");
    Part<Text> yesBtnText = Require("yesBtnText"), noBtnText = Require("noBtnText");
    std::function<void(bool)> callback;
};

class UIConfirmComponent : public UIQuestionComponent {
    void Show(const UIConfirmData& data) override;

    Part<Text> titleText = Require("title_text"), contentText = Require("content_text");
};

}  // namespace Hotfix
