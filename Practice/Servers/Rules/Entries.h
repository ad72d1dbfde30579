#pragma once

#include <map>

#include "Practice/Servers/Rules/BattleRules.h"

namespace Practice {

// A player's entries for a type of levels (LevelDefine). Battles cost entries, which are refilled later.
struct Entries {
    int count = 0, time = 0;      // of the last refill
    int bought = 0, buyTime = 0;  // today, and when the last one was bought

    // Returns the entries after all refills that are due. A new player has all entries.
    static Entries& Of(Player& player, int levelType);
    static int CostOf(Player& player, int levelType);  // of a battle

    // Sets the fields that most replies have.
    template <class Reply>
    void Fill(Reply& reply) const {
        reply.set_count(count);
        reply.set_time(time);
        reply.set_buy_count(bought);
        reply.set_buy_time(buyTime);
    }
};

// Fights a battle that costs entries, even if it is lost. Refuses the request if there aren't enough.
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
