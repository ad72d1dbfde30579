#pragma once

#include <cstdint>

namespace Hotfix {

// The generator that every chance of a battle is drawn from. The server draws from the same one: neither its
// numbers nor the order of the draws may change. They have 15 bits, so one of 2, 4, 8 … 65536 is always 0.
class MyRandom {
public:
    explicit MyRandom(std::int64_t seed);

    // From 0 to n − 1. Throws std::out_of_range unless n is positive.
    int Next(int n);
    int Next(int lower, int upper);

    std::int64_t State() const { return seed; }

private:
    int Step();
    std::int64_t seed;
};

}  // namespace Hotfix
