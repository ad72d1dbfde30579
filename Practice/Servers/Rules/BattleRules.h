#pragma once

#include <map>

#include "Hotfix/Config/Rows/Levels.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// Health that enemies have left, by id in monster_case.
using EnemyHealth = std::map<int, std::int64_t>;

// The initial state of a battle, as far as it isn't the usual one. Fight updates the health in it.
struct BattleSetup {
    EnemyHealth enemyHealth;  // enemies that aren't in it have full health
    // Health that the boss, the first enemy, has lost so far.
    std::int64_t bossLost = 0;
    std::vector<int> heroBuffs, enemyBuffs;
};

// Lets one of the player's teams fight a level of any feature. Returns true if he wins: then he gets the
// rewards. Pushes the battle after the reply. Refuses the request if one side has no units.
bool Fight(Player& player, const Hotfix::LevelRow& level, int levelType, int team, Player::Rewards* rewards,
           BattleSetup* setup = nullptr);

// The same for a reply with the field `is_win`.
template <class Reply>
bool FightFor(Reply& reply, Player& player, const Hotfix::LevelRow& level, int levelType, int team) {
    const bool won = Fight(player, level, levelType, team, reply.mutable_rewards());
    reply.set_is_win(won ? 0 : 1);
    return won;
}

// Returns the parts that the boss has lost in the player's last battle.
const std::vector<int>& BrokenParts(Player& player);

}  // namespace Practice
