#pragma once

#include "Hotfix/Config/Rows/Levels.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// A battle of one of the player's teams, for all features that have levels. If he wins, he gets the level's
// rewards. What happened is told after the reply. Refuses the request when one side has nobody to fight.
//
// A boss may have been hurt before: `lost` says how much health it lacks, and afterwards also what it lost in
// this battle.
bool Fight(Player& player, const Hotfix::LevelRow& level, int levelType, int team, Player::Rewards* rewards,
           std::int64_t* lost = nullptr);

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
