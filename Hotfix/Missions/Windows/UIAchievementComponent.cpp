/*
 * Shows the achievement chains of the selected tab and a bar that leads to the next tier of
 * points. The data lives in AchievementComponent: OnDataRequest loads it, the Refresh methods read
 * it anew, and a click sends a claim without waiting for the result. The display then changes
 * through the events from AddListener. The window itself keeps little more than the tab index and
 * the running bar animation.
 */
#include "Hotfix/Missions/Windows/UIAchievementComponent.h"

#include "Engine/Animation/Tween.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Missions/AchievementComponent.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Widgets/RedDotComponent.h"

namespace Hotfix {
namespace {

struct Tab {
    int type, title;
};
// The position in this array is the tab index that the callbacks, the list and the dots use.
constexpr std::array tabsOfTypes{
    Tab{AchievementComponent::PVE_TYPE, LanguageKey::ACHIEVEMENT_PVE_TITLE},
    Tab{AchievementComponent::PVP_TYPE, LanguageKey::ACHIEVEMENT_PVP_TITLE},
    Tab{AchievementComponent::OTHER_TYPE, LanguageKey::ACHIEVEMENT_OTHER_TITLE},
};

}  // namespace

void UIAchievementComponent::Awake() {
    Say({{"title_text", LanguageKey::ACHIEVEMENT_1},
         {"rewardText", LanguageKey::ACHIEVEMENT_2},
         {"collectText", LanguageKey::RECEIVE}});
    gray = &mUI().AddComponent<UIGrayComponent>();
    OnClick("rewardBtn", [] { UIComponent::Instance().Show("UIAchievementReward"); });
    OnClick(*collectBtn, [this] { Collect(); });
    // The chain is calculated again whenever a cell is drawn, so RefreshCells is enough to show
    // new counters.
    list->OnCellRender = [](UIMissionChainItemComponent& cell, int achieve) {
        cell.Show(AchievementComponent::Instance().GetChain(achieve));
    };
    list->OnCellClick = [](UIMissionChainItemComponent&, SceneObject&, int achieve) {
        auto& achievements = AchievementComponent::Instance();
        const MissionChain chain = achievements.GetChain(achieve);
        // Unfinished and claimed chains can be clicked too, but there is nothing to request for
        // them.
        if (chain.State != AchievementDefine::UNCOLLECT_STATE) return;
        achievements.SendMissionRewardRequest(chain.Mission).Forget();
    };
    tabs->OnTabInitCallback = [](int index, UITabItemComponent& cell) {
        cell.ShowTab(LanguageHelper::Get(tabsOfTypes[static_cast<std::size_t>(index)].title));
    };
    tabs->Init(static_cast<int>(tabsOfTypes.size()), [this](bool isSelect, int index, UITabItemComponent&) {
        // The tab that loses the selection is reported as well; its index must not replace the new
        // one.
        if (!isSelect) return;
        tab = index;
        RefreshMissions();
    });
}

Engine::Task<> UIAchievementComponent::OnDataRequest() { return AchievementComponent::Instance().Load(); }

void UIAchievementComponent::OnAsyncLoad(int step) {
    if (step == 1) Refresh();
}

void UIAchievementComponent::AddListener() {
    Listen(EventIdType::ACHIEVEMENT_UPDATE_MISSION_REWARD, [this] { Refresh(); });
    Listen(EventIdType::ACHIEVEMENT_UPDATE_REWARD, [this] { RefreshPoints(); });
    Listen(EventIdType::CURRENCY_DATA_CHANGE, [this](int tid, std::int64_t) {
        // The event comes for other currencies too, which don't move the bar.
        if (tid == CurrencyDefine::AchievePoint) RefreshPoints();
    });
    // Don't sort the list again: the cells would move away from under the finger.
    Listen(EventIdType::TASK_UPDATE_DATA, [this](int taskType) {
        if (taskType != TaskDefine::TASKTYPE_ACHIEVEMENT) return;
        list->RefreshCells();
        RefreshDots();
    });
    Refresh();
}

void UIAchievementComponent::Refresh() {
    RefreshPoints();
    RefreshMissions();
}

void UIAchievementComponent::RefreshPoints() {
    const auto& achievements = AchievementComponent::Instance();
    const int next = achievements.NextRewardId();
    const auto* const tier = ConfigComponent::Get<achievement_reward_proto>(next);
    item->mUI().SetActive(tier != nullptr);
    // Without a row for the next tier there is no target to measure the bar against.
    if (!tier) return;
    const int before = achievements.LastPoints();
    const std::int64_t points = Arithmetic::Subtract<std::int64_t>(achievements.TotalPoints(), before);
    // The bar covers only the stretch since LastPoints(). If that is 100, the tier needs 250 and
    // the player has 160, the text is 60/150 and the share 0.4.
    const float share = MissionHelper::GetProgress(points, tier->points - before);
    sliderText->SetText(Engine::Format("{0}/{1}", points, tier->points - before));
    // Animate only increases: for the next tier, the bar starts again.
    barClimb.Kill();
    // The old animation has to be stopped before this, or it would go on writing its own values
    // over the new one.
    if (share > pointSlider->Value()) {
        barClimb = Engine::TweenSlider(*pointSlider, share, 0.5f);
    } else {
        pointSlider->SetValue(share);
    }
    if (!tier->reward.empty()) item->Show(At(tier->reward.front(), 0), At(tier->reward.front(), 1));
    // The button only looks disabled: a click still reaches Collect, which then tells the player
    // what he lacks.
    gray->SetAllGray(*collectBtn, achievements.GetState(next) != AchievementDefine::UNCOLLECT_STATE);
}

void UIAchievementComponent::RefreshMissions() {
    list->RefreshLoopList(
        AchievementComponent::Instance().GetAchieveList(tabsOfTypes[static_cast<std::size_t>(tab)].type));
    RefreshDots();
}

// Covers all tabs, not just the open one, because a counter can finish a mission of another type.
void UIAchievementComponent::RefreshDots() {
    for (int index = 0; index < static_cast<int>(tabsOfTypes.size()); ++index) {
        const int type = tabsOfTypes[static_cast<std::size_t>(index)].type;
        RedDotComponent::On(mUI()).SetRedDotActive(*tabs->GetTabItem(index)->mUI().RootObject,
                                                   AchievementComponent::Instance().IsHaveReward(type));
    }
}

void UIAchievementComponent::Collect() {
    auto& achievements = AchievementComponent::Instance();
    const int next = achievements.NextRewardId();
    // The state is read again at the click, as it may have changed since the button was drawn.
    if (next != 0 && achievements.GetState(next) == AchievementDefine::UNCOLLECT_STATE) {
        achievements.SendPointRewardRequest(next).Forget();
    } else {
        ShowSystemTips(LanguageKey::ITEM_NOT_ENOUGH, ItemHelper::GetItemName(CurrencyDefine::AchievePoint));
    }
}

}  // namespace Hotfix
