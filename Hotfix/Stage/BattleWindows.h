#pragma once

#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

// The windows of a battle, which step aside while something else is to be seen.
struct BattleWindows {
    static constexpr const char* KEY = "HideTypeBattle";

    static void Hide() { UIComponent::Instance().HideUIs(KEY, {"UIBattleHUD", "UIHp"}); }
    // With the numbers above the units.
    static void HideAll() { UIComponent::Instance().HideUIs(KEY, {"UIBattleHUD", "UIHp", "UIDamage"}); }
    static void Show() { UIComponent::Instance().ReShowUIs(KEY); }
};

}  // namespace Hotfix
