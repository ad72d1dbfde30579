/*
 * Keeps the player's progress in the season pass and works out which rewards can be claimed. Load
 * replaces the whole copy once it is past due, while pushed scores and successful claims change
 * single parts of it. Each of these changes raises its own event after the data is stored. Levels
 * are judged by the player's level and the claimed set, missions by their chains.
 */
#include "Hotfix/Missions/AdventureLicenseComponent.h"

#include "Hotfix/Access/UISystemHelper.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/season.pb.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

Engine::Task<> AdventureLicenseComponent::Load(Lock lock) {
    if (!IsPastDue()) co_return;
    // The second request is sent even if this one fails. A false result keeps IsPastDue true, so
    // the next Load tries both again.
    hasCounters =
        co_await TaskDataComponent::Instance().CheckTaskDataNeedRefresh(TaskDefine::TASKTYPE_AP, lock);
    const get_ap_info_c2s request;
    const auto reply = co_await Ask<get_ap_info_s2c>(request, lock);
    if (reply) UpdateData(*reply);
}

// The sets are replaced, not extended, so claims from an earlier season disappear. The event comes
// last, when listeners can read a complete copy.
void AdventureLicenseComponent::UpdateData(const get_ap_info_s2c& data) {
    apScore = data.score();
    apLevel = data.score_lv();
    season = DaysComponent::Instance().Follow(data.end_time());
    apScoreRewardDatas = {data.score_ids().begin(), data.score_ids().end()};
    apRewardDatas = {data.archive_ids().begin(), data.archive_ids().end()};
    UIEventComponent::Instance().Invoke(EventIdType::AP_DATA_UPDATE);
}

// The score counts from the current level, so the two must change together.
void AdventureLicenseComponent::UpdateApScore(int score, int level) {
    apScore = score;
    apLevel = level;
    UIEventComponent::Instance().Invoke(EventIdType::Ap_Score_Change);
}

void AdventureLicenseMsgHandle::Run(std::shared_ptr<const update_ap_achieve_score_s2c> message) {
    AdventureLicenseComponent::Instance().UpdateApScore(message->score(), message->score_lv());
}

Engine::Task<> AdventureLicenseComponent::SendTakeApMissionRewardRequest(int mission) {
    take_ap_task_reward_c2s request;
    request.set_task_id(mission);
    const auto reply = co_await Ask<take_ap_task_reward_s2c>(request);
    // Without a reply the mission stays unclaimed here, and no event is raised.
    if (!reply) co_return;
    apRewardDatas.insert(mission);
    UIEventComponent::Instance().Invoke(EventIdType::Ap_Mission_Update);
    ShowRewards(reply->rewards());
}

Engine::Task<> AdventureLicenseComponent::SendTakeApScoreRewardRequest(int level) {
    take_ap_score_reward_c2s request;
    request.set_ap_level(level);
    const auto reply = co_await Ask<take_ap_score_reward_s2c>(request);
    if (!reply) co_return;
    apScoreRewardDatas.insert(level);
    UIEventComponent::Instance().Invoke(EventIdType::Ap_Score_Reward_Collect);
    ShowRewards(reply->rewards());
}

// At player level 5, level 6 is unfinished, while level 5 is uncollected until its claim is in the
// set.
int AdventureLicenseComponent::GetState(int level) const {
    if (apScoreRewardDatas.contains(level)) return AchievementDefine::COLLECT_STATE;
    return apLevel < level ? AchievementDefine::UNFINISH_STATE : AchievementDefine::UNCOLLECT_STATE;
}

std::vector<int> AdventureLicenseComponent::GetApLevelList() const {
    std::vector<int> levels;
    for (const auto* row : ConfigComponent::GetAll<ap_point_reward_proto>()) levels.push_back(row->Id);
    return levels;
}

// At level 5 with levels 1 and 2 claimed, the target is 3, the first uncollected one in table
// order. Once 1 to 5 are all claimed, nothing is found and the result is 5.
int AdventureLicenseComponent::GetTargetLevel() const {
    const auto levels = GetApLevelList();
    const auto target = std::ranges::find(levels, AchievementDefine::UNCOLLECT_STATE,
                                          [this](int level) { return GetState(level); });
    return target == levels.end() ? apLevel : *target;
}

std::vector<int> AdventureLicenseComponent::GetAchieveList() const {
    std::vector<int> list;
    for (const auto* row : ConfigComponent::GetAll<ap_achieve_proto>()) list.push_back(row->Id);
    // Chains in the same state are ordered by id.
    SortHelper::Sort(
        list, [this](int id) { return std::tuple(AchievementDefine::SortRight(GetChain(id).State), id); });
    return list;
}

// Uses the pass's own table and its claimed missions; claimed levels are in a separate set and
// play no part.
MissionChain AdventureLicenseComponent::GetChain(int achieveId) const {
    const auto& proto = ConfigComponent::GetOrEmpty<ap_achieve_proto>(achieveId);
    return {proto.first_id, proto.accumulate == 1, apRewardDatas};
}

bool AdventureLicenseComponent::IsHaveMissionReward() const {
    return std::ranges::any_of(ConfigComponent::GetAll<ap_achieve_proto>(), [this](const auto* row) {
        return GetChain(row->Id).State == AchievementDefine::UNCOLLECT_STATE;
    });
}

bool AdventureLicenseComponent::IsHaveLevelReward() const {
    return std::ranges::any_of(GetApLevelList(), [this](int level) {
        return GetState(level) == AchievementDefine::UNCOLLECT_STATE;
    });
}

Engine::Task<bool> AdventureLicenseComponent::IsShowRedOnApEntrance() {
    // Checked before Load, so a locked pass causes no requests.
    if (!UISystemHelper::IsOpen(SystemDefine::AP)) co_return false;
    // Returns without a request while the data is current. If loading fails, the answer comes from
    // the data already held.
    co_await Load(Lock::Nothing);
    co_return IsHaveLevelReward() || IsHaveMissionReward();
}

}  // namespace Hotfix
