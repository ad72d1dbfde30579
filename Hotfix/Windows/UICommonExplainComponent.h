#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// Shows a help text. Opened with the text and an optional title; the default is "Help".
class UICommonExplainComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<Text> contentText = Require("contentText"), titleText = Require("titleText");
};

}  // namespace Hotfix
