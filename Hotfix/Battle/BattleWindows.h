#pragma once

#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

// The windows of a battle, which step aside while something else is to be seen.
struct BattleWindows {
    static constexpr const char* KEY = "HideTypeBattle";

    static void Hide() { UIComponent::Instance().HideUIs(KEY, {"UIBattleHUD", "UIHp"}); }
    // With the numbers above the units.
    static void HideAll() { UIComponent::Instance().HideUIs(KEY, {"UIBattleHUD", "UIHp", "UIDamage"}); }
    // Not those of a battle that has gone; the next one opens its own.
    static void Show() {
        if (BattleManagerComponent::IsInBattle()) UIComponent::Instance().ReShowUIs(KEY);
    }
};

}  // namespace Hotfix
