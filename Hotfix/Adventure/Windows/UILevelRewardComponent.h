#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/ItemGroup.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// The income of the idle level per minute, in one currency.
class UILevelRewardItemComponent : public AUIBaseComponent {
public:
    void Show(const reward_info& perInterval);

private:
    Part<Image> iconSp = Require("iconSp");
    Part<Text> descText = Require("descText");
};

// Shows the idle rewards that were just collected, and the time in which they were earned.
//
//     Show("UILevelReward", rewards, whenClosed, levelType, since, whenOpened)
//
// Both functions are called once, and may be null.
class UILevelRewardComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    using Action = std::function<void()>;
    void Leave();

    Part<LoopList<UIPropItemComponent, reward_info>> list = Require("LoopList");
    Part<ItemGroup<UILevelRewardItemComponent>> income = Require("idleGrid");
    Part<SceneObject> incomePanel = Require("empty"), content = Require("Content");
    Part<Text> timeText = Require("timeText");
    Action closeBtnAction;
};

}  // namespace Hotfix
