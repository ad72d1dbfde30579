#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// One attribute as a sign and a text. The template is "UIRolePropertyItem".
class UIBossInfoPropertyItemComponent : public AUIBaseComponent {
public:
    // The sign is that of the attribute key; those without one leave what the template has.
    void Show(const std::string& msg, int type);

private:
    Part<Text> label = Require("Text");
    Part<Image> icon = Require("icon");
};

}  // namespace Hotfix
