#pragma once

#include <map>

namespace Practice {

// How far a player is in the tutorial.
struct Guides {
    static constexpr int Begun = 1, Finished = 2;
    std::map<int, int> states;  // 0 is one that he hasn't begun
};

}  // namespace Practice
