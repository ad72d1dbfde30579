#pragma once

#include <cstdint>

namespace Practice {

class Player;

// Whatever gives CurrencyDefine::ApScore calls it: the score counts apart from the points in the bag, which
// are spent.
void GiveSeasonScore(Player& player, std::int64_t count);

// The counters of a season that is over begin anew; before they are told.
void KeepSeason(Player& player);

}  // namespace Practice
