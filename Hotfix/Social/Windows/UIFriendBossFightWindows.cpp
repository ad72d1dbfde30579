/*
 * Runs the windows around a fight against a friend boss: the entrance with the boss's health, the
 * sweep window and the settlement. The entrance passes the owner's sid and the boss level either
 * straight to FriendComponent::BossFight or to the sweep window, which ends in the same call. Both
 * windows get these values in OnShow, so it has to run before their buttons are of use. The
 * settlement stands apart and shows only the damage and rewards handed to it.
 */
#include "Hotfix/Social/Windows/UIFriendBossFightWindows.h"

#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIFriendBossHeadEnterComponent::Awake() {
    Say({{"titleTxt", LanguageKey::FRIEND_BOSS_TITLE},
         {"hitBossTxt", LanguageKey::FRIEND_WELFARE_BOSS_FIGHT_BTN_TXT},
         {"sweepTxt", LanguageKey::FRIEND_WELFARE_SWEEP_BTN_TXT}});
    hitBossPriceTxt->SetText(
        std::to_string(ConstHelper::GetConst(ConstProtoDefine::BATTLE_FRIEND_BOSS_COST)));
    OnClick("closeBtn", [this] { Close(); });
    OnClick("sweepBossBtn", [this] { Sweep(); });
    OnClick("hitBossBtn", [this] {
        // Copied before Close so that nothing after it reads the members of a window that is
        // already closed. Sweep and the sweep window's button keep the same order.
        const auto owner = sid;
        const int level = bossLevelId;
        Close();
        FriendComponent::Instance().BossFight(owner, level);
    });
}

void UIFriendBossHeadEnterComponent::OnShow(const WindowData& data) {
    // The positions and types must match the arguments of Show: the sid as a 64-bit integer first,
    // then the boss.
    sid = data.Get<std::int64_t>(0);
    const auto boss = data.Get<friend_boss_info>(1);
    bossLevelId = boss.tid();
    // The level id and the monster id are different numbers: the monster gives the name and the
    // head, while the level id is what the fight is started with.
    const int monster = FriendHelper::BossCase(bossLevelId);
    const float health = FriendHelper::BossHealth(boss);
    nameTxt->SetText(MonsterHelper::GetBossName(monster));
    hpProgressBar->SetValue(health);
    hpTxt->SetText(FriendHelper::PercentText(health));
    head->Show(monster, 0);
}

void UIFriendBossHeadEnterComponent::Sweep() {
    // With no fight left the player gets a tip and this window stays open, so the sweep window is
    // only reached with a limit of at least 1.
    if (FriendComponent::Instance().CurBossPveUpperLimit() < 1)
        return ShowSystemTips(LanguageKey::FRIEND_FIGHT_BOSS_TIP_1);
    const auto owner = sid;
    const int level = bossLevelId;
    Close();
    UIComponent::Instance().Show("UIFriendBossSweep", owner, level);
}

void UIFriendBossSweepComponent::Awake() {
    Say({{"titleText", LanguageKey::FRIEND_BOSS_SWEEP_TITLE},
         {"tipTxt", LanguageKey::FRIEND_BOSS_SWEEP_TIP},
         {"sweepBtnTxt", LanguageKey::FRIEND_WELFARE_SWEEP_BTN_TXT}});
    // The limit and the energy are read once, in Awake, and this class doesn't refresh them while
    // the window is open.
    const auto& friends = FriendComponent::Instance();
    number->Init(1, nullptr, friends.CurBossPveUpperLimit(), 1, 1);
    energyTxt->SetText(
        Engine::Format("{0} / {1}", friends.EnergyCache(), FriendComponent::EnergyUpperLimit()));
    OnClick("closeBtn", [this] { Close(); });
    OnClick("sweepBtn", [this] {
        const auto owner = ownerSid;
        const int level = bossLevelTid;
        Close();
        FriendComponent::Instance().BossFight(owner, level);
    });
}

void UIFriendBossSweepComponent::OnShow(const WindowData& data) {
    ownerSid = data.Get<std::int64_t>(0);
    bossLevelTid = data.Get<int>(1);
}

void UIFriendBossSettlementComponent::Awake() {
    Say({{"titleText", LanguageKey::FRIEND_BOSS_SETTLEMENT_TITLE},
         {"getBtnTxt", LanguageKey::FRIEND_BOSS_SETTLEMENT_GET_BTN_TXT},
         {"topTipTxt", LanguageKey::FRIEND_BOSS_SETTLEMENT_SCORE_TITLE},
         {"scoreTxt", LanguageKey::FRIEND_BOSS_SETTLEMENT_SCORE_TIP},
         {"damageTxt", LanguageKey::FRIEND_BOSS_SETTLEMENT_DAMAGE_TIP},
         {"middleTipTxt", LanguageKey::FRIEND_BOSS_SETTLEMENT_REWARD_TITLE}});
    OnClick("closeBtn", [this] { Close(); });
    OnClick("getBtn", [this] { Close(); });
}

void UIFriendBossSettlementComponent::OnShow(const WindowData& data) {
    const std::int64_t damage = data.Get<int>(0);
    // The damage is widened to 64 bits first, so a large product doesn't overflow an int. The
    // constant is a percentage and the fraction is dropped: with a constant of 50, a damage of
    // 1999 gives 999.
    const std::int64_t score =
        damage * ConstHelper::GetConst(ConstProtoDefine::BOSS_DAMAGE_CONVERSION_SCORE) / 100;
    damageValueTxt->SetText(NumHelper::GetNumStrWithKM(damage));
    scoreValueTxt->SetText("+ " + NumHelper::GetNumStrWithKM(score));
    rewards->Show(data.Get<std::vector<reward_info>>(1));
}

}  // namespace Hotfix
