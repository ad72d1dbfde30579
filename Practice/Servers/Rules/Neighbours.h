#pragma once

#include "Practice/Servers/GameWorld.h"

namespace Practice {

// Who lives in the practice world, so that nobody is alone there: friends to find, voices on the board, names
// in a ranking. They are players like all others, but never log in.
std::vector<Player*> Neighbours(GameWorld& world);

// What a new player finds: a few heroes, from this place of their table on, and enough to improve them at
// once.
void Welcome(Player& player, const std::string& name, std::size_t firstHero = 0);

}  // namespace Practice
