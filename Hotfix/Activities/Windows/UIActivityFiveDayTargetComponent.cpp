/*
 * Shows an activity's missions by day and claims their rewards. Show resets the state when the
 * activity changes and hands Load to KeepFresh; Load fetches the task counters and the claimed
 * missions. RefreshMissions then rebuilds the list for the current tab. Cells look up the claimed
 * set while they are drawn, so a change of that set is followed by a rebuild.
 */
#include "Hotfix/Activities/Windows/UIActivityFiveDayTargetComponent.h"

#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {
namespace {

bool IsReached(int mission) {
    return TaskDataComponent::Instance().GetCountByMissionId(mission) >=
           MissionHelper::GetNeedValueByMissionId(mission);
}

}  // namespace

void UIActivityFiveDayTargetItemComponent::Awake() { Say({{"getBtnText", LanguageKey::RECEIVE}}); }

void UIActivityFiveDayTargetItemComponent::Show(int mission, bool isClaimed) {
    const auto& proto = MissionHelper::GetMissionProto(mission);
    const int need = MissionHelper::GetNeedValueByMissionId(mission);
    // A claimed mission is shown as complete whatever its counter says, and a counter is capped at
    // the goal: 12 of 10 appears as 10/10.
    const int count =
        isClaimed ? need : std::min(need, TaskDataComponent::Instance().GetCountByMissionId(mission));
    tipTxt->SetText(LanguageHelper::Get(proto.c_desc, need));
    progressBar->SetValue(MissionHelper::GetProgress(count, need));
    progressTxt->SetText(Engine::Format("{0}/{1}", count, need));
    gifts->Show(LootHelper::GetLootRewardInfos(proto.reward));
    getBtn->SetActive(!isClaimed && count >= need);
    doneState->SetActive(isClaimed);
}

void UIActivityFiveDayTargetComponent::Awake() {
    list->OnCellRender = [this](UIActivityFiveDayTargetItemComponent& cell, int mission) {
        cell.Show(mission, claimed.contains(mission));
    };
    list->OnCellClick = [this](UIActivityFiveDayTargetItemComponent&, SceneObject&, int mission) {
        // The same condition that makes the cell's button visible, tested again with the counters
        // at the time of the click.
        if (!claimed.contains(mission) && IsReached(mission)) Claim(mission).Forget();
    };
    tabs->OnTabInitCallback = [this](int index, UITabItemComponent& tab) {
        const n_day_task& day = Day(index);
        tab.ShowTab(LanguageHelper::Get(day.name));
        tab.SetStyleIcon(day.pic.empty() ? nullptr : mUI().AtlasComponent().GetActivitySprite(day.pic));
    };
}

void UIActivityFiveDayTargetComponent::Show(const activity_proto& row, const activity_info& info) {
    // Rows are compared by address. Showing the same row again keeps the chosen tab and the
    // claims.
    if (std::exchange(activity, &row) != &row) {
        // Clear the previous activity's data now: the request for the new one may fail.
        start = info.start_time();
        loadedDay = {};
        claimed.clear();
        curTabIndex = 0;
        cover->Show(row.c_banner);
        const auto select = [this](bool isSelect, int index, UITabItemComponent&) {
            // Besides repeated selections, this ends the call that can follow when a locked day is
            // refused below: the old tab is switched on again while curTabIndex still names it.
            if (!isSelect || index == curTabIndex) return;
            if (IsOpen(Day(index))) return SelectDay(index);
            ShowSystemTips(LanguageKey::ACTIVITY_UNLOCKED);
            tabs->GetTabItem(curTabIndex)->ToggleCom().SetOn(true);
        };
        tabs->Init(static_cast<int>(row.c_sub_id.size()), select);
    }
    RefreshMissions();
    // The end time is copied because the check runs later, when the info may be gone. After the
    // end, nothing counts as stale any more.
    const auto isStale = [this, end = info.end_time()] {
        return (loadedDay.IsOver() || !hasCounters) && TimeHelper::ServerNowSeconds() < end;
    };
    KeepFresh(isStale, [this](Lock lock) { return Load(lock); }).Forget();
}

Engine::Task<> UIActivityFiveDayTargetComponent::Load(Lock lock) {
    const activity_proto* const of = activity;
    // Taken before the waits. If the day changes while a reply is on its way, the claims still
    // count as the old day's and are loaded again.
    const Period today = DaysComponent::Today();
    hasCounters =
        co_await TaskDataComponent::Instance().CheckTaskDataNeedRefresh(TaskDefine::TASKTYPE_ACTIVITY, lock);
    get_activity_n_task_c2s request;
    request.set_activity_id(of->Id);
    const auto reply = co_await Ask<get_activity_n_task_s2c>(request, lock);
    // The player may have moved to another activity during the wait, whose claims must not be
    // replaced by these.
    if (!reply || activity != of) co_return;
    loadedDay = today;
    claimed = {reply->task_id_list().begin(), reply->task_id_list().end()};
    RefreshMissions();
}

const n_day_task& UIActivityFiveDayTargetComponent::Day(int index) const {
    return ConfigComponent::GetOrEmpty<n_day_task>(activity->c_sub_id[static_cast<std::size_t>(index)]);
}

bool UIActivityFiveDayTargetComponent::IsOpen(const n_day_task& day) const {
    // Days are counted from the start time, not from the calendar, and the first is day 1: with
    // 86400 seconds a day, 100000 seconds after the start is day 2.
    return (TimeHelper::ServerNowSeconds() - start) / TimeHelper::OneDaySecond + 1 >= day.active_day;
}

void UIActivityFiveDayTargetComponent::SelectDay(int index) {
    curTabIndex = index;
    RefreshMissions();
}

void UIActivityFiveDayTargetComponent::RefreshMissions() {
    // Until the claims are known the list stays empty, so a claimed mission can't appear as
    // claimable. An activity without days has no row to look up.
    const bool isKnown = loadedDay != Period() && !activity->c_sub_id.empty();
    std::vector<int> missions = isKnown ? Day(curTabIndex).task_id : std::vector<int>();
    // In ascending order of this key, false comes before true: unclaimed missions lead, each part
    // by id. With 3 claimed, the missions 3, 5, 4 become 4, 5, 3.
    SortHelper::Sort(missions, [this](int mission) { return std::pair(claimed.contains(mission), mission); });
    list->RefreshLoopList(std::move(missions));
}

Engine::Task<> UIActivityFiveDayTargetComponent::Claim(int mission) {
    const activity_proto* const of = activity;
    take_activity_n_task_reward_c2s request;
    request.set_activity_id(of->Id);
    // The server is given the id of the day's row, not the index of the tab.
    request.set_day(Day(curTabIndex).Id);
    request.set_task_id(mission);
    const auto reply = co_await Ask<take_activity_n_task_reward_s2c>(request);
    if (!reply) co_return;
    ShowRewards(reply->rewards());
    // The rewards are shown in any case, but the set of claims now belongs to another activity and
    // must not receive this mission.
    if (activity != of) co_return;
    claimed.insert(mission);
    RefreshMissions();
}

}  // namespace Hotfix
