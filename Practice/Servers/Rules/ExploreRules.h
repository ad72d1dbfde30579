#pragma once

#include <array>
#include <map>
#include <string>

namespace Practice {

class Player;

struct Levels {
    int passed = 0;   // the last main level
    int chapter = 0;  // that the player has entered; 0: as far as he has come
};

// The main level on which rewards gather, and since when.
struct Idling {
    int level = 0, since = 0;
};

// How often since then a level has paid what it gives each interval (ConstProtoDefine), with what the
// player's VIP level adds. Who stays away for too long gets no more.
std::int64_t TimesEarned(Player& player, int since, int interval);

struct Teams {
    static constexpr int Count = 7;
    static constexpr std::size_t Size = 5;
    std::map<int, std::array<std::string, Size>> heroes;  // of each team, by position
};

}  // namespace Practice
