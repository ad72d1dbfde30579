/*
 * Sets up the starting state of accounts: a name, zeroed counters, a team of heroes and some
 * items. Neighbours does this for six simulated accounts and then raises their levels, while
 * Welcome can be used alone for any new player. Neighbours may be called again at any time, as an
 * account that has a name keeps its state, apart from its login time.
 */
#include "Practice/Servers/Rules/Neighbours.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules/ExploreRules.h"

namespace Practice {

using namespace Hotfix;

namespace {

constexpr int hour = 3600, day = 24 * hour;

}  // namespace

std::vector<Player*> Neighbours(GameWorld& world) {
    std::vector<Player*> neighbours;
    const auto& say = world.say;
    int account = 0;
    for (const char* const name : {say("Wren", "小麻雀"), say("Oskar", "橡果"), say("Tamsin", "晚星"),
                                   say("Ilja", "北风"), say("Brigid", "青禾"), say("Corvin", "渡鸦")}) {
        Player& player = world.OfAccount(++account);
        // Added before the check of the name, so that accounts set up by an earlier call are
        // returned too.
        neighbours.push_back(&player);
        // They seem to log in every day.
        if (world.Now() - player.Info().last_login_time() >= day)
            player.ChangeInfo().set_last_login_time(world.Now() - account * hour);
        // The name marks an account as set up. Without this check each call would add heroes and
        // items again.
        if (!player.Info().player_name().empty()) continue;
        Welcome(player, name, static_cast<std::size_t>(account));
        // This has to follow Welcome, which sets level 1. The fourth account gets level 12.
        player.Set(AttrKeyDefine::PLAYER_LEVEL, 3 * account);
        player.Of<Levels>().passed = account;
    }
    return neighbours;
}

void Welcome(Player& player, const std::string& name, std::size_t firstHero) {
    player_info& info = player.ChangeInfo();
    info.set_player_name(name);
    player.Set(AttrKeyDefine::PLAYER_LEVEL, 1);
    for (const int key : {AttrKeyDefine::PLAYER_EXP, AttrKeyDefine::VIP_LEVEL, AttrKeyDefine::VIP_EXP})
        player.Set(key, 0);

    const auto& heroes = player.tables.GetAll<role_proto>();
    auto& team = player.Of<Teams>().heroes[1];
    // Rows wrap around at the end of the table: with 10 rows and firstHero 8, the slots get rows
    // 8, 9, 0, 1 and so on. The limit by the number of rows keeps a hero from being added twice,
    // and an empty table from reaching the division by zero.
    for (std::size_t i = 0; i < std::min(team.size(), heroes.size()); ++i) {
        const role_proto& hero = *heroes[(firstHero + i) % heroes.size()];
        team[i] = player.possessions.AddHero(hero.Id, hero.star).sid();
        if (i == 0) info.set_img(player.tables.GetOrEmpty<role_model_res>(hero.Id).c_role_icon);
    }
    // Use them in all attacking teams. Heroes that defend can't do anything else.
    constexpr int attacks = 1;
    for (const team_proto* each : player.tables.GetAll<team_proto>())
        if (each->team_type == attacks) player.Of<Teams>().heroes[each->Id] = team;
    constexpr int classScroll = 1050008;
    player.Give({{CurrencyDefine::Gold, 50'000},
                 {CurrencyDefine::Diamond, 500},
                 {CurrencyDefine::RoleExp, 5'000},
                 {CurrencyDefine::RoleGrade, 50},
                 {CurrencyDefine::LotteryNormal, 11},
                 {CurrencyDefine::LotterySupreme, 1},
                 {classScroll, 20}},
                nullptr);
}

}  // namespace Practice
