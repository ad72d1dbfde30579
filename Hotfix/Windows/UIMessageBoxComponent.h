#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows a message. Opened with the text, the label of the button and a callback for it:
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

}  // namespace Hotfix
