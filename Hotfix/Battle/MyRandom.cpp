/*
 * A linear congruential generator with 48 bits of state and the constants of java.util.Random,
 * which draws 15 bits per step.
 */
#include "Hotfix/Battle/MyRandom.h"

#include <stdexcept>

#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {
constexpr std::int64_t LARGE_PRIME = 25214903917;
constexpr std::int64_t SMALL_PRIME = 11;
constexpr std::int64_t Mask = (std::int64_t{1} << 48) - 1;
}  // namespace

MyRandom::MyRandom(std::int64_t start) : seed((start & Mask) ^ LARGE_PRIME) {}

int MyRandom::Step() {
    const std::int64_t product = Add(Multiply(seed, LARGE_PRIME), SMALL_PRIME);
    seed = product & Mask;
    // Takes bits 17 to 31, which gives 0 to 32767.
    return static_cast<int>((product >> 17) & 0x7FFF);
}

int MyRandom::Next(int n) {
    if (n <= 0) throw std::out_of_range("n must be positive, not " + std::to_string(n));
    // For 131072 this is the drawn number >> 14, so 0 or 1.
    if ((n & -n) == n) return static_cast<int>((std::int64_t{n} * Step()) >> 31);
    for (;;) {
        const int drawn = Step();
        const int value = drawn % n;
        // With draws up to 32767 the sum can't overflow, so a call takes exactly one step: n = 10
        // and 27 give 7.
        if (Add(Subtract(n - 1, value), drawn) >= 0) return value;
    }
}

// `upper` is excluded: (3, 6) gives 3 to 5.
int MyRandom::Next(int lower, int upper) { return Add(lower, Next(Subtract(upper, lower))); }

}  // namespace Hotfix
