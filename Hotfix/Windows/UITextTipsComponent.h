#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows a text, its argument.
class UITextTipsComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override { descText->SetText(data.Get<std::string>(0)); }

private:
    Part<Text> descText = Require("descText");
};

}  // namespace Hotfix
