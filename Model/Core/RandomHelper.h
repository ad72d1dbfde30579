#pragma once

#include "Engine/Core/Random.h"

namespace Model {

// Random numbers that the server needn't reproduce. Battles have their own seeded generators.
class RandomHelper {
public:
    // Returns a number from `lower` to `upper` - 1, or `lower` if both are equal.
    static int RandomNumber(int lower, int upper) { return Engine::RandomInt(lower, upper); }
    static std::uint64_t RandUInt64() { return Engine::RandomBits(); }
    static std::int64_t RandInt64() { return static_cast<std::int64_t>(Engine::RandomBits()); }
};

}  // namespace Model
