#pragma once

#include <map>

#include "Hotfix/Config/Rows/Levels.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// How much the enemies have left, by monster_case.
using EnemyHealth = std::map<int, std::int64_t>;

// What a battle begins with besides its level.
struct BattleSetup {
    EnemyHealth enemyHealth;  // who isn't in it is well; afterwards all are, as the battle left them
    // What the boss lacks, which stands first; afterwards also what it lost in this battle.
    std::int64_t bossLost = 0;
    std::vector<int> heroBuffs, enemyBuffs;
};

// A battle of one of the player's teams, for all features that have levels. If he wins, he gets the level's
// rewards. What happened is told after the reply. Refuses the request when one side has nobody to fight.
bool Fight(Player& player, const Hotfix::LevelRow& level, int levelType, int team, Player::Rewards* rewards,
           BattleSetup* setup = nullptr);

// The same for a reply that says who won.
template <class Reply>
bool FightFor(Reply& reply, Player& player, const Hotfix::LevelRow& level, int levelType, int team) {
    const bool won = Fight(player, level, levelType, team, reply.mutable_rewards());
    reply.set_is_win(won ? 0 : 1);
    return won;
}

// The parts that the player's last battle has broken of its boss.
const std::vector<int>& BrokenParts(Player& player);

}  // namespace Practice
