/*
 * Holds the daily missions and tells which are finished, claimed or still open. A MissionData
 * stores only its table row and whether it was rewarded; progress is read from the task counters
 * at each call, so it needs no update when they change. RequestDailyMissions rebuilds the list,
 * and RequestReward marks the claimed entries in place.
 */
#include "Hotfix/Missions/DailyMissionComponent.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

// Only state 1, rewarded, is taken from the server; State works out the rest.
MissionData::MissionData(const mission_info& info)
    : Tid(info.tid()), Proto(MissionHelper::GetMissionProto(info.tid())), isRewarded(info.state() == 1) {}

// A claimed mission stays awarded whatever its counter says. Count is capped at MaxCount, so with
// 10 needed, a counter of 14 reads as 10 and is finished, while 9 is normal.
int MissionData::State() const {
    if (isRewarded) return MissionDefine::STATE_AWARDED;
    return Count() >= MaxCount() ? MissionDefine::STATE_FINISH : MissionDefine::STATE_NORMAL;
}

int MissionData::Count() const {
    return std::min(TaskDataComponent::Instance().GetCountByMissionId(Tid), MaxCount());
}

int MissionData::MaxCount() const { return MissionHelper::GetNeedValueByMissionId(Tid); }

// Depends on the player's present level, so the displayed value can change after a level-up.
int MissionData::ExpValue() const {
    return MissionHelper::GetExpValue(PlayerHelper::GetPlayerLevel(), Proto.player_exp);
}

// Higher comes first in GetMissions: finished, then normal, then awarded.
int MissionData::SortRight() const {
    const int state = State();
    return state == MissionDefine::STATE_FINISH ? 3 : state == MissionDefine::STATE_NORMAL ? 2 : 1;
}

std::string MissionData::GetDescribe() const { return LanguageHelper::Get(Proto.c_desc, MaxCount()); }

std::vector<reward_info> MissionData::GetRewards() const {
    auto rewards = LootHelper::GetLootRewardInfos(Proto.reward);
    // Experience comes from the mission's row, not its loot, so it is appended as the last reward.
    reward_info& exp = rewards.emplace_back();
    exp.set_type(ResourceDefine::PLAYER_EXP);
    exp.set_tid(CurrencyDefine::PlayerExp);
    exp.set_count(ExpValue());
    return rewards;
}

Engine::Task<> DailyMissionComponent::RequestDailyMissions(Lock lock) {
    // Taken before the waits. If the day changes during a request, the list still counts as the
    // old day's.
    const Period today = DaysComponent::Today();
    const bool hasCounters =
        co_await TaskDataComponent::Instance().CheckTaskDataNeedRefresh(TaskDefine::TASKTYPE_DAILY, lock);
    const get_daily_mission_c2s request;
    const auto reply = co_await Ask<get_daily_mission_s2c>(request, lock);
    if (!reply) co_return;
    // Cleared only after a reply has come, so a failed request leaves the old list usable.
    missions.clear();
    for (const mission_info& info : reply->missions())
        missions.push_back(std::make_shared<MissionData>(info));
    if (hasCounters) day = today;  // otherwise both are requested again
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_DAILY_MISSION_LIST);
}

// The ids are taken by value because they are needed again after the wait.
Engine::Task<> DailyMissionComponent::RequestReward(std::vector<int> ids) {
    take_mission_reward_c2s request;
    request.set_type(MissionDefine::TYPE_DAILY);
    request.mutable_mission_ids()->Add(ids.begin(), ids.end());
    const auto reply = co_await Ask<take_mission_reward_s2c>(request);
    if (!reply) co_return;
    for (const Mission& mission : missions) {
        if (std::ranges::find(ids, mission->Tid) != ids.end()) mission->SetRewardState();
    }
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_DAILY_MISSION);
    ShowRewards(reply->reward());
}

// Sorts the member itself at each call, since states may have changed. The returned reference
// shows later changes to the list too.
const std::vector<DailyMissionComponent::Mission>& DailyMissionComponent::GetMissions() {
    SortHelper::Sort(missions, [](const Mission& mission) {
        return std::tuple(SortHelper::Descending(mission->SortRight()), mission->Tid);
    });
    return missions;
}

Engine::Task<bool> DailyMissionComponent::HasRewardMission() {
    // If this request fails, the answer is based on the previous list.
    if (DailyTimeIsExpired()) co_await RequestDailyMissions(Lock::Nothing);
    co_return std::ranges::any_of(
        missions, [](const Mission& mission) { return mission->State() == MissionDefine::STATE_FINISH; });
}

}  // namespace Hotfix
