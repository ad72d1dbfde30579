#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// An attribute as an icon and a text. The template is "UIRolePropertyItem".
class UIBossInfoPropertyItemComponent : public AUIBaseComponent {
public:
    // `type` is the attribute's key. If it has no icon, the template's icon stays.
    void Show(const std::string& msg, int type);

private:
    Part<Text> label = Require("Text");
    Part<Image> icon = Require("icon");
};

}  // namespace Hotfix
