#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Proto/session.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/GuideRules.h"
#include "Practice/Servers/Rules/Neighbours.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct Arrival {
    int time = 0;
};

// The server has checked the signature of the account server, and found the player by it.
void LogIn(Player& player, const login_c2s&, login_s2c& reply) {
    const int now = player.world.Now(), day = 86400;
    int& arrival = player.Of<Arrival>().time;
    if (arrival == 0) {
        Welcome(player, player.world.say("Traveller", "旅行者") + std::to_string(player.Info().uid()));
        arrival = now;
    }
    player.BeginVisit();
    player.TakePushes();  // the client loads everything next
    reply.set_token("session");
    *reply.mutable_player() = player.Info();
    reply.set_create_time(arrival - day);
    reply.set_server_time(arrival - 10 * day);
}

void GetTime(Player& player, const syn_server_time_c2s&, syn_server_time_s2c& reply) {
    reply.set_server_time(player.world.milliseconds);
}

void BindAccount(Player&, const s_account_bind_c2s&, s_account_bind_s2c&) {}

void Rename(Player& player, const reset_name_c2s& request, reset_name_s2c&) {
    constexpr int price = 200;   // the window displays it
    constexpr int naming = 106;  // the guide that asks for the first name, which is free
    RefuseUnless(!request.player_name().empty());
    if (player.Of<Guides>().states[naming] != Guides::Begun) player.Pay({{CurrencyDefine::Diamond, price}});
    player.ChangeInfo().set_player_name(request.player_name());
}

}  // namespace

void RegisterLoginRules(Rulebook& rules) {
    rules.On(LogIn);
    rules.On(GetTime);
    rules.On(BindAccount);
    rules.On(Rename);
}

}  // namespace Practice
