#include <ctime>

#include "Hotfix/Heroes/AttrKeyDefine.h"
#include "Hotfix/Proto/session.pb.h"
#include "Practice/Servers/AccountServer.h"
#include "Practice/Servers/GameServer.h"

namespace Practice {

using namespace Hotfix;

namespace {

// What a new player finds: a few heroes, and enough to improve them at once.
void Welcome(PlayerState& player, int uid) {
    player.info.set_sid(100'000'000'000 + uid);
    player.info.set_uid(uid);
    player.info.set_player_name("Traveller" + std::to_string(uid));
    player.info.set_img("hero_ysolde");
    const auto set = [&](int key, std::int64_t value) {
        auto& entry = *player.info.add_props();
        entry.set_k(key);
        entry.set_v(value);
    };
    set(AttrKeyDefine::PLAYER_LEVEL, 1);
    set(AttrKeyDefine::PLAYER_EXP, 0);
    set(AttrKeyDefine::VIP_LEVEL, 0);
    set(AttrKeyDefine::VIP_EXP, 0);

    const auto& heroes = player.tables.GetAll<role_proto>();
    auto& team = player.teams[1];
    for (std::size_t i = 0; i < std::min(team.size(), heroes.size()); ++i) {
        team[i] = player.possessions.AddHero(heroes[i]->Id, heroes[i]->star).sid();
    }
    // Gold, diamonds, hero experience, and what grades and classes cost.
    for (const auto& [tid, count] :
         {std::pair{1010001, 50'000}, {1010002, 500}, {1010004, 50'000}, {1050007, 50}, {1050008, 20}}) {
        player.possessions.AddItem(tid, count);
    }
}

}  // namespace

void EnterLoginRules(Rulebook& rules, PlayerState& player) {
    rules.On<login_c2s, login_s2c>([&player](const login_c2s& request, login_s2c& reply) {
        if (request.sign() != AccountServer::Sign(request.uid(), request.time(), request.nonce())) {
            reply.set_code(1004);
            return;
        }
        if (std::exchange(player.isNew, false)) {
            Welcome(player, request.uid());
            player.possessions.TakePushes();  // the client loads all of it next
        }
        const auto now = static_cast<int>(std::time(nullptr));
        player.info.set_last_login_time(now);
        player.onlineSince = now;
        reply.set_token("session");
        *reply.mutable_player() = player.info;
        reply.set_create_time(now - 86400);
        reply.set_server_time(now - 10 * 86400);
    });
    rules.On<syn_server_time_c2s, syn_server_time_s2c>(
        [](const syn_server_time_c2s&, syn_server_time_s2c& reply) {
            reply.set_server_time(static_cast<std::int64_t>(std::time(nullptr)) * 1000);
        });
    rules.On<s_account_bind_c2s, s_account_bind_s2c>([](const s_account_bind_c2s&, s_account_bind_s2c&) {});
    rules.On<reset_name_c2s, reset_name_s2c>([&player](const reset_name_c2s& request, reset_name_s2c& reply) {
        constexpr int diamond = 1010002, price = 200;  // as the window says
        if (request.player_name().empty() || !player.possessions.Pay({{diamond, price}})) {
            reply.set_code(Refused);
            return;
        }
        player.info.set_player_name(request.player_name());
        update_player_s2c push;
        *push.mutable_player() = player.info;  // what a push leaves out, the client forgets
        player.Push(push);
    });
}

}  // namespace Practice
