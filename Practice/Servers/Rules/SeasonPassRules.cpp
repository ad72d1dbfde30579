/*
 * Keeps a player's score, level and taken rewards for the current season. GiveSeasonScore turns
 * points into levels and pushes the result, and the handlers then show the state or hand out
 * rewards for levels and missions. All of them get the state through PassOf, which starts a new
 * season when the time has come, so there is no timer, and rewards not taken by then are lost.
 */
#include "Practice/Servers/Rules/SeasonPassRules.h"

#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Proto/season.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/MissionsRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct SeasonPass {
    // 0 means that PassOf has never been called for this player.
    int season = 0;  // number of seasons since 1970
    int score = 0, level = 0;
    std::set<int> levels, missions;  // taken
};

constexpr int firstSeason = 1;

int LengthOf(const GameWorld& world) {
    // At least one day, even if the row is missing, as PassOf divides by this.
    return std::max(1, world.tables.GetOrEmpty<ap_proto>(firstSeason).interval_time) * 86400;
}

SeasonPass& PassOf(Player& player) {
    auto& pass = player.Of<SeasonPass>();
    const int season = player.world.Now() / LengthOf(player.world);
    if (pass.season != season) {
        // At the first call, the counters belong to this season already.
        if (pass.season != 0) player.AllDeeds().Reset(Deeds::Season);
        pass = {.season = season};
    }
    return pass;
}

void GetSeason(Player& player, const get_ap_info_c2s&, get_ap_info_s2c& reply) {
    const SeasonPass& pass = PassOf(player);
    const int length = LengthOf(player.world);
    reply.set_ap_id(firstSeason);
    reply.set_score(pass.score);
    reply.set_score_lv(pass.level);
    reply.set_start_time(pass.season * length);
    reply.set_end_time((pass.season + 1) * length);
    for (const int level : pass.levels) reply.add_score_ids(level);
    for (const int mission : pass.missions) reply.add_archive_ids(mission);
}

void TakeLevel(Player& player, const take_ap_score_reward_c2s& request, take_ap_score_reward_s2c& reply) {
    SeasonPass& pass = PassOf(player);
    const auto& level = player.Find<ap_point_reward_proto>(request.ap_level());
    // Ids of rows are compared with the level reached, so they have to be the level numbers.
    RefuseUnless(level.Id <= pass.level, Refusal::TooEarly);
    RefuseUnless(!pass.levels.contains(level.Id), Refusal::AlreadyTaken);
    for (const int loot : level.reward) player.GiveLoot(loot, reply.mutable_rewards());
    pass.levels.insert(level.Id);
}

// Taken missions are stored in the pass and thus forgotten with it at the end of the season.
void TakeMission(Player& player, const take_ap_task_reward_c2s& request, take_ap_task_reward_s2c& reply) {
    TakeFromChain<ap_achieve_proto>(player, request.task_id(), PassOf(player).missions,
                                    reply.mutable_rewards());
}

}  // namespace

// Called only for the side effect of PassOf.
void UpdateSeason(Player& player) { PassOf(player); }

void GiveSeasonScore(Player& player, std::int64_t count) {
    SeasonPass& pass = PassOf(player);
    const int last = player.tables.GetAll<ap_point_reward_proto>().back()->Id;
    pass.score += static_cast<int>(count);
    // The score holds just the points since the last level. If two levels cost 100 each, a score
    // of 80 and 150 new points give 230, which becomes two levels and a rest of 30. At the last
    // level the loop stops, and further points pile up in the score.
    for (int points; pass.level < last &&
                     pass.score >= (points = MissionHelper::GetApPoints(pass.level, player.tables));) {
        pass.score -= points;
        ++pass.level;
    }
    update_ap_achieve_score_s2c push;
    push.set_score(pass.score);
    push.set_score_lv(pass.level);
    player.Push(push);
}

void RegisterSeasonPassRules(Rulebook& rules) {
    rules.On(GetSeason);
    rules.On(TakeLevel);
    rules.On(TakeMission);
}

}  // namespace Practice
