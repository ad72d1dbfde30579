#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Heroes/AttrKeyDefine.h"
#include "Hotfix/Heroes/ItemDefine.h"
#include "Hotfix/Proto/session.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

struct Arrival {
    int time = 0;
};

// What a new player finds: a few heroes, and enough to improve them at once.
void Welcome(Player& player) {
    player_info& info = player.ChangeInfo();
    info.set_player_name("Traveller" + std::to_string(info.uid()));
    info.set_img("hero_ysolde");
    player.Set(AttrKeyDefine::PLAYER_LEVEL, 1);
    for (const int key : {AttrKeyDefine::PLAYER_EXP, AttrKeyDefine::VIP_LEVEL, AttrKeyDefine::VIP_EXP})
        player.Set(key, 0);

    const auto& heroes = player.tables.GetAll<role_proto>();
    auto& team = player.Of<Teams>().heroes[1];
    for (std::size_t i = 0; i < std::min(team.size(), heroes.size()); ++i) {
        team[i] = player.possessions.AddHero(heroes[i]->Id, heroes[i]->star).sid();
    }
    constexpr int classScroll = 1050008;
    player.Give({{CurrencyDefine::Gold, 50'000},
                 {CurrencyDefine::Diamond, 500},
                 {CurrencyDefine::RoleExp, 50'000},
                 {CurrencyDefine::RoleGrade, 50},
                 {classScroll, 20}},
                nullptr);
}

// Who he is follows from the ticket that the account server gave him.
void LogIn(Player& player, const login_c2s&, login_s2c& reply) {
    const int now = player.world.Now(), day = 86400;
    int& arrival = player.Of<Arrival>().time;
    if (arrival == 0) {
        Welcome(player);
        arrival = now;
    }
    player.ChangeInfo().set_last_login_time(now);
    player.TakePushes();  // the client loads all of it next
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
    constexpr int price = 200;  // as the window says
    RefuseUnless(!request.player_name().empty());
    player.Pay({{CurrencyDefine::Diamond, price}});
    player.ChangeInfo().set_player_name(request.player_name());
}

}  // namespace

void EnterLoginRules(Rulebook& rules) {
    rules.On(LogIn);
    rules.On(GetTime);
    rules.On(BindAccount);
    rules.On(Rename);
}

}  // namespace Practice
