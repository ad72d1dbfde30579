#pragma once

#include "Practice/Servers/GameWorld.h"

namespace Practice {

// Returns simulated players, so that nobody is alone in the practice world: they can become friends, write on
// the board and appear in rankings. They are normal players who never log in.
std::vector<Player*> Neighbours(GameWorld& world);

// Gives a new player a name, a team of heroes and enough items to improve them immediately. `firstHero` is a
// row of the table of heroes.
void Welcome(Player& player, const std::string& name, std::size_t firstHero = 0);

}  // namespace Practice
