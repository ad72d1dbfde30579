#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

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
