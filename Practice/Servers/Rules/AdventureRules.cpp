/*
 * Answers one player's requests about his level and teams. The handlers hold a reference to the
 * PlayerState, so it must outlive them in the rulebook. Reading and saving share player.teams,
 * which is indexed by team ids from 1 to teamCount and holds hero ids in the order of their
 * positions.
 */
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Proto/teams.pb.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

namespace {

constexpr int teamCount = 7;

}  // namespace

void EnterAdventureRules(Rulebook& rules, PlayerState& player) {
    rules.On<get_level_common_info_c2s, get_level_common_info_s2c>(
        [&player](const get_level_common_info_c2s&, get_level_common_info_s2c& reply) {
            reply.set_max_level(player.passedLevel);
        });
    // Nobody is idling.
    rules.On<get_hang_level_common_info_c2s, get_hang_level_common_info_s2c>(
        [](const get_hang_level_common_info_c2s&, get_hang_level_common_info_s2c&) {});
    rules.On<get_hang_level_boss_info_c2s, get_hang_level_boss_info_s2c>(
        [](const get_hang_level_boss_info_c2s&, get_hang_level_boss_info_s2c&) {});

    rules.On<get_team_info_c2s, get_team_info_s2c>(
        [&player](const get_team_info_c2s&, get_team_info_s2c& reply) {
            for (int id = 1; id <= teamCount; ++id) {
                auto& team = *reply.add_teams();
                team.set_team_id(id);
                for (const std::string& hero : player.teams[id]) {
                    auto& member = *team.add_members();
                    // The member has just been added, so the size is its position, counted from 1.
                    // Empty slots are sent too: skipping them would move later heroes forward.
                    member.set_pos(team.members_size());
                    member.set_id(hero);
                }
            }
        });
    rules.On<set_team_c2s, set_team_s2c>([&player](const set_team_c2s& request, set_team_s2c& reply) {
        // The new team is built apart from the saved one, so a refused request leaves that
        // unchanged. Positions that the request leaves out stay empty.
        std::array<std::string, PlayerState::TeamSize> team;
        bool isValid = request.team() >= 1 && request.team() <= teamCount;
        for (const auto& member : request.members()) {
            // Once false, isValid stays false. If hero A is sent for positions 1 and 2, the second
            // entry finds A in the team already.
            isValid &= member.pos() >= 1 && member.pos() <= static_cast<int>(team.size()) &&
                       player.possessions.FindHero(member.id()) && std::ranges::count(team, member.id()) == 0;
            if (isValid) team[static_cast<std::size_t>(member.pos()) - 1] = member.id();
        }
        if (isValid) {
            player.teams[request.team()] = std::move(team);
        } else {
            reply.set_code(Refused);
        }
    });
}

}  // namespace Practice
