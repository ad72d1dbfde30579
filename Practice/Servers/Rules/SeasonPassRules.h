#pragma once

#include <cstdint>

namespace Practice {

class Player;

// Call this for all CurrencyDefine::ApScore that a player gets. The season's score isn't the number of points
// in the bag, which can be spent.
void GiveSeasonScore(Player& player, std::int64_t count);

// Resets the counters after the end of a season. Call this before sending them.
void UpdateSeason(Player& player);

}  // namespace Practice
