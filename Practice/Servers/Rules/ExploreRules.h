#pragma once

#include <array>
#include <map>
#include <string>

namespace Practice {

class Player;

struct Levels {
    int passed = 0;   // the last main level that was passed
    int chapter = 0;  // that the player has entered; 0: the newest one
};

// The main level that earns idle rewards, and since when.
struct Idling {
    int level = 0, since = 0;
};

// Returns how often the player has earned idle rewards since then. `interval` is an id in ConstProtoDefine.
// Includes the bonus of his VIP level. Rewards stop accumulating after LINE_OFF_TIME seconds.
std::int64_t TimesEarned(Player& player, int since, int interval);

struct Teams {
    static constexpr int Count = 7;
    static constexpr std::size_t Size = 5;
    std::map<int, std::array<std::string, Size>> heroes;  // sids by team and position
};

}  // namespace Practice
