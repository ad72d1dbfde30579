#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// What a feature's help button opens: the text, and a title where it isn't "Help".
class UICommonExplainComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<Text> contentText = Require("contentText"), titleText = Require("titleText");
};

}  // namespace Hotfix
