#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// Shows the rewards that the player has received. Opened with the result of
// GameResHelper::FilterNullRewardList and, optionally, a title, a callback for when the window closes, and a
// callback for when the player collects:
//   Show("UIReward", rewards, title, UIRewardComponent::Action([] { … }))
class UIRewardComponent : public AUIBaseComponent {
public:
    using Rewards = std::vector<reward_info>;
    using Action = std::function<void()>;

    void Awake();
    void OnShow(const WindowData& data) override;
    void OnAniComplete() override;
    void OnHide() override;
    void OnHide2Show() override;
    // The button stays clickable: the callback decides what a click does.
    enum class Gray { No, Yes, WithoutEffects };
    void SetCollectBtnGray(Gray value);

private:
    Engine::Task<> LoadEffects();

    Part<Button> btnCollect = Require("btnCollect");
    Part<SceneObject> topEffectRoot = Require("topEffectRoot"),
                      buttonEffectRoot = Require("buttonEffectRoot");
    Part<Text> titleText = Require("titleText");
    Part<LoopList<UIPropItemComponent, reward_info>> loopList = Require("loopListObj");
    Rewards rewardList;
    Action closeBtnAction, collectBtnAction;
};

}  // namespace Hotfix
