/*
 * Runs the adventure screen from three sources: the level progress, the idle rewards and the boss
 * challenge. InitData reads the progress into fields that the Refresh methods turn into buttons,
 * texts and effects, so it has to run before them. While the team idles, one loop updates the
 * reward state every second, until hiding or disposing the screen cancels it. Collecting sends a
 * request whose callbacks shake the box and let the rewards fly to the bars. Two events refresh
 * the screen from outside if it is open.
 */
#include "Hotfix/Lobby/UILevelChooseComponent.h"

#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Battle/MonsterHelper.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Guide/GuideComponent.h"
#include "Hotfix/Lobby/UILobbyTopComponent.h"
#include "Hotfix/Lobby/UIQuickBarComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEffectComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Widgets/RedDotComponent.h"
#include "Hotfix/Widgets/UIGrayComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Hotfix {
namespace {

using Effect = UIEffectNameDefine;
constexpr int MainLevel = LevelDefine::LEVEL_TYPE_MAIN;

UILevelChooseComponent* OpenScreen() {
    const auto* const windows = UIComponent::InstanceOrNone();
    return windows ? windows->Get<UILevelChooseComponent>("UILevelChoose") : nullptr;
}

}  // namespace

void UILevelChooseComponent::Awake() {
    OnClick("btnEnter", [this] { Enter(); });
    OnClick("collectBtn", [this] { Collect(); });
    OnClick("boxBtn", [this] { Collect(); });
    OnClick("bossBtn", [] { UIComponent::Instance().Show("UIBossChallenge"); });
    OnClick("mapBtn", [] { UIComponent::Instance().Show("UIWorldMap"); });
    enterText->SetText(LanguageHelper::Get(LanguageKey::ENTER));
    // SetEffect and RefreshUnLockEnterBtn use these two without a null check, so they must exist
    // before the first OnShow.
    effects = &mUI().AddComponent<UIEffectComponent>();
    gray = &mUI().AddComponent<UIGrayComponent>();
    items->mUI().SetActive(false);
}

// The boss button and the map effect are not refreshed here but in OnAsyncLoad. OnHide2Show
// refreshes them itself.
void UILevelChooseComponent::OnShow(const WindowData&) {
    if (auto* const scene = VorrimComponent::InstanceOrNone()) scene->Resume();
    InitData();
    RefreshEnterBtn();
    BGMComponent::Instance().PlayMainMusic();
}

void UILevelChooseComponent::OnHide2Show() {
    if (auto* const scene = VorrimComponent::InstanceOrNone()) scene->Resume();
    InitData();
    RefreshBossHead();
    RefreshVorrimPassEffect();
    RefreshEnterBtn();
    BGMComponent::Instance().PlayMainMusic();
}

void UILevelChooseComponent::OnHide() {
    if (auto* const scene = VorrimComponent::InstanceOrNone()) scene->Pasuse();
    flyTips->ClearAllFly();
    PauseBoxTween();
    itemTween.KillCompleted();
    shrinkTween.Kill();
    // Resetting the source lets InitData start a new loop when the screen returns. Cancelling
    // alone would leave `refreshing` set, and the reward state would no longer be updated.
    if (refreshing) refreshing->Cancel();
    refreshing.reset();
}

void UILevelChooseComponent::Dispose() {
    if (IsDisposed()) return;
    // The loop uses this component, so it is stopped before the base class is disposed.
    if (refreshing) refreshing->Cancel();
    AUIBaseComponent::Dispose();
}

void UILevelChooseComponent::AddListener() {
    Listen(EventIdType::PLAYER_ATTR_CHANGE, [this](int key, std::int64_t) {
        if (key != AttrKeyDefine::PLAYER_LEVEL) return;
        // It may have unlocked the next chapter, and bosses.
        InitData();
        RefreshBossHead();
        RefreshVorrimPassEffect();
        RefreshEnterBtn();
    });
}

Engine::Task<> UILevelChooseComponent::OnDataRequest() {
    auto& bosses = BossChallengeComponent::Instance();
    // The data is requested only while it is missing and the system is open. RefreshBossHead reads
    // from the same component afterwards.
    if (BossChallengeHelper::IsSystemOpen() && !bosses.Inited()) co_await bosses.SendGetLevelDataRequest();
}

void UILevelChooseComponent::OnAsyncLoad(int step) {
    if (step == 1) RefreshBossHead();
    if (step != 2) return;
    RefreshVorrimPassEffect();
    GuideComponent::CheckBranchGuide(GuideComponent::CheckPointLevel);
}

// There are three cases. Without idling, the button is disabled and the reward state cleared. With
// idling and no loop, one is started. With a loop already there, it is left alone, so repeated
// calls don't start a second one.
void UILevelChooseComponent::InitData() {
    const auto& levels = MainLevelComponent::Instance();
    if (!levels.IsIdling()) {
        collectBtn->Get<Button>()->SetInteractable(false);
        SetRewardState(LevelDefine::IDLE_REWARD_NO_STATE);
    } else if (!refreshing) {
        collectBtn->Get<Button>()->SetInteractable(true);
        refreshing.emplace();
        KeepRefreshing(refreshing->Token()).Forget();
    }
    curLevelId = levels.CurLevel();
    battleType = LevelHelper::GetLevelBattleType(curLevelId, MainLevel);
    isHasNewMapUnlock = levels.IsCurMapPass();
    isFinalLevel = levels.IsPassLevel(ConstHelper::GetConst(ConstProtoDefine::LEVEL_MAIN_END_LEVEL));
    RefreshUnLock();
}

void UILevelChooseComponent::RefreshUnLock() {
    isUnLock = LevelHelper::IsLevelUnlock(curLevelId, MainLevel);
    unLockLevel = isUnLock ? 0 : LevelHelper::GetCanEnterLevel(curLevelId, MainLevel);
}

// Idle rewards

Engine::Task<> UILevelChooseComponent::KeepRefreshing(Engine::CancellationToken token) {
    while (true) {
        RefreshRewardState();
        // Cancelling the token ends this wait and with it the loop, which has no other exit.
        co_await TimeHelper::Timer().WaitAsync(1000, token);
    }
}

// GetIdleRewardState also fills `seconds`. Collecting is allowed only once that exceeds
// IdleRewardAddSecond(), whatever the state is.
void UILevelChooseComponent::RefreshRewardState() {
    std::int64_t seconds = 0;
    SetRewardState(IdleHelper::GetIdleRewardState(seconds));
    isCanClickCollect = seconds > IdleManagerComponent::IdleRewardAddSecond();
}

void UILevelChooseComponent::SetRewardState(int state) {
    // The loop calls this every second. Without the early return, SetEffect would restart both
    // effects each time.
    if (std::exchange(rewardState, state) == state) return;
    const bool hasGold = state > LevelDefine::IDLE_REWARD_NO_STATE;
    if (hasGold) {
        goldSp->SetSprite(mUI().AtlasComponent().GetLevelChooseSprite("gold_0" + std::to_string(state)));
    }
    goldSp->SetEnabled(hasGold);
    // Only the full state shows this button. The box button calls Collect as well and doesn't
    // depend on this line.
    collectBtn->SetActive(state == LevelDefine::IDLE_REWARD_MAX_STATE);
    SetEffect(Effect::UI_EFFECT_IDLE_STAR, *starNode, hasGold);
    SetEffect(Effect::UI_EFFECT_IDLE_LIGHT, *lightNode, hasGold);
}

void UILevelChooseComponent::Collect() {
    if (!isCanClickCollect) return ShowSystemTips(LanguageKey::REWARD_CLICK_WAIT);
    // The callbacks may run after the screen is gone, so they hold a Ref and check it instead of
    // capturing a bare `this`.
    const Ref<UILevelChooseComponent> self = this;
    const auto whenClosed = [self](int state, const std::vector<reward_info>& rewards) {
        if (self) self->ShowRewards(state, rewards);
    };
    const auto whenOpened = [self] {
        if (self) self->DoBoxTween();
    };
    IdleHelper::SendGetRewardRequest(whenClosed, rewardState, whenOpened).Forget();
}

// Ends a shake that is still running, then shows the box and its effect for the two seconds of the
// new one. The completion callback hides both.
void UILevelChooseComponent::DoBoxTween() {
    PauseBoxTween();
    SetEffect(Effect::UI_EFFECT_IDLE_GOLD_COLLECT, *collectNode, true);
    boxObj->SetActive(true);
    boxTween = Engine::ShakeScale(*boxObj, {.seconds = 2, .strength = 0.5f, .vibrato = 5, .randomness = 2});
    boxTween.OnComplete([this] {
        SetEffect(Effect::UI_EFFECT_IDLE_GOLD_COLLECT, *collectNode, false);
        boxObj->SetActive(false);
    });
}

void UILevelChooseComponent::PauseBoxTween() { boxTween.KillCompleted(); }

// Sends the items to the bag on the quick bar, and gold, exp and roleExp to the top bar. If one of
// the bars is not there, its part is skipped. States below the large one use the little burst.
void UILevelChooseComponent::ShowRewards(int state, const std::vector<reward_info>& rewards) {
    DoItemFlyTween(rewards);
    flyTips->ClearAllFly();
    if (auto* const top = UIComponent::Instance().Get<UILobbyTopComponent>("UILobbyTop")) {
        const FlyBoom size = state < LevelDefine::IDLE_REWARD_LARGE_STATE ? FlyBoom::Little : FlyBoom::Large;
        flyTips->ShowFlyEffect(*gold, top->GoldIcon(), *goldNode, size);
        flyTips->ShowFlyEffect(*exp, top->HeadRoot(), *expNode, size);
        flyTips->ShowFlyEffect(*roleExp, top->HeadRoot(), *roleExpNode, size);
    }
    PauseBoxTween();
}

void UILevelChooseComponent::DoItemFlyTween(const std::vector<reward_info>& rewards) {
    auto* const bar = UIComponent::Instance().Get<UIQuickBarComponent>("UIQuickBar");
    if (!bar) return;
    itemTween.KillCompleted();
    SceneObject& node = *items->mUI().RootObject;
    // The last flight left the node small and at the bag, so it has to be put back to its origin
    // at full size.
    node.transform.SetLocalPosition({});
    node.transform.SetLocalScale({1, 1, 1});
    node.SetActive(true);
    items->OnCellRender = [&](UIPropItemComponent& cell, int index) {
        cell.Show(rewards[static_cast<std::size_t>(index)]);
    };
    items->RefreshGroup(static_cast<int>(rewards.size()));
    // The lambda refers to this method's variables, so it must not stay set after the method
    // returns.
    items->OnCellRender = nullptr;

    // The quick bar can be destroyed during the flight. The handle is then empty, and the bag's
    // short pulse is left out.
    const Engine::Handle<SceneObject> bag = &bar->BagObj();
    shrinkTween = Engine::TweenScale(node, {0.2f, 0.2f, 1}, 1);
    itemTween = Engine::TweenPosition(node, bag->transform.Position(), 1).SetEase(Engine::Ease::InSine);
    itemTween.OnComplete([this, bag] {
        items->mUI().SetActive(false);
        if (!bag) return;
        Engine::TweenScale(*bag, {0.9f, 0.9f, 1}, 0.1f).OnComplete([bag] {
            bag->transform.SetLocalScale({1, 1, 1});
        });
    });
}

// The next battle

void UILevelChooseComponent::Enter() {
    // The order matters: the end of the content comes first, then a finished map, then a level
    // that is already passed, then one that is still locked. Only if none of these applies does
    // the team screen open.
    if (isFinalLevel) return ShowSystemTips(LanguageKey::COMING_SOON);
    if (isHasNewMapUnlock) {
        UIComponent::Instance().Show("UIWorldMap");
    } else if (const auto& levels = MainLevelComponent::Instance(); levels.IsPassLevel(curLevelId)) {
        // The chapter is complete, but the player's level is too low for the next one.
        ShowSystemTips(LevelHelper::GetUnlockLevelMessage(levels.NextLevel(), MainLevel));
    } else if (!isUnLock) {
        ShowSystemTips(LevelHelper::GetUnlockLevelMessage(curLevelId, MainLevel));
    } else {
        // The level id is copied, since `curLevelId` can change while the team screen is open.
        TeamHelper::OpenRoleTeamUI(MainLevel, [level = curLevelId] {
            LevelManagerComponent::Instance().SendBattleRequest(level, MainLevel).Forget();
        });
    }
}

// A finished map counts as plain whatever the battle type is. Otherwise a single battle gets the
// red button, its own effect and the boss's head. Any other battle type leaves the look as it was.
void UILevelChooseComponent::RefreshEnterBtn() {
    const bool isPlain = isHasNewMapUnlock || battleType == LevelDefine::BATTLE_TYPE_MULTI;
    if (isPlain || battleType == LevelDefine::BATTLE_TYPE_SINGLE) {
        const std::string_view sprite = isPlain ? "blue_big_button" : "new_red_big_button";
        btnEnter->Get<Image>()->SetSprite(mUI().AtlasComponent().GetCommonSprite(sprite));
        SetEffect(Effect::UI_EFFECT_IDLE_BUTTON_NORMAL, *btnEffectNode, isPlain);
        SetEffect(Effect::UI_EFFECT_IDLE_BUTTON_BOSS, *btnEffectNode, !isPlain);
        thrakel->SetActive(!isPlain);
        if (auto* const head = thrakel->Get<Image>(); head && !isPlain) {
            const int boss = LevelHelper::GetLevelFinalBossId(curLevelId, MainLevel);
            head->SetSprite(MonsterHelper::GetBossHeadSpriteById(boss, mUI()));
        }
    }
    RefreshUnLockEnterBtn();
}

void UILevelChooseComponent::RefreshUnLockEnterBtn() {
    const bool isShut = isFinalLevel || !isUnLock;
    gray->SetAllGray(*btnEnter, isShut);
    // Hides the parent of both button effects, so a grey button has no glow, while the effects
    // keep their own on or off state.
    btnEffectNode->SetActive(!isShut);
    ShowEnterText();
}

// The first match wins: a locked boss level, for example, shows the required player level and not
// the boss text.
void UILevelChooseComponent::ShowEnterText() {
    std::string text = LanguageHelper::Get(LanguageKey::ENTER);
    if (isHasNewMapUnlock || isFinalLevel) {
        text = LanguageHelper::Get(LanguageKey::BASELEVEL_NEXT_ARENA);
    } else if (!isUnLock) {
        text = LanguageHelper::Get(LanguageKey::PLAYER_LEVEL_UNLOCK, unLockLevel);
    } else if (battleType == LevelDefine::BATTLE_TYPE_SINGLE) {
        text = LanguageHelper::Get(LanguageKey::BOSS);
    }
    enterText->SetText(text);
}

void UILevelChooseComponent::RefreshVorrimPassEffect() {
    SetEffect(Effect::UI_EFFECT_MAP_BUTTON, *mapBtn, isHasNewMapUnlock && !isFinalLevel);
}

void UILevelChooseComponent::RefreshBossHead() {
    const bool isOpen = BossChallengeHelper::IsSystemOpen();
    bossNode->SetActive(isOpen);
    if (!isOpen) return;
    if (BossChallengeComponent::Instance().IdleLevel() != 0) {
        RedDotComponent::On(mUI()).SetRedDotActive(*bossBtn, BossChallengeHelper::IsIdleRewardFull());
    }
    SetEffect(Effect::UI_EFFECT_IDLE_NEWBOSSUNLOCK, *bossBtn, BossChallengeHelper::IsHaveNewLevelUnLock());
}

void UILevelChooseComponent::SetEffect(std::string_view name, SceneObject& parent, bool isOn) {
    // The map keeps only a view of the name, so callers must pass text that outlives this
    // component. `parent` matters only when the effect is created, or created again after its
    // handle became empty.
    auto& effect = shownEffects[name];
    if (!effect && isOn) effect = effects->ShowEffect(name, parent);
    if (!effect) return;
    effect->SetActive(false);  // restarts the effect
    effect->SetActive(isOn);
}

void IdleEvent::Run() {
    if (UILevelChooseComponent* const screen = OpenScreen()) screen->RefreshAward();
}

void ChangeBossIdleLevelEvent::Run() {
    if (UILevelChooseComponent* const screen = OpenScreen()) screen->RefreshBossHead();
}

}  // namespace Hotfix
