/*
 * Runs the boss challenge window and the small windows for choosing a level, listing rewards and
 * showing a story text. Drawing depends on curLevel: wherever it is set, CacheLevel follows and
 * derives the config, the boss and the flags that the Refresh methods read. OnAsyncLoad draws the
 * window in steps, while later changes of level go through RefreshUI. Changes of the idle level
 * from outside arrive through BossLevelEvent and Refresh.
 */
#include "Hotfix/Modes/Windows/UIBossChallengeComponent.h"

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Heroes/RoleModelShowComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"

namespace Hotfix {
namespace {

constexpr int Bosses = LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE;
constexpr std::size_t shownRewards = 5;

// The first entry of boss_born is taken as the boss, and 0 means the level has none.
int BossOf(int level) {
    const std::vector<int>& born = ConfigComponent::GetOrEmpty<boss_level_proto>(level).boss_born;
    return born.empty() ? 0 : born.front();
}

// Shared by this window's reward row and the full reward list, so both gray out rewards whose part
// isn't broken yet.
void ShowReward(UIPropItemComponent& cell, const PartItemInfo& reward) {
    cell.Show(reward.tid, 0);
    cell.ShowGray(!reward.isBroken);
}

}  // namespace

bool BossLevelSigns::IsOpen(int level) { return LevelHelper::IsLevelUnlock(level, Bosses); }

// A sign moves to the head that matches. A head that doesn't match hides the sign only if it still
// hangs there, so it can't take it from another head. With idle level 5, drawing 5 and then 7
// leaves the idle sign on 5.
void BossLevelSigns::Mark(const UIBossHeadIconComponent& head, int level, int chosen) const {
    const auto put = [](SceneObject& sign, SceneObject& place, bool isHere) {
        if (isHere) {
            UIHelper::SetParentWithPos(sign, place);
            sign.SetActive(true);
        } else if (sign.Parent() == &place) {
            sign.SetActive(false);  // the head showed another level before
        }
    };
    put(idle, *head.mUI().RootObject, level == BossChallengeComponent::Instance().IdleLevel());
    put(select, head.SelectNode(), level == chosen);
}

// The challenge

void UIBossChallengeComponent::Awake() {
    Say({{"battleText", LanguageKey::BATTLE},
         {"rewardText", LanguageKey::IDLEING_REWARD},
         {"partText", LanguageKey::PARTS_KILL},
         {"bossText", LanguageKey::BOSS}});
    gray = &mUI().AddComponent<UIGrayComponent>();
    tickets = &CreateSubUI("UITicketGroup", ticketNode.Get()).AddUIComponent<UITicketGroupComponent>();

    models = &mUI().AddComponent<RoleModelShowComponent>();
    models->InitForBosses(*modelTexture, mUI());

    heads->SetPress(Press::Plain);
    heads->OnCellRender = [this](UIBossHeadIconComponent& head, int index) {
        const int level = levelList[static_cast<std::size_t>(index)];
        // Comes before the return below, so a locked level can carry the signs too.
        BossLevelSigns{*idleGroup, *select}.Mark(head, level, curLevel);
        if (!BossLevelSigns::IsOpen(level)) return head.ShowUnKnown();
        head.Show(BossOf(level), 0);
        head.ShowLevel(0);
    };
    heads->OnCellClick = [this](UIBossHeadIconComponent&, SceneObject&, int index) {
        const int level = levelList[static_cast<std::size_t>(index)];
        if (level == curLevel) return;
        curLevel = level;
        CacheLevel();
        // The strip keeps its list, so the heads don't shift under the finger.
        RefreshUI(Strip::Kept);
    };
    parts->OnCellRender = [this](UIBossPartCellComponent& cell, int index) {
        const int part = levelConfig->part_list[static_cast<std::size_t>(index)];
        const bool isBroken = BossChallengeComponent::Instance().IsBossPartBroken(curLevel, bossId, part);
        cell.Show(part);
        cell.SetmMask(isBroken);
        gray->SetAllGray(*cell.mUI().RootObject, !isBroken);
    };
    parts->OnCellClick = [this](UIBossPartCellComponent&, SceneObject&, int index) {
        const auto all = MonsterHelper::GetBossPartRewardDic(*levelConfig);
        // A part without an entry in the map has no rewards to show, and the click does nothing.
        const auto found = all.find(levelConfig->part_list[static_cast<std::size_t>(index)]);
        if (found != all.end()) UIComponent::Instance().Show("UIItemListTip", found->second);
    };
    rewards->OnCellRender = [this](UIPropItemComponent& cell, int index) {
        ShowReward(cell, rewardList[static_cast<std::size_t>(index)]);
    };
    rewards->SetScale(0.597f, 0.597f);

    OnClick(*rewardBtn, [this] { UIComponent::Instance().Show("UIBossRewardDisplay", rewardList); });
    // One button with two uses. On the idle level it collects, and is refused with a tip while
    // there is nothing to collect; on another passed level it moves the idling there. Both send
    // the same request with curLevel.
    OnClick(*rightBtn, [this] {
        if (!isPass) return;
        if (isIdle && !BossChallengeHelper::HasIdleReward())
            return ShowSystemTips(LanguageKey::REWARD_CLICK_WAIT);
        BossChallengeHelper::SendChangeIdleLevel(curLevel).Forget();
    });
    OnClick(*battleBtn, [this] { Fight(); });
    OnClick("bossBtn", [this] {
        // Holds a Ref and not this, because the window may be gone when a level is chosen. The
        // type is spelled out because the chooser reads its data as this std::function.
        const std::function<void(int)> choose = [self = Ref(this)](int level) {
            if (self) self->Choose(level);
        };
        UIComponent::Instance().Show("UIBossLevelChoose", choose, curLevel);
    });
}

void UIBossChallengeComponent::OnShow(const WindowData& data) {
    const int idle = BossChallengeComponent::Instance().IdleLevel();
    // The level given by the caller wins, then the idle level, then the first level. Without data
    // and with idle level 0, the window begins at FIRST_LEVEL_ID.
    curLevel = data.Get<int>(0, idle != 0 ? idle : int{BossChallengeDefine::FIRST_LEVEL_ID});
    CacheLevel();
    models->OnShow();
}

Engine::Task<> UIBossChallengeComponent::OnDataRequest() {
    auto& challenge = BossChallengeComponent::Instance();
    if (challenge.Inited()) co_return;
    co_await challenge.SendGetLevelDataRequest();
    // The passed and idle flags rest on the data that has just arrived, so they are derived again.
    CacheLevel();
}

// Spreads the drawing over several steps, with the strip of heads first and the model near the
// end. The default is the sixth and last step.
void UIBossChallengeComponent::OnAsyncLoad(int step) {
    switch (step) {
        case 1:
            GuideComponent::CheckBranchGuide(GuideComponent::CheckPointBossCallenge);
            return RefreshBossGroup();
        case 2:
            return RefreshPartGroup();
        case 3:
            return RefreshRewardGroup();
        case 4:
            RefreshLevel();
            return RefreshBtns();
        case 5:
            return RefreshModel();
        default:
            tickets->Show(Bosses);
    }
}

void UIBossChallengeComponent::OnHide2Show() {
    // Empty data makes the window begin again at the idle level, or at the first level if there is
    // none, and not at the level chosen before.
    OnShow({});
    RefreshUI(Strip::Renewed);
    tickets->Show(Bosses);
}

void UIBossChallengeComponent::OnHide() { models->OnHide(); }

void UIBossChallengeComponent::AddListener() {
    Listen(EventIdType::PLAYER_LEVEL_TIMES_CHANGE, [this](int levelType, std::int64_t) {
        if (levelType == Bosses) tickets->Show(Bosses);
    });
}

// Lets a jump switch a window that is already open. Naming the current level again causes no
// redraw.
void UIBossChallengeComponent::RefreshSwitchLevel(int levelId) {
    if (levelId != curLevel) Choose(levelId);
}

void UIBossChallengeComponent::Refresh() {
    // Of the cached values only this one depends on the idle level, so the config and the boss
    // stay, and so do the model and the parts.
    isIdle = curLevel == BossChallengeComponent::Instance().IdleLevel();
    RefreshBossGroup();
    RefreshBtns();
}

// For levels picked outside the strip: they may be missing from it, so the strip is built anew
// around the level.
void UIBossChallengeComponent::Choose(int levelId) {
    curLevel = levelId;
    CacheLevel();
    RefreshUI(Strip::Renewed);
}

// Must run after each change of curLevel and before drawing. levelConfig is null until the first
// call, and the cells and Refresh methods use it without a test.
void UIBossChallengeComponent::CacheLevel() {
    levelConfig = &ConfigComponent::GetOrEmpty<boss_level_proto>(curLevel);
    bossId = BossOf(curLevel);
    isPass = BossChallengeComponent::Instance().IsPassLevel(curLevel);
    isUnLock = BossLevelSigns::IsOpen(curLevel);
    isIdle = curLevel == BossChallengeComponent::Instance().IdleLevel();
}

void UIBossChallengeComponent::RefreshUI(Strip strip) {
    if (strip == Strip::Renewed) {
        RefreshBossGroup();
    } else {
        heads->RefreshGroup(static_cast<int>(levelList.size()));  // moves the selection mark
    }
    RefreshPartGroup();
    RefreshRewardGroup();
    RefreshLevel();
    RefreshBtns();
    RefreshModel();
}

void UIBossChallengeComponent::RefreshBossGroup() {
    // Both signs are hidden first, since their levels may not be in the new list, and then no head
    // would place or hide them.
    idleGroup->SetActive(false);
    select->SetActive(false);
    // The cells read levelList by index, so it must be replaced before the group is drawn.
    levelList = BossChallengeHelper::GetShowList(curLevel);
    heads->RefreshGroup(static_cast<int>(levelList.size()));
}

void UIBossChallengeComponent::RefreshPartGroup() {
    parts->RefreshGroup(static_cast<int>(levelConfig->part_list.size()));
}

void UIBossChallengeComponent::RefreshRewardGroup() {
    rewardList = MonsterHelper::GetBossRewardList(curLevel, *levelConfig);
    // The row holds five rewards at most. With 7 rewards it shows the first 5 and the button that
    // opens the full list; with exactly 5 the button is hidden.
    rewardBtn->SetActive(rewardList.size() > shownRewards);
    rewards->RefreshGroup(static_cast<int>(std::min(rewardList.size(), shownRewards)));
}

void UIBossChallengeComponent::RefreshLevel() {
    nameText->SetText(MonsterHelper::GetBossName(bossId));
    fightText->SetText(std::to_string(levelConfig->c_power));
    eleImage->SetSprite(RoleHelper::RoleRaceIcon(mUI(), MonsterHelper::GetMonsterResTemplate(bossId).ele));
}

void UIBossChallengeComponent::RefreshBtns() {
    SetEnabled(*battleBtn, isUnLock);
    rightText->SetText(LanguageHelper::Get(isIdle ? LanguageKey::REWARD : LanguageKey::IDLEING));
    rightBtn->Get<Image>()->SetSprite(
        mUI().AtlasComponent().GetCommonSprite(isIdle ? "new_green_small_button" : "brown_small_button"));
    // The dot appears only on the idle level, and only once its reward is full.
    RedDotComponent::On(mUI()).SetRedDotActive(*rightBtn, isIdle && BossChallengeHelper::IsIdleRewardFull());
    SetEnabled(*rightBtn, isPass);
}

void UIBossChallengeComponent::SetEnabled(SceneObject& button, bool isEnabled) {
    button.Get<Button>()->SetInteractable(isEnabled);
    gray->SetAllGray(button, !isEnabled);
}

// A locked level shows the unlock condition in place of the model. For an open level the old lock
// text may stay, as its group is hidden.
void UIBossChallengeComponent::RefreshModel() {
    lockGroup->SetActive(!isUnLock);
    if (isUnLock) return models->ShowBossWithFixCamera(bossId);
    models->HideModel();
    lockText->SetText(LevelHelper::GetUnlockLevelMessage(curLevel, Bosses));
}

// Attempts are checked before the team window opens, so the player doesn't pick a team in vain.
// The level is copied into the callback, which therefore needs neither this window nor its later
// choice.
void UIBossChallengeComponent::Fight() const {
    if (!LevelManagerComponent::Instance().IsEnoughToEnterLevel(Bosses))
        return ShowSystemTips(LanguageKey::NOT_ENOUGH_TIMES);
    TeamHelper::OpenRoleTeamUI(Bosses, [level = curLevel] {
        LevelManagerComponent::Instance().SendBattleRequest(level, Bosses).Forget();
    });
}

// All levels

void UIBossLevelChooseComponent::Awake() {
    Say({{"titleText", LanguageKey::BOSS}});
    OnClick("closeBtn", [this] { Close(); });
    list->OnCellRender = [this](UIBossHeadIconComponent& head, int level) {
        BossLevelSigns{*idleGroup, *select}.Mark(head, level, curLevel);
        if (!BossLevelSigns::IsOpen(level)) return head.ShowUnKnown();
        head.Show(BossOf(level), 0);
    };
    list->cellSound = Silent;
    list->OnCellClick = [this](UIBossHeadIconComponent&, SceneObject&, int level) {
        // The callback runs before Close, while this window still holds it. An empty std::function
        // would throw when called, hence the test.
        if (callback) callback(level);
        Close();
    };
}

void UIBossLevelChooseComponent::OnShow(const WindowData& data) {
    // The order of the data, callback and then level, is the one used by bossBtn. Both are stored
    // before the list is filled, because the cells compare their level with curLevel.
    callback = data.Get<std::function<void(int)>>(0);
    curLevel = data.Get<int>(1);
    list->ObjectsToFill(BossChallengeComponent::Instance().GetBossChallengeLevelList());
}

// The rewards of a level

void UIBossRewardDisplayComponent::Awake() {
    Say({{"titleText", LanguageKey::IDLEING_REWARD}});
    OnClick("closeBtn", [this] { Close(); });
    list->OnCellRender = ShowReward;
}

void UIBossRewardDisplayComponent::OnShow(const WindowData& data) {
    list->ObjectsToFill(data.Get<std::vector<PartItemInfo>>(0));
}

void UIBossInfoStoryComponent::Awake() {
    OnClick(
        "closeBtn", [this] { Close(); }, Press::Plain);
}

// Does nothing if the UI or the window doesn't exist; the window reads the idle level itself when
// it is shown.
void BossLevelEvent::Run() {
    const auto* const windows = UIComponent::InstanceOrNone();
    auto* const screen = windows ? windows->Get<UIBossChallengeComponent>("UIBossChallenge") : nullptr;
    if (screen) screen->Refresh();
}

}  // namespace Hotfix
