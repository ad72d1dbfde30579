#include <ctime>

#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

void EnterLobbyRules(Rulebook& rules, PlayerState& player) {
    rules.On<get_activity_info_c2s, get_activity_info_s2c>(
        [](const get_activity_info_c2s&, get_activity_info_s2c&) {});  // none is on
    rules.On<get_new_online_c2s, get_new_online_s2c>(
        [&player](const get_new_online_c2s&, get_new_online_s2c& reply) {
            reply.set_last_time(player.onlineSince);
            for (int id = 1; id <= player.onlineGifts; ++id) reply.add_ids(id);
        });
    rules.On<take_new_online_reward_c2s, take_new_online_reward_s2c>(
        [&player](const take_new_online_reward_c2s& request, take_new_online_reward_s2c& reply) {
            const auto now = static_cast<int>(std::time(nullptr));
            const auto* const gift = player.tables.Get<on_offline>(request.id());
            if (!gift || request.id() != player.onlineGifts + 1 || now < player.onlineSince + gift->time) {
                reply.set_code(Refused);
                return;
            }
            player.Give(gift->reward, *reply.mutable_reward());
            ++player.onlineGifts;
            player.onlineSince = now;
            reply.set_last_time(now);
        });
}

}  // namespace Practice
