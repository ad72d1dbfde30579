#pragma once

#include <cstdint>

// The client's one source of chance for everything that no server has to follow. Main thread only.
namespace Engine {

// From min up to but not including max; min when they are equal. Throws std::invalid_argument when max is
// the smaller one.
std::int32_t RandomInt(std::int32_t min, std::int32_t max);
std::uint64_t RandomBits();
// Starts the source anew, so that a test gets the same draws each time.
void SeedRandom(std::uint64_t seed);

}  // namespace Engine
