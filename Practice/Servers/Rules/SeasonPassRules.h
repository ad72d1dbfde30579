#pragma once

#include <cstdint>

namespace Practice {

class Player;

// Whatever gives CurrencyDefine::ApScore calls it: the score is no item in the bag.
void GiveSeasonScore(Player& player, std::int64_t count);

}  // namespace Practice
