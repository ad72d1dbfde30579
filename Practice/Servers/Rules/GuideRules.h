#pragma once

#include <map>

namespace Practice {

// A player's progress in the tutorial.
struct Guides {
    static constexpr int Begun = 1, Finished = 2;
    std::map<int, int> states;  // by guide; 0: hasn't begun
};

}  // namespace Practice
