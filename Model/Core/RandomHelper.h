#pragma once

#include "Engine/Core/Random.h"

namespace Model {

// Chance that no server has to follow; fights draw from their own seeded numbers.
class RandomHelper {
public:
    // From `lower` up to but not including `upper`; `lower` when they are equal.
    static int RandomNumber(int lower, int upper) { return Engine::RandomInt(lower, upper); }
    static std::uint64_t RandUInt64() { return Engine::RandomBits(); }
    static std::int64_t RandInt64() { return static_cast<std::int64_t>(Engine::RandomBits()); }
};

}  // namespace Model
