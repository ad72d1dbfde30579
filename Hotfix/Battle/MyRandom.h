#pragma once

#include <cstdint>

namespace Hotfix {

// The random generator of a battle. The server uses the same one, so that neither its values nor the order of
// calls may change. It has 15 bits: for n = 2, 4, 8 … 65536 it always returns 0.
class MyRandom {
public:
    explicit MyRandom(std::int64_t seed);

    // Returns a number from 0 to n − 1. Throws std::out_of_range unless n is positive.
    int Next(int n);
    int Next(int lower, int upper);

    std::int64_t State() const { return seed; }

private:
    int Step();
    std::int64_t seed;
};

}  // namespace Hotfix
