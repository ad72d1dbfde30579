#pragma once

#include "Engine/Ui/Slider.h"
#include "Hotfix/Adventure/Windows/UIBossHeadIconComponent.h"
#include "Hotfix/Icons/UIRewardRowComponent.h"
#include "Hotfix/Widgets/UINumGroupComponent.h"

namespace Hotfix {

// A friend's boss: Show("UIFriendBossHeadEnter", the friend's sid, friend_boss_info).
class UIFriendBossHeadEnterComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    void Sweep();

    Part<Engine::Slider> hpProgressBar = Require("hpProgressBar");
    Part<Text> hpTxt = Require("hpTxt"), nameTxt = Require("nameTxt"),
               hitBossPriceTxt = Require("hitBossPriceTxt");
    Part<UIBossHeadIconComponent> head = Require("headRoot");
    std::int64_t sid = 0;
    int bossLevelId = 0;
};

// Lets the player choose a number of fights: Show("UIFriendBossSweep", the owner's sid, the boss's level).
// The server supports single fights only, so just one is started.
class UIFriendBossSweepComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<UINumGroupComponent> number = Require("inputRoot");
    Part<Text> energyTxt = Require("energyTxt");
    std::int64_t ownerSid = 0;
    int bossLevelTid = 0;
};

// After a fight: Show("UIFriendBossSettlement", damage, rewards).
class UIFriendBossSettlementComponent : public AUIBaseComponent {
public:
    void Awake();
    void OnShow(const WindowData& data) override;

private:
    Part<Text> scoreValueTxt = Require("scoreValueTxt"), damageValueTxt = Require("damageValueTxt");
    Part<UIRewardRowComponent> rewards = Require("rewardRoot");
};

}  // namespace Hotfix
