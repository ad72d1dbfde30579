/*
 * Answers the player's requests about main levels, idle rewards and hero teams. Winning a main
 * level in FightLevel moves the player's progress forward and also sets the level that
 * CollectIdling pays out for. The progress opens further levels and chapters. Teams are stored by
 * number, and team 1 is the one that GetIdling shows. TimesEarned does the arithmetic for idle
 * rewards. RegisterExploreRules has to run for the handlers to be reached.
 */
#include "Practice/Servers/Rules/ExploreRules.h"

#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/Rows/Constants.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Proto/teams.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/BattleRules.h"

// Main levels, idling and teams.
namespace Practice {

using namespace Hotfix;

namespace {

void GetLevels(Player& player, const get_level_common_info_c2s&, get_level_common_info_s2c& reply) {
    reply.set_max_level(player.Of<Levels>().passed);
    reply.set_section(player.Of<Levels>().chapter);
}

void EnterChapter(Player& player, const record_level_section_info_c2s& request,
                  record_level_section_info_s2c&) {
    const auto& chapter = player.Find<map_info>(request.section());
    // A chapter opens as soon as its first level is the next one to play. If it begins with level
    // 41, a player who has passed 40 may enter, but one who has passed 39 is refused.
    RefuseUnless(At(chapter.level_limit, 0) <= player.Of<Levels>().passed + 1);
    player.Of<Levels>().chapter = chapter.Id;
}

void FightLevel(Player& player, const battle_common_level_c2s& request, battle_common_level_s2c& reply) {
    // This is a reference into the stored state, so the assignment further down saves the
    // progress.
    int& passed = player.Of<Levels>().passed;
    const auto& level = player.Find<base_level_proto>(request.level_tid());
    // The test level is fought outside the normal progress. It returns before `passed` and the
    // idling are touched, and it reports a win whatever the fight brings.
    if (level.Id == LevelDefine::TEST_LEVEL) {
        Fight(player, level, LevelDefine::LEVEL_TYPE_MAIN, request.team(), reply.mutable_rewards());
        return reply.set_is_win(1);
    }
    const int first = player.Find<const_params>(ConstProtoDefine::LEVEL_MAIN_START_LEVEL).values.at(0);
    // A new player has passed 0, which may lie far below the id of the first level, hence the
    // maximum. If the first level is 101, he may fight up to 101, and after passing it up to 102.
    RefuseUnless(level.Id <= std::max(first, passed + 1));
    if (!FightFor(reply, player, level, LevelDefine::LEVEL_TYPE_MAIN, request.team())) return;
    // Replaying an earlier level must not lower the progress.
    passed = std::max(passed, level.Id);
    player.Reached(Deed::Level, passed);
    // Keep the idle rewards that haven't been collected yet.
    Idling& idling = player.Of<Idling>();
    // An idling that already runs keeps its start. If it began at 1000 and a level is won at 1600,
    // those 600 seconds still count, now with the rewards of the new level. Only the first win
    // starts the clock.
    idling = {level.Id, idling.level != 0 ? idling.since : player.world.Now()};
    reply.set_take_time(idling.since);
}

// The client shows the main team on its way, even if there is no idle level yet.
void GetIdling(Player& player, const get_hang_level_common_info_c2s&, get_hang_level_common_info_s2c& reply) {
    const Idling& idling = player.Of<Idling>();
    reply.set_level(idling.level);
    reply.set_time(idling.since);
    int pos = 0;
    for (const std::string& sid : player.Of<Teams>().heroes[1]) {
        // Counted before the check for a hero, so an empty place leaves a gap and the others keep
        // their real positions.
        ++pos;
        const role_info* const hero = player.possessions.FindHero(sid);
        if (!hero) continue;
        hang_member& member = *reply.add_members();
        member.set_tid(hero->tid());
        member.set_pos(pos);
        member.set_star(static_cast<int>(Possessions::Get(*hero, AttrKeyDefine::STAR)));
    }
}

void CollectIdling(Player& player, const take_common_level_hang_reward_c2s&,
                   take_common_level_hang_reward_s2c& reply) {
    Idling& idling = player.Of<Idling>();
    const std::int64_t times = TimesEarned(player, idling.since, ConstProtoDefine::IDLE_REWARD_ADD_SECOND);
    // Before the first win `since` is 0, which looks like a very long wait. The check of the level
    // keeps that from being paid out.
    if (idling.level != 0 && times > 0) {
        for (const int loot : player.Find<base_level_proto>(idling.level).hang_reward_token)
            player.GiveLoot(loot, reply.mutable_rewards(), times);
        // The clock restarts only when something was paid. A request that comes too early
        // therefore doesn't lose the seconds gathered so far.
        idling.since = player.world.Now();
        player.Did(Deed::IdleReward);
    }
    reply.set_time(idling.since);
}

void GetTeams(Player& player, const get_team_info_c2s&, get_team_info_s2c& reply) {
    for (int id = 1; id <= Teams::Count; ++id) {
        auto& team = *reply.add_teams();
        team.set_team_id(id);
        for (const std::string& hero : player.Of<Teams>().heroes[id]) {
            auto& member = *team.add_members();
            // Empty places are sent too, with an empty id, so the size after adding is the
            // position, from 1 to 5. A team that was never set comes out as five empty places.
            member.set_pos(team.members_size());
            member.set_id(hero);
        }
    }
}

void SetTeam(Player& player, const set_team_c2s& request, set_team_s2c&) {
    RefuseUnless(request.team() >= 1 && request.team() <= Teams::Count);
    // The new team is built aside and stored after the loop, so a refused request leaves the old
    // one as it was. Places that the request doesn't name become empty.
    std::array<std::string, Teams::Size> team;
    for (const auto& member : request.members()) {
        RefuseUnless(member.pos() >= 1 && member.pos() <= static_cast<int>(team.size()));
        // Checked before the hero is placed, because afterwards he would be found himself. No hero
        // can stand twice in one team.
        RefuseUnless(std::ranges::count(team, player.Hero(member.id()).sid()) == 0);
        team[static_cast<std::size_t>(member.pos()) - 1] = member.id();
    }
    player.Of<Teams>().heroes[request.team()] = std::move(team);
}

}  // namespace

std::int64_t TimesEarned(Player& player, int since, int interval) {
    const auto constant = [&](int id) { return At(player.Find<const_params>(id).values, 0); };
    const int seconds = std::min(player.world.Now() - since, constant(ConstProtoDefine::LINE_OFF_TIME));
    // Full intervals count, and the maximum guards against dividing by zero. With 3700 seconds and
    // an interval of 60, the result is 61.
    const std::int64_t times = seconds / std::max(constant(interval), 1);
    const int vip = static_cast<int>(player.Get(AttrKeyDefine::VIP_LEVEL));
    // The bonus is in thousandths and is multiplied before dividing, to lose less by rounding.
    // With 61 times and an `exp_add` of 100, 61 * 1100 / 1000 gives 67.
    return times * (1000 + player.tables.GetOrEmpty<vip_privilege>(vip).exp_add) / 1000;
}

void RegisterExploreRules(Rulebook& rules) {
    rules.On(GetLevels);
    rules.On(FightLevel);
    rules.On(EnterChapter);
    rules.On(GetIdling);
    rules.On(CollectIdling);
    rules.On(GetTeams);
    rules.On(SetTeam);
}

}  // namespace Practice
