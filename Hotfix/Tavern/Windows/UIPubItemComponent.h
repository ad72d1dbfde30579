/*
 * Declares the cell that shows one bounty. The window calls Show with a bounty, plays effects on
 * it after a change, and asks ActionOf what a clicked button means. The cell sends no requests
 * itself.
 */
#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Icons/UICostItemComponent.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"

namespace Hotfix {

// A bounty in the list. When its time is up, it shows the button that collects the reward.
class UIPubItemComponent : public AUIBaseComponent {
public:
    void Awake();
    void Show(const PubTask& task);
    // Played for bounties that were just added as well as for those just started. Call it after
    // Show, which stops this effect when the bounty changes.
    void PlayStart() {
        UIEffectComponent::Replay(mUI(), startEffect, UIEffectNameDefine::UI_PUB_START, *effectRoot);
    }
    void PlayRefresh() {
        UIEffectComponent::Replay(mUI(), refreshEffect, UIEffectNameDefine::UI_PUB_REFRESH, *effectRoot);
    }

    // What a click asks for; the window decides whether the bounty's state allows it.
    enum class Action { Look, Lock, Start, SpeedUp, Collect };
    Action ActionOf(const SceneObject& button) const;

private:
    void ShowState();
    void ShowTime(int left);

    Part<Text> nameText = Require("nameText"), timeText = Require("timeText"),
               durationText = Require("durationText");
    Part<Image> starBg = Require("star_bg_image"), bgImage = Require("bgImage");
    Part<SceneObject> lockIcon = Require("lockIcon"), unlockIcon = Require("unlock_icon"),
                      freeText = Require("freeText"), duration = Require("duration");
    Part<SceneObject> finishButton = Require("finish_button"), speedupButton = Require("speedup_button"),
                      startButton = Require("start_button"), lockButton = Require("lock_button");
    Part<SceneObject> effectRoot = Require("effectRoot"), finishEffectRoot = Require("finishEffectRoot");
    Part<Engine::Slider> timeSlider = Require("time_slider");
    Part<UICostItemComponent> speedUpCost = Require("speedUpCost");
    Part<UIRewardRowComponent> rewards = Require("item_parent");

    // Null until the first Show, which must therefore come before ShowState and ShowTime.
    PubTask taskData;
    // Empty until the effect is first played, so test a handle before using it.
    Engine::Handle<SceneObject> startEffect, refreshEffect, finishEffect;
};

}  // namespace Hotfix
