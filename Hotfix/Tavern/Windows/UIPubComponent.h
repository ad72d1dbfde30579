/*
 * Declares the window that lists the bounties. Its parts are bound by name when the object is
 * made, Awake connects the buttons, and AddListener draws the list and follows its changes. The
 * private methods split redrawing by extent: the whole list, or the costs alone.
 */
#pragma once

#include "Hotfix/Tavern/Events.h"
#include "Hotfix/Tavern/Windows/UIPubItemComponent.h"
#include "Hotfix/Widgets/LoopList.h"
#include "Hotfix/Widgets/UIEmptyTipComponent.h"

namespace Hotfix {

// The list of bounties. It is replaced every day, even while the window is open.
class UIPubComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;
    void AddListener() override;

private:
    // Top is for a list with new content, CurrentPosition for one that the player is still working
    // through.
    enum class From { Top, CurrentPosition };
    void RefreshList(From from);
    void Fill(std::vector<PubTask> tasks, int offset);
    void ShowCosts();
    void CountToNextDay();
    void OnChange(PubChange change, const std::vector<PubTask>& tasks);
    void OnClickTask(UIPubItemComponent::Action action, const PubTask& task);
    void UseItem(int constant);
    void Refresh();

    Part<LoopList<UIPubItemComponent, PubTask>> list = Require("LoopList");
    Part<UICostItemComponent> item1Cost = Require("use1Cost"), item2Cost = Require("use2Cost"),
                              refreshCost = Require("refreshCostObj");
    Part<Text> timeText = Require("timeText"), countText = Require("countText");
    Part<UIEmptyTipComponent> emptyTip = Require("emptyList");
};

}  // namespace Hotfix
