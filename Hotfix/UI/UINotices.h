#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Small windows that tell the player something. Each is opened with its texts.

// A text, that of the button, and what happens after a touch on it:
//
//     UIComponent::Instance().Show("UIMessageBox", text, "OK", std::function<void()>(&Model::Game::Quit));
class UIMessageBoxComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<Text> contentText = Require("contentText"), buttonText = Require("buttonText");
    std::function<void()> callBack;
};

// One text.
class UITextTipsComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { descText->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> descText = Require("descText");
};

// What a feature's help button opens: the text, and a title where it isn't "Help".
class UICommonExplainComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<Text> contentText = Require("contentText"), titleText = Require("titleText");
};

// In the place of a list that has nothing to show. The template is "UIEmptyListTip".
class UIEmptyTipComponent : public AUIBaseComponent {
public:
    void Awake();
    void SetText(const std::string& text) { tipText->SetText(text); }
    void SetActive(bool isActive) { mUI().SetActive(isActive); }

private:
    Part<Text> tipText = Require("tipText");
};

}  // namespace Hotfix
