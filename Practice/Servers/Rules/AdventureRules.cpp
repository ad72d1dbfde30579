#include <ctime>

#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Proto/teams.pb.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

void EnterAdventureRules(Rulebook& rules, PlayerState& player) {
    // A player at the very beginning: nothing passed, nobody idling.
    rules.On<get_level_common_info_c2s, get_level_common_info_s2c>(
        [](const get_level_common_info_c2s&, get_level_common_info_s2c&) {});
    rules.On<get_hang_level_common_info_c2s, get_hang_level_common_info_s2c>(
        [](const get_hang_level_common_info_c2s&, get_hang_level_common_info_s2c&) {});
    rules.On<get_hang_level_boss_info_c2s, get_hang_level_boss_info_s2c>(
        [](const get_hang_level_boss_info_c2s&, get_hang_level_boss_info_s2c&) {});

    rules.On<get_team_info_c2s, get_team_info_s2c>(
        [&player](const get_team_info_c2s&, get_team_info_s2c& reply) {
            const auto& heroes = player.possessions.Heroes();
            for (int id = 1; id <= 7; ++id) {
                auto& team = *reply.add_teams();
                team.set_team_id(id);
                for (int pos = 1; pos <= 5; ++pos) {
                    auto& member = *team.add_members();
                    member.set_pos(pos);
                    if (id == 1 && pos <= static_cast<int>(heroes.size())) {
                        member.set_id(heroes[static_cast<std::size_t>(pos) - 1].sid());
                    }
                }
            }
        });
}

}  // namespace Practice
