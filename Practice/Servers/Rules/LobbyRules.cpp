/*
 * Answers the client's request for red dots with the counts kept in the player's `News`.
 */
#include "Practice/Servers/Rules/LobbyRules.h"

#include "Hotfix/Proto/session.pb.h"
#include "Practice/Servers/Rules.h"

namespace Practice {

using namespace Hotfix;

namespace {

void GetRedDots(Player& player, const get_red_dot_info_c2s& request, get_red_dot_info_s2c& reply) {
    for (const int type : request.dots()) {
        auto& dot = *reply.add_red_dots();
        dot.set_k(type);
        // A type without a count is answered with 0.
        dot.set_v(player.Of<News>().counts[type]);
    }
}

}  // namespace

void RegisterLobbyRules(Rulebook& rules) { rules.On(GetRedDots); }

}  // namespace Practice
