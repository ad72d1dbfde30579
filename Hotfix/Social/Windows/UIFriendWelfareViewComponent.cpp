/*
 * Shows the player's own boss, or the search for one while there is none. Refresh chooses between
 * the two states from FriendComponent: with a boss it fills in name, health and 3D model, without
 * one it hides the model and starts the countdown to the next search. The model component is
 * created on first need and then reused, so the hiding methods must cope with its absence.
 * `shownBoss` carries the current boss to the reward and sweep windows.
 */
#include "Hotfix/Social/Windows/UIFriendWelfareViewComponent.h"

#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Heroes/RoleModelShowComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/Social/FriendComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void UIFriendWelfareViewComponent::Awake() {
    Say({{"rankTxt", LanguageKey::FRIEND_WELFARE_RANK_BTN_TXT},
         {"rewardTxt", LanguageKey::FRIEND_WELFARE_REWARD_BTN_TXT},
         {"searchTipTxt", LanguageKey::FRIEND_WELFARE_SEARCH_TIP},
         {"searchTxt", LanguageKey::FRIEND_WELFARE_SEARCH_BTN_TXT},
         {"hitBossTxt", LanguageKey::FRIEND_WELFARE_BOSS_FIGHT_BTN_TXT},
         {"sweepTxt", LanguageKey::FRIEND_WELFARE_SWEEP_BTN_TXT}});
    // The price is read from the constants once, as Refresh doesn't touch it.
    hitBossPriceTxt->SetText(
        std::to_string(ConstHelper::GetConst(ConstProtoDefine::BATTLE_FRIEND_BOSS_COST)));
    OnClick("rankBtn", [this] { ShowRank().Forget(); });
    OnClick("rewardBtn", [] { UIComponent::Instance().Show("UIFriendBossRewardRank"); });
    OnClick("searchBtn", [] { FriendComponent::Instance().SearchBoss().Forget(); });
    OnClick("hitBossBtn", [] { FriendComponent::Instance().BossFight(FriendHelper::OwnSid(), 0); });
    OnClick("sweepBossBtn", [this] { Sweep(); });
    // Captures `this` rather than the value, so the tap passes the boss shown at that time and not
    // the 0 from Awake.
    OnClick("bossRewardTipBtn", [this] { UIComponent::Instance().Show("UIFriendBossReward", shownBoss); });
    OnClick("tipBtn", [] {
        UIComponent::Instance().Show("UICommonExplain",
                                     LanguageHelper::Get(LanguageKey::FRIEND_BOSS_DESCRIPTION));
    });
}

void UIFriendWelfareViewComponent::Show() {
    Refresh();
    UpdateEnergy();
}

void UIFriendWelfareViewComponent::Refresh() {
    const bool hasBoss = FriendComponent::Instance().HadBoss();
    for (SceneObject* object : {bossRoot.Get(), hitBossObj.Get()}) object->SetActive(hasBoss);
    // The search parts and the boss parts are switched in opposition, so the two states never show
    // together.
    searchObj->SetActive(!hasBoss);
    searchBtn->SetActive(!hasBoss);
    if (hasBoss) {
        ShowBoss();
    } else {
        // Clears the id so that no later tap can pass on the boss that is gone.
        shownBoss = 0;
        Hide();
        UpdateCountdown();
    }
}

void UIFriendWelfareViewComponent::ShowBoss() {
    const friend_boss_info& boss = FriendComponent::Instance().BossInfoCache();
    // The boss's own id and its monster id differ: the monster id picks the name, level and model,
    // while `shownBoss` keeps the boss's id for the other windows.
    const int monster = FriendHelper::BossCase(boss.tid());
    shownBoss = boss.tid();
    nameAndLvTxt->SetText(Engine::Format("{0}  Lv.{1}", MonsterHelper::GetBossName(monster),
                                         ConfigComponent::GetOrEmpty<monster_case>(monster).c_lv_count));
    // One health value feeds both the bar and the percentage, so they can't disagree.
    const float health = FriendHelper::BossHealth(boss);
    hpProgressBar->SetValue(health);
    hpTxt->SetText(FriendHelper::PercentText(health));
    // OnShow is called each time, because Hide and MainViewOnHide both end with OnHide on the same
    // component.
    Models().OnShow();
    Models().ShowBossWithFixCamera(monster);
}

// Creates the model component on the first call and sets it up once; later calls return the same
// one. Use it only where a model is really needed, and test `models` elsewhere, as a call from a
// hiding method would create one just to hide it.
RoleModelShowComponent& UIFriendWelfareViewComponent::Models() {
    if (models) return *models;
    models = &mUI().AddComponent<RoleModelShowComponent>();
    models->InitForBosses(*modelTexture, mUI());
    return *models;
}

void UIFriendWelfareViewComponent::Hide() {
    if (!models) return;
    models->HideModel();
    models->OnHide();
}

// Unlike Hide, this leaves out HideModel, because the boss itself hasn't gone.
void UIFriendWelfareViewComponent::MainViewOnHide() {
    if (models) models->OnHide();
}

void UIFriendWelfareViewComponent::UpdateEnergy() {
    energyTxt->SetText(TextHelper::GetTextWithDivision(FriendComponent::Instance().EnergyCache(),
                                                       FriendComponent::EnergyUpperLimit()));
}

// Shows at most the full cooldown, even if the clocks differ.
void UIFriendWelfareViewComponent::UpdateCountdown() {
    const int whole = ConstHelper::GetConst(ConstProtoDefine::FRIEND_EXPLOR_INTERVAL_TIME);
    // `whole` is captured by value, as the ticks go on after this method has returned. With a
    // cooldown of 600 and 605 seconds left, the label shows 600; at 0 the cooldown display
    // disappears.
    CountDown(
        {.EndTime = FriendComponent::Instance().NextSerachBossTime(), .OnTick = [this, whole](int left) {
             countdownTxt->SetText(TimeHelper::FormatSeconds(std::min(whole, left)));
             cooldown->SetActive(left > 0);
         }});
}

void UIFriendWelfareViewComponent::Sweep() const {
    // With less than one left, only the tip appears and the sweep window isn't opened.
    if (FriendComponent::Instance().CurBossPveUpperLimit() < 1)
        return ShowSystemTips(LanguageKey::FRIEND_FIGHT_BOSS_TIP_1);
    UIComponent::Instance().Show("UIFriendBossSweep", FriendHelper::OwnSid(), shownBoss);
}

Engine::Task<> UIFriendWelfareViewComponent::ShowRank() {
    const friend_point_rank_c2s request;
    const auto reply = co_await Ask<friend_point_rank_s2c>(request);
    // Without a reply there is nothing to rank, so no window opens.
    if (reply) UIComponent::Instance().Show("UIFriendBossDamageRank", reply);
}

}  // namespace Hotfix
