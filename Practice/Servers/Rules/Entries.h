#pragma once

#include <map>

#include "Practice/Servers/Rules/BattleRules.h"

namespace Practice {

// The entries that a player has for one type of levels (LevelDefine), as the server counts them.
struct Entries {
    int count = 0, time = 0;      // when they were filled up last
    int bought = 0, buyTime = 0;  // today

    // Filled up by now. A new player has all.
    static Entries& Of(Player& player, int levelType);
    static int CostOf(Player& player, int levelType);  // of a battle

    // What most replies carry.
    template <class Reply>
    void Tell(Reply& reply) const {
        reply.set_count(count);
        reply.set_time(time);
        reply.set_buy_count(bought);
        reply.set_buy_time(buyTime);
    }
};

// A battle that costs entries, whoever wins. Refused without them.
template <class Reply>
bool FightForEntries(Player& player, const Hotfix::LevelRow& level, int levelType, int team, Reply& reply) {
    Entries& entries = Entries::Of(player, levelType);
    const int cost = Entries::CostOf(player, levelType);
    RefuseUnless(entries.count >= cost, Refusal::NotEnough);
    const bool won = FightFor(reply, player, level, levelType, team);
    entries.count -= cost;
    reply.set_time(entries.time);
    reply.set_count(entries.count);
    return won;
}

}  // namespace Practice
