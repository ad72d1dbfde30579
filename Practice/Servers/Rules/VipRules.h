#pragma once

#include <cstdint>

namespace Practice {

class Player;

// Whoever spends diamonds rises.
void GiveVipPoints(Player& player, std::int64_t points);

}  // namespace Practice
