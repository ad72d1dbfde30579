/*
 * Answers a client's requests to list the wheels, spin one, refill one and read the log of wins.
 * WheelOf hands out the stored wheel and fills it on first use; Spin and Refresh change it in
 * place and then push the whole of it to the client. Wheels are kept for the player, whereas the
 * logs of wins are kept for the world, one for each type of wheel.
 */
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Proto/turntable.pb.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Neighbours.h"

// The wheels of fortune.
namespace Practice {

using namespace Hotfix;

namespace {

constexpr int places = 8;

struct Wheels {
    std::map<int, turntable_info> byType;
};
struct Winners {
    std::map<int, std::vector<turntable_log>> byType;
};

// A prize's id begins with the type of its wheel.
std::vector<const turntable_drop_list*> PrizesOf(Player& player, int type) {
    std::vector<const turntable_drop_list*> prizes;
    for (const auto* prize : player.tables.GetAll<turntable_drop_list>()) {
        // Integer division drops the last two digits, so prize 312 belongs to wheel 3.
        if (prize->Id / 100 == type) prizes.push_back(prize);
    }
    return prizes;
}

// Fills a wheel with random prizes, each of them once.
void Refill(Player& player, turntable_info& wheel) {
    // Restarts the period that Refresh compares with free_time.
    wheel.set_last_refresh_time(player.world.Now());
    // The draw counts go with the old items, so a prize that had reached its limit can be won
    // again if it is picked anew.
    wheel.clear_turntable_items();
    auto prizes = PrizesOf(player, wheel.type_id());
    // With fewer prizes than places the wheel stays shorter: five prizes fill places 1 to 5.
    for (int place = 1; place <= places && !prizes.empty(); ++place) {
        const auto* prize = player.world.Pick(prizes, [](const auto*) { return 1; });
        std::erase(prizes, prize);
        auto& item = *wheel.add_turntable_items();
        item.set_group_id(place);
        item.set_loot_id(prize->Id);
    }
}

turntable_info& WheelOf(Player& player, int type) {
    player.Find<turntable_proto>(type);
    turntable_info& wheel = player.Of<Wheels>().byType[type];
    // A new entry has type 0, protobuf's default, which marks a wheel that hasn't been filled.
    // Later calls return the same wheel with its draw counts.
    if (wheel.type_id() == 0) {
        wheel.set_type_id(type);
        Refill(player, wheel);
    }
    return wheel;
}

void PushWheel(Player& player, const turntable_info& wheel) {
    update_turntable_info_s2c message;
    *message.add_turntable_infos() = wheel;
    player.Push(message);
}

void LogWin(std::vector<turntable_log>& wins, const Player& winner, const turntable_drop_list& prize,
            int time) {
    if (prize.log == 0) return;
    auto& win = wins.emplace_back();
    win.set_player_name(winner.Info().player_name());
    win.set_item_tid(prize.item_id);
    win.set_item_num(prize.num);
    win.set_get_time(time);
}

// Returns the log of wins. It begins with some of the neighbours.
std::vector<turntable_log>& WinnersOf(Player& player, int type) {
    // The first request for a type creates its log, whether it comes from GetWinners or from a win
    // in Spin.
    const auto [winners, isNew] = player.world.Of<Winners>().byType.try_emplace(type);
    if (!isNew) return winners->second;
    const auto neighbours = Neighbours(player.world);
    // Starting at the type lets wheels begin with different neighbours: with five of them, wheel 3
    // takes numbers 3, 4, 0, 1 and so on. The position also advances for prizes that LogWin leaves
    // out.
    std::size_t next = static_cast<std::size_t>(type);
    for (const auto* prize : PrizesOf(player, type)) {
        LogWin(winners->second, *neighbours[next++ % neighbours.size()], *prize, player.world.Now() - 3600);
    }
    return winners->second;
}

void GetWheels(Player& player, const get_turntable_info_c2s&, get_turntable_info_s2c&) {
    for (const auto* row : player.tables.GetAll<turntable_proto>())
        PushWheel(player, WheelOf(player, row->Id));
}

void Spin(Player& player, const draw_turntable_c2s& request, draw_turntable_s2c& reply) {
    turntable_info& wheel = WheelOf(player, request.type_id());
    const auto& rule = player.Find<turntable_proto>(wheel.type_id());
    // Draw type 0 is a single spin, and other values are ten.
    const int times = request.draw_type() == 0 ? 1 : 10;
    player.Pay(times == 1 ? rule.one_turntable : rule.ten_turntable);
    for (int i = 0; i < times; ++i) {
        // Collected anew for each spin, because a win in this request can use up an item. With
        // max_num 2, an item that was drawn twice is left out; max_num 0 sets no limit.
        std::vector<turntable_item*> open;
        for (auto& item : *wheel.mutable_turntable_items()) {
            const int most = player.Find<turntable_drop_list>(item.loot_id()).max_num;
            if (most == 0 || item.draw_num() < most) open.push_back(&item);
        }
        turntable_item& won = *player.world.Pick(open, [&](const turntable_item* item) {
            return player.Find<turntable_drop_list>(item->loot_id()).weight;
        });
        // The item belongs to the stored wheel, so the count still holds for later requests.
        won.set_draw_num(won.draw_num() + 1);
        reply.add_group_ids(won.group_id());
        const auto& prize = player.Find<turntable_drop_list>(won.loot_id());
        player.Give({{prize.item_id, prize.num}}, nullptr);
        LogWin(WinnersOf(player, wheel.type_id()), player, prize, player.world.Now());
    }
    // One call after the loop passes the number of spins.
    player.Give(rule.turntable_score, nullptr, times);
    PushWheel(player, wheel);
}

void Refresh(Player& player, const refresh_turntable_c2s& request, refresh_turntable_s2c&) {
    turntable_info& wheel = WheelOf(player, request.type_id());
    const auto& rule = player.Find<turntable_proto>(wheel.type_id());
    // Must come before Refill, which resets the time. After a refill at 1000 with free_time 600, a
    // refresh at 1599 is paid and one at 1600 is free.
    if (player.world.Now() < wheel.last_refresh_time() + rule.free_time) player.Pay(rule.refresh_cast);
    Refill(player, wheel);
    PushWheel(player, wheel);
}

void GetWinners(Player& player, const get_turntable_logs_c2s& request, get_turntable_logs_s2c& reply) {
    const auto& wins = WinnersOf(player, request.type_id());
    const int count = static_cast<int>(wins.size());
    // The sequence is the number of wins that the client has already. With 10 wins and sequence 7,
    // entries 7 to 9 are sent, and the 10 returned below is where the next request continues. A
    // negative sequence begins at 0, and one beyond the end sends nothing.
    for (int i = std::clamp(request.sequence(), 0, count); i < count; ++i) *reply.add_logs() = wins[i];
    reply.set_max_sequence(count);
}

}  // namespace

void RegisterTurntableRules(Rulebook& rules) {
    rules.On(GetWheels);
    rules.On(Spin);
    rules.On(Refresh);
    rules.On(GetWinners);
}

}  // namespace Practice
