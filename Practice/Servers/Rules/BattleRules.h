#pragma once

#include "Hotfix/Config/Rows/Levels.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// A battle of one of the player's teams, for all features that have levels. He gets the level's rewards, and
// what happened is told after the reply. Refuses the request when one side has nobody to fight.
void Fight(Player& player, const Hotfix::LevelRow& level, int levelType, int team, Player::Rewards* rewards);

}  // namespace Practice
