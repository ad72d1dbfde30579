/*
 * Reports progress on tasks and pays the rewards of daily missions. Progress itself lives in the
 * player's deeds; here only the ids of missions taken today are stored, by `OfToday`. A reward
 * request passes `RefuseUnlessDone`, which compares the counted deeds with the number that the
 * mission needs.
 */
#include "Practice/Servers/Rules/MissionsRules.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/SeasonPassRules.h"

// Daily missions, and the counters of all types of tasks.
namespace Practice {

using namespace Hotfix;

namespace {

struct TakenMissions {
    std::set<int> ids;
};

void GetCounters(Player& player, const get_event_info_c2s& request, get_event_info_s2c& reply) {
    UpdateSeason(player);
    // Reports the present level first, so that the counters sent next include it.
    player.Reached(Deed::PlayerLevel, player.Get(AttrKeyDefine::PLAYER_LEVEL));
    *reply.mutable_events() = player.AllDeeds().Subscribe(request.task_type());
}

// All players have the same missions every day.
void GetMissions(Player& player, const get_daily_mission_c2s&, get_daily_mission_s2c& reply) {
    const auto& taken = player.OfToday<TakenMissions>().ids;
    for (const mission_proto* mission : player.tables.GetAll<mission_proto>()) {
        if (mission->type != Deeds::Daily) continue;
        mission_info& info = *reply.add_missions();
        info.set_tid(mission->Id);
        info.set_state(taken.contains(mission->Id) ? 1 : 0);
    }
}

void TakeRewards(Player& player, const take_mission_reward_c2s& request, take_mission_reward_s2c& reply) {
    auto& taken = player.OfToday<TakenMissions>().ids;
    // The set drops ids listed twice, which would otherwise be paid twice, as `taken` is filled
    // only after the checks.
    const std::set<int> ids(request.mission_ids().begin(), request.mission_ids().end());
    for (const int id : ids) {
        RefuseUnless(player.Find<mission_proto>(id).type == Deeds::Daily);
        RefuseUnless(!taken.contains(id), Refusal::AlreadyTaken);
        RefuseUnlessDone(player, id);
    }
    // Read once before any reward, so the experience of all missions is based on the same level,
    // even if the first ones raise it.
    const int level = static_cast<int>(player.Get(AttrKeyDefine::PLAYER_LEVEL));
    for (const int id : ids) {
        const auto& mission = player.Find<mission_proto>(id);
        for (const int loot : mission.reward) player.GiveLoot(loot, reply.mutable_reward());
        const int exp = MissionHelper::GetExpValue(level, mission.player_exp);
        player.Give({{CurrencyDefine::PlayerExp, exp}}, reply.mutable_reward());
        taken.insert(id);
    }
}

}  // namespace

void RefuseUnlessDone(Player& player, int mission) {
    const auto& row = player.Find<mission_proto>(mission);
    const auto& condition = player.Find<mission_conditions>(row.finish_conditions);
    // The count depends on the mission's type as well as the condition, so the same condition can
    // be met for one type and not for another.
    const int count = player.AllDeeds().Count(row.type, condition.type, MissionHelper::GetKey(condition));
    RefuseUnless(count >= MissionHelper::GetNeedValueByMissionId(mission, player.tables), Refusal::TooEarly);
}

void RegisterMissionsRules(Rulebook& rules) {
    rules.On(GetCounters);
    rules.On(GetMissions);
    rules.On(TakeRewards);
}

}  // namespace Practice
