#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// The text that is shown instead of an empty list. The template is "UIEmptyListTip".
class UIEmptyTipComponent : public AUIBaseComponent {
public:
    void Awake();
    void SetText(const std::string& text) { tipText->SetText(text); }
    void SetActive(bool isActive) { mUI().SetActive(isActive); }

private:
    Part<Text> tipText = Require("tipText");
};

}  // namespace Hotfix
