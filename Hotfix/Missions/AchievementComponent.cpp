/*
 * Records which achievement rewards have been claimed and derives the state of missions and tiers
 * from that. The server's full reply, its pushed messages and successful claims all pass through
 * Update, which extends the two sets and then raises the events. Load has to finish before the
 * states mean anything, because until then the sets are empty and counters may be missing. The
 * lists and the red dot build on GetChain for missions and on GetState for tiers.
 */
#include "Hotfix/Missions/AchievementComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Missions/Events.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {

Engine::Task<> AchievementComponent::Load(Lock lock) {
    if (inited) co_return;
    // A failure here doesn't stop the second request. It only keeps the component from counting as
    // loaded.
    const bool hasCounters = co_await TaskDataComponent::Instance().CheckTaskDataNeedRefresh(
        TaskDefine::TASKTYPE_ACHIEVEMENT, lock);
    const get_achievement_info_c2s request;
    const auto reply = co_await Ask<get_achievement_info_s2c>(request, lock);
    if (!reply) co_return;
    Update({reply->task_ids().begin(), reply->task_ids().end()},
           {reply->score_ids().begin(), reply->score_ids().end()});
    inited = hasCounters;  // otherwise both are requested again
}

// Ids are only added, so one that arrives twice, by a claim's reply and by a pushed message, does
// no harm. Both sets are complete before the first event, so a listener can read either. An empty
// list raises no event.
void AchievementComponent::Update(const std::vector<int>& missions, const std::vector<int>& tiers) {
    achieveRewardDatas.insert(missions.begin(), missions.end());
    achievePointRewardDatas.insert(tiers.begin(), tiers.end());
    auto& bus = UIEventComponent::Instance();
    if (!missions.empty()) bus.Invoke(EventIdType::ACHIEVEMENT_UPDATE_MISSION_REWARD);
    if (!tiers.empty()) bus.Invoke(EventIdType::ACHIEVEMENT_UPDATE_REWARD);
}

void AchievementRewardMsgHandle::Run(std::shared_ptr<const update_achievement_s2c> message) {
    AchievementComponent::Instance().Update(
        {message->archive_ids().begin(), message->archive_ids().end()},
        {message->archive_scope_ids().begin(), message->archive_scope_ids().end()});
}

Engine::Task<> AchievementComponent::SendMissionRewardRequest(int mission) {
    get_achieve_reward_c2s request;
    request.set_task_id(mission);
    const auto reply = co_await Ask<get_achieve_reward_s2c>(request);
    // Without a reply nothing is recorded, and the reward can still be claimed.
    if (!reply) co_return;
    Update({mission}, {});
    ShowRewards(reply->rewards());
}

Engine::Task<> AchievementComponent::SendPointRewardRequest(int tier) {
    get_achieve_scope_reward_c2s request;
    request.set_grade_id(tier);
    // The points are an item in the bag, so the request also names that item's sid.
    request.set_sid(ItemComponent::Instance().GetItemSidByTid(CurrencyDefine::AchievePoint));
    const auto reply = co_await Ask<get_achieve_scope_reward_s2c>(request);
    if (!reply) co_return;
    Update({}, {tier});
    ShowRewards(reply->rewards());
}

Engine::Task<bool> AchievementComponent::IsHaveAchievementRedDot() {
    co_await Load(Lock::Nothing);
    // One tier is enough to check, provided that the points rise from tier to tier. If all are
    // claimed, this is the last one, whose state is then collected, so it causes no red dot.
    const int next = NextRewardId();
    co_return (next != 0 && GetState(next) == AchievementDefine::UNCOLLECT_STATE) || IsHaveReward(PVE_TYPE) ||
        IsHaveReward(PVP_TYPE) || IsHaveReward(OTHER_TYPE);
}

std::vector<int> AchievementComponent::GetAchieveList(int type) const {
    std::vector<int> list;
    for (const achieve_proto* proto : ConfigComponent::GetAll<achieve_proto>()) {
        if (proto->type == type) list.push_back(proto->Id);
    }
    // The id decides between equal states, which keeps the order stable from call to call.
    SortHelper::Sort(
        list, [this](int id) { return std::tuple(AchievementDefine::SortRight(GetChain(id).State), id); });
    return list;
}

// Built anew at each call, so the result takes the latest claims into account.
MissionChain AchievementComponent::GetChain(int achieveId) const {
    const auto& proto = ConfigComponent::GetOrEmpty<achieve_proto>(achieveId);
    return {proto.first_id, proto.accumulate == 1, achieveRewardDatas};
}

bool AchievementComponent::IsHaveReward(int type) const {
    return std::ranges::any_of(ConfigComponent::GetAll<achieve_proto>(), [&](const achieve_proto* proto) {
        return proto->type == type && GetChain(proto->Id).State == AchievementDefine::UNCOLLECT_STATE;
    });
}

std::int64_t AchievementComponent::TotalPoints() {
    return GameResHelper::GetItemNum(CurrencyDefine::AchievePoint);
}

// Claimed tiers are checked first and stay collected whatever the points are now. For an unclaimed
// tier of 100 points, 99 give unfinished and 100 give uncollected.
int AchievementComponent::GetState(int tier) const {
    if (achievePointRewardDatas.contains(tier)) return AchievementDefine::COLLECT_STATE;
    return TotalPoints() >= ConfigComponent::GetOrEmpty<achievement_reward_proto>(tier).points
               ? AchievementDefine::UNCOLLECT_STATE
               : AchievementDefine::UNFINISH_STATE;
}

std::vector<int> AchievementComponent::GetRewardList() const {
    std::vector<int> list;
    for (const auto* tier : ConfigComponent::GetAll<achievement_reward_proto>()) list.push_back(tier->Id);
    SortHelper::Sort(list,
                     [this](int id) { return std::tuple(AchievementDefine::SortRight(GetState(id)), id); });
    return list;
}

// Goes by the order of the table. With tiers 1, 2 and 3, of which 1 is claimed, the result is 2;
// with all claimed it is 3.
int AchievementComponent::NextRewardId() const {
    const auto& tiers = ConfigComponent::GetAll<achievement_reward_proto>();
    const auto next = std::ranges::find_if(
        tiers, [this](const auto* tier) { return !achievePointRewardDatas.contains(tier->Id); });
    return next != tiers.end() ? (*next)->Id : tiers.empty() ? 0 : tiers.back()->Id;
}

// With tiers at 10, 20 and 30 points and only the first claimed, the loop stops at the second and
// returns 10. With none claimed it stops at once and returns 0. With all claimed the next tier is
// the last, so the result is 20.
int AchievementComponent::LastPoints() const {
    int points = 0;
    for (const auto* tier : ConfigComponent::GetAll<achievement_reward_proto>()) {
        if (tier->Id == NextRewardId()) break;
        points = tier->points;
    }
    return points;
}

}  // namespace Hotfix
