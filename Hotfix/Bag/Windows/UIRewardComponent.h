#pragma once

#include "Hotfix/Icons/UIPropItemComponent.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/Widgets/LoopList.h"

namespace Hotfix {

// What the player has just received. Opened with the rewards as GameResHelper::FilterNullRewardList gives
// them, and with three things that may be missing: a title, what to do when the window goes, and what to do
// when he collects:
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
    // It can be pressed all the same: the collect action says what that does.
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
