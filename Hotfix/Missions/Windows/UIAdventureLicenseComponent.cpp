/*
 * Shows the season pass with one tab for its levels and one for its missions, a bar for the score
 * and the time left. AdventureLicenseComponent holds the data, which the methods here read again
 * on each refresh. New season data goes through RefreshUI, while smaller events redraw only the
 * parts they affect. The window remembers the tab, the season's end and the last level, from which
 * it decides whether to rebuild a list or play a level-up. Claims are sent without waiting; the
 * events that follow update the display.
 */
#include "Hotfix/Missions/Windows/UIAdventureLicenseComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Missions/AdventureLicenseComponent.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

// These are the tab indexes, so they must stay within the two tabs that Init creates.
constexpr int levelTab = 0, missionTab = 1;
constexpr int seasonShop = 9;

std::string LevelName(int level) {
    return Engine::Format("{0}{1}", LanguageHelper::Get(LanguageKey::LEVEL), level);
}

}  // namespace

void UIAdventureLicenseRewardItemComponent::Awake() { gray = &mUI().AddComponent<UIGrayComponent>(); }

void UIAdventureLicenseRewardItemComponent::Show(int level) {
    const int state = AdventureLicenseComponent::Instance().GetState(level);
    const bool canCollect = state == AchievementDefine::UNCOLLECT_STATE;
    const bool isDone = state == AchievementDefine::COLLECT_STATE;
    levelText->SetText(LevelName(level));
    rewards->Show(
        LootHelper::GetLootRewardInfos(ConfigComponent::GetOrEmpty<ap_point_reward_proto>(level).reward));
    doneState->SetActive(isDone);
    block->SetActive(isDone);
    // The button works only for a claimable level. A claimed one also gets doneState and block,
    // which tells it from one not yet reached.
    collectBtn->SetInteractable(canCollect);
    collectTxt->SetText(LanguageHelper::Get(canCollect ? LanguageKey::RECEIVE
                                            : isDone   ? LanguageKey::COMPLETED
                                                       : LanguageKey::INCOMPLETE));
    gray->SetAllGray(collectBtn->Owner(), !canCollect);
}

void UIAdventureLicenseComponent::Awake() {
    OnClick("tipBtn", [] {
        UIComponent::Instance().Show("UICommonExplain", LanguageHelper::Get(LanguageKey::AP_TIPS_DES),
                                     LanguageHelper::Get(LanguageKey::AP_TIPS_TITLE));
    });
    rewardLoopList->OnCellRender = [](UIAdventureLicenseRewardItemComponent& cell, int level) {
        cell.Show(level);
    };
    rewardLoopList->OnCellClick = [](UIAdventureLicenseRewardItemComponent&, SceneObject&, int level) {
        auto& season = AdventureLicenseComponent::Instance();
        if (season.GetState(level) != AchievementDefine::UNCOLLECT_STATE) return;
        season.SendTakeApScoreRewardRequest(level).Forget();
    };
    missionLoopList->OnCellRender = [](UIMissionChainItemComponent& cell, int achieve) {
        cell.Show(AdventureLicenseComponent::Instance().GetChain(achieve),
                  UIMissionChainItemComponent::BarBegins::AtPreviousTarget);
    };
    missionLoopList->OnCellClick = [](UIMissionChainItemComponent&, SceneObject&, int achieve) {
        auto& season = AdventureLicenseComponent::Instance();
        const MissionChain chain = season.GetChain(achieve);
        if (chain.State != AchievementDefine::UNCOLLECT_STATE) return;
        // The request names the mission now shown, not the chain, because a chain moves on to its
        // next mission after a claim.
        season.SendTakeApMissionRewardRequest(chain.Mission).Forget();
    };
    tabs->OnTabInitCallback = [](int index, UITabItemComponent& cell) {
        cell.ShowTab(LanguageHelper::Get(index == levelTab ? LanguageKey::AP_BUTTON_LEVEL
                                                           : LanguageKey::AP_BUTTON_ACHIEVE));
    };
    tabs->Init(2, [this](bool isSelect, int index, UITabItemComponent&) {
        if (!isSelect) return;
        tab = index;
        RefreshTab();
    });
}

Engine::Task<> UIAdventureLicenseComponent::OnDataRequest() {
    // The loader takes the lock as a parameter, so KeepFresh decides how a load treats the screen.
    return KeepFresh([] { return AdventureLicenseComponent::Instance().IsPastDue(); },
                     [](Lock lock) { return AdventureLicenseComponent::Instance().Load(lock); });
}

void UIAdventureLicenseComponent::AddListener() {
    Listen(EventIdType::AP_DATA_UPDATE, [this] { RefreshUI(); });
    Listen(EventIdType::Ap_Score_Change, [this] {
        // A new score can make levels claimable. Redrawing the cells shows that and leaves the
        // list where the player has scrolled it.
        rewardLoopList->RefreshCells();
        RefreshDots();
        RefreshSlider(true);
    });
    Listen(EventIdType::Ap_Score_Reward_Collect, [this] {
        rewardLoopList->RefreshCells();
        RefreshDots();
    });
    Listen(EventIdType::Ap_Mission_Update, [this] {
        // A claim brings up the next mission of the chain and can change the order, so here the
        // list is built anew.
        missionLoopList->RefreshLoopList(AdventureLicenseComponent::Instance().GetAchieveList());
        RefreshDots();
    });
    // Don't sort the list again: the cells would move away from under the finger.
    Listen(EventIdType::TASK_UPDATE_DATA, [this](int taskType) {
        if (taskType != TaskDefine::TASKTYPE_AP) return;
        missionLoopList->RefreshCells();
        RefreshDots();
    });
    RefreshUI();
}

void UIAdventureLicenseComponent::RefreshUI() {
    const auto& season = AdventureLicenseComponent::Instance();
    CountDown({.EndTime = season.EndTime(),
               .OnTick = [this](int left) { timeText->SetText(TimeHelper::FormatSeconds(left)); }});
    // Not animated, but it records the current level, so that the first score change afterwards
    // isn't mistaken for a new level.
    RefreshSlider(false);
    // Don't scroll away from where the player is, unless a new season has begun.
    if (std::exchange(shownEnd, season.EndTime()) != season.EndTime() || tab != levelTab) {
        // The mission tab comes here each time, because new data can change its order. The
        // season's end is stored even then, since the comparison with it is evaluated first.
        RefreshTab();
    } else {
        rewardLoopList->RefreshCells();
    }
    RefreshDots();
}

void UIAdventureLicenseComponent::RefreshTab() {
    const auto& season = AdventureLicenseComponent::Instance();
    rewardLoopList->mUI().SetActive(tab == levelTab);
    missionLoopList->mUI().SetActive(tab == missionTab);
    if (tab == missionTab) return missionLoopList->RefreshLoopList(season.GetAchieveList());
    const auto levels = season.GetApLevelList();
    // The list wants a position, not a level: with levels 5, 6, 7 and target 6 it begins at index
    // 1. A target that isn't in the list leads to index 0.
    const auto target = std::ranges::find(levels, season.GetTargetLevel());
    rewardLoopList->ObjectsToFill(levels,
                                  target == levels.end() ? 0 : static_cast<int>(target - levels.begin()));
}

// Sets the dots of both tabs, whichever is open, so that the player notices rewards on the other
// one.
void UIAdventureLicenseComponent::RefreshDots() {
    const auto& season = AdventureLicenseComponent::Instance();
    auto& dots = RedDotComponent::On(mUI());
    dots.SetRedDotActive(*tabs->GetTabItem(levelTab)->mUI().RootObject, season.IsHaveLevelReward());
    dots.SetRedDotActive(*tabs->GetTabItem(missionTab)->mUI().RootObject, season.IsHaveMissionReward());
}

void UIAdventureLicenseComponent::RefreshSlider(bool animated) {
    const auto& season = AdventureLicenseComponent::Instance();
    // Takes the value from the slider itself, so an animation continues from where the bar stands.
    const auto tween = [this](float end) {
        return Engine::TweenValue(
            pointSlider->Owner(), [this] { return pointSlider->Value(); },
            [this](float value) { pointSlider->SetValue(value); }, end, 0.5f);
    };
    // After a new level, fill the bar, then start again at 0.
    if (std::exchange(lastScoreLevel, season.ApLevel()) != season.ApLevel() && animated) {
        // From 0.8 at level 3 to 20 of 100 points at level 4, the bar climbs to 1, drops to 0 and
        // climbs to 0.2. The second call finds the level already recorded and so takes the path
        // below, unless another level was gained meanwhile. Several levels gained at once fill the
        // bar only once.
        tween(1).OnComplete([this] {
            pointSlider->SetValue(0);
            RefreshSlider(true);
        });
        return;
    }
    const int points = MissionHelper::GetApPoints(season.ApLevel());
    // The texts are written only on this path, so during a level-up the old level and score stay
    // visible until the bar is full.
    levelTxt->SetText(LevelName(season.ApLevel()));
    sliderText->SetText(Engine::Format("{0}/{1}", season.ApScore(), points));
    const float share = MissionHelper::GetProgress(season.ApScore(), points);
    if (animated) {
        tween(share);
    } else {
        pointSlider->SetValue(share);
    }
}

void UIApBottomBtnGroupComponent::Awake() {
    const auto* const shop = ConfigComponent::Get<shop_proto>(seasonShop);
    // A missing shop row falls back to the general word for a shop.
    Require<Text>("Text").SetText(shop ? LanguageHelper::Get(shop->c_shop_name)
                                       : LanguageHelper::Get(LanguageKey::SHOP));
    // Uses the same id as the name above, so the button leads to the shop that it names.
    OnClick("shopBtn", [] { UIJumpHelper::Jump({JumpIdDefine::SHOP_VIEW, seasonShop}); });
}

}  // namespace Hotfix
