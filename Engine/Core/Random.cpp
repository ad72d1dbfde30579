/*
 * Serves every number from one generator, which has a system seed until SeedRandom replaces it.
 */
#include "Engine/Core/Random.h"

#include <random>

namespace Engine {
namespace {

std::mt19937_64& Source() {
    static std::mt19937_64 source{std::random_device{}()};
    return source;
}

}  // namespace

std::int32_t RandomInt(std::int32_t min, std::int32_t max) {
    if (max < min) throw std::invalid_argument("RandomInt: max is less than min");
    // The distribution includes both ends, hence max - 1: 0 and 3 give 0, 1 or 2.
    return min == max ? min : std::uniform_int_distribution(min, max - 1)(Source());
}

std::uint64_t RandomBits() { return Source()(); }

void SeedRandom(std::uint64_t seed) { Source().seed(seed); }

}  // namespace Engine
