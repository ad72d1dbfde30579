/*
 * Joins a choice of element with a scrolling list of heroes. The list is filled through
 * RefreshHeroes alone, which combines the player's heroes with the current element.
 */
#pragma once

#include "Hotfix/Heroes/Windows/UIRaceItemComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleHeadItemComponent.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// Lists the player's heroes, or those of one element, best first.
class UIRoleMainComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnAsyncLoad(int step) override;
    void OnHide2Show() override { RefreshHeroes(); }
    void AddListener() override;

private:
    // Sorted is passed only when an element is chosen; by default the order is kept.
    void RefreshHeroes(RoleHeadList::Order order = RoleHeadList::Order::Kept);
    void OpenHero(const CreatureData& role) const;

    Part<UIRaceGroupComponent> races = Require("raceGrid");
    Part<RoleHeadList> list = Require("LoopList");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyTip");
};

}  // namespace Hotfix
