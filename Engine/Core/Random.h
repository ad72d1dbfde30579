#pragma once

#include <cstdint>

// The client's random numbers, except for those that a server must reproduce. Main thread only.
namespace Engine {

// Returns a number in [min, max), or min if they are equal. Throws std::invalid_argument if max is less than
// min.
std::int32_t RandomInt(std::int32_t min, std::int32_t max);
std::uint64_t RandomBits();
// Seeds the generator, so that a test gets the same numbers each time.
void SeedRandom(std::uint64_t seed);

}  // namespace Engine
