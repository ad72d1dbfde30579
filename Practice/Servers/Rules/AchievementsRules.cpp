/*
 * Lets a player collect rewards for achievement missions and for tiers of achievement points, and
 * reports which ones he has taken. Both kinds are remembered in one state per player, which the
 * requests for the lists read and the requests for rewards extend.
 */
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/MissionsRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct Achievements {
    std::set<int> missions, tiers;  // taken
};

void GetAchievements(Player& player, const get_achievement_info_c2s&, get_achievement_info_s2c& reply) {
    const auto& taken = player.Of<Achievements>();
    for (const int mission : taken.missions) reply.add_task_ids(mission);
    for (const int tier : taken.tiers) reply.add_score_ids(tier);
}

void TakeMission(Player& player, const get_achieve_reward_c2s& request, get_achieve_reward_s2c& reply) {
    // The set is passed along with the request, so the missions taken here stay separate from
    // those of other features.
    TakeFromChain<achieve_proto>(player, request.task_id(), player.Of<Achievements>().missions,
                                 reply.mutable_rewards());
}

void TakeTier(Player& player, const get_achieve_scope_reward_c2s& request,
              get_achieve_scope_reward_s2c& reply) {
    const auto& tier = player.Find<achievement_reward_proto>(request.grade_id());
    auto& taken = player.Of<Achievements>().tiers;
    RefuseUnless(!taken.contains(tier.Id), Refusal::AlreadyTaken);
    // The points are compared but not paid, so the same points count for each further tier.
    RefuseUnless(player.possessions.Count(CurrencyDefine::AchievePoint) >= tier.points, Refusal::TooEarly);
    player.Give(tier.reward, reply.mutable_rewards());
    // Comes last, so that the tier stays available if giving the reward fails.
    taken.insert(tier.Id);
}

}  // namespace

void RegisterAchievementsRules(Rulebook& rules) {
    rules.On(GetAchievements);
    rules.On(TakeMission);
    rules.On(TakeTier);
}

}  // namespace Practice
