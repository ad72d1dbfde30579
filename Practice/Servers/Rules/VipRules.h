#pragma once

#include <cstdint>

namespace Practice {

class Player;

// Gives VIP points, and the levels that they reach. Spending diamonds brings points.
void GiveVipPoints(Player& player, std::int64_t points);

}  // namespace Practice
