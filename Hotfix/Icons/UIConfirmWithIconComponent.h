#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Windows/UIConfirmComponent.h"

namespace Hotfix {

// A question with the icon of an item.
class UIConfirmWithIconComponent : public UIQuestionComponent {
    void Show(const UIConfirmData& data) override;

    Part<UIPropItemComponent> itemComponent = Require("node");
    Part<Text> contentText = Require("contentText");
};

}  // namespace Hotfix
