#pragma once

#include "Hotfix/Battle/BattleManagerComponent.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

// Hides the windows of a battle temporarily, for instance while its camera shows something else.
struct BattleWindows {
    static constexpr const char* KEY = "HideTypeBattle";

    static void Hide() { UIComponent::Instance().HideUIs(KEY, {"UIBattleHUD", "UIHp"}); }
    // Also hides the damage numbers.
    static void HideAll() { UIComponent::Instance().HideUIs(KEY, {"UIBattleHUD", "UIHp", "UIDamage"}); }
    // Does nothing after the battle's end: the next one opens its own windows.
    static void Show() {
        if (BattleManagerComponent::IsInBattle()) UIComponent::Instance().ReShowUIs(KEY);
    }
};

}  // namespace Hotfix
