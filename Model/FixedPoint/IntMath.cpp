/*
 * Computes roots, powers of two and angle functions for fixed-point code. The angle functions read
 * tables that are filled with floating-point maths on first use and then only indexed with
 * integers. Entries are scaled by `factor`, which is also the denominator of the results.
 */
#include "Model/FixedPoint/IntMath.h"

#include <array>
#include <bit>
#include <cmath>
#include <numbers>

#include "Engine/Core/Maths.h"

namespace FixedPoint {
namespace {

constexpr Long factor = 10000;

Int Scaled(double value) { return static_cast<Int>(std::lround(value * factor)); }

// 4096 steps for a full turn.
constexpr Long turnSteps = 4096;
struct SinCosLookupTable {
    std::array<Int, turnSteps> sin_table{}, cos_table{};
    SinCosLookupTable() {
        for (std::size_t i = 0; i < turnSteps; ++i) {
            const double angle = 2 * std::numbers::pi * static_cast<double>(i) / turnSteps;
            sin_table[i] = Scaled(std::sin(angle));
            cos_table[i] = Scaled(std::cos(angle));
        }
    }
    static std::size_t getIndex(Long nom, Long den) {
        // A quarter turn, 15708 / 10000, gives step 1024. The mask in the next line wraps full
        // turns and negative angles: -1024 becomes 3072.
        const Long step = (Int64(nom) * (turnSteps * factor) / (Int64(den) * VFactor::twoPi.nom)).value;
        return static_cast<std::size_t>(step & (turnSteps - 1));
    }
};
const SinCosLookupTable& Turns() {
    static const SinCosLookupTable table;
    return table;
}

constexpr Long acosHalf = 512;
const std::array<Int, 2 * acosHalf + 1>& AcosLookupTable() {
    static const auto table = [] {
        std::array<Int, 2 * acosHalf + 1> all{};
        for (std::size_t i = 0; i < all.size(); ++i)
            all[i] = Scaled(std::acos((static_cast<double>(i) - acosHalf) / acosHalf));
        return all;
    }();
    return table;
}

// Indexed by the ratio of x and y.
constexpr std::size_t atanSide = 128;
const std::array<Int, atanSide * atanSide>& Atan2LookupTable() {
    static const auto table = [] {
        std::array<Int, atanSide * atanSide> all{};
        // Starts at 1, so that the entry for (0, 0) stays 0. The row is the height and the column
        // the width.
        for (std::size_t i = 1; i < all.size(); ++i)
            all[i] = Scaled(std::atan2(static_cast<double>(i / atanSide), static_cast<double>(i % atanSide)));
        return all;
    }();
    return table;
}

}  // namespace

Int FromFloat(float units) {
    // Clamps values that are out of range.
    return Engine::ToInt(static_cast<float>(Engine::RoundHalfToEven(units * 1000.0f)));
}

Int IntMath::CeilPowerOfTwo(Int x) {
    // Subtracting 1 first keeps exact powers: 8 stays 8, while 5 becomes 4, fills up to 7 and ends
    // as 8. For 0 the bits wrap around and the result is 0.
    std::uint32_t bits = static_cast<std::uint32_t>(x) - 1;
    for (const int shift : {1, 2, 4, 8, 16}) bits |= bits >> shift;
    return static_cast<Int>(bits + 1);
}

Long IntMath::SqrtLong(Long a) {
    if (a <= 0) return 0;
    std::uint64_t rest = static_cast<std::uint64_t>(a), root = 0;
    // Finds the root bit by bit, with `digit` running through the powers of four. For 10, digit 4
    // leaves 6, digit 1 leaves 1, and the root is 3.
    for (std::uint64_t digit = std::uint64_t{1} << 62; digit != 0; digit >>= 2) {
        const bool fits = rest >= root + digit;
        if (fits) rest -= root + digit;
        root = (root >> 1) + (fits ? digit : 0);
    }
    return static_cast<Long>(root);
}

VFactor IntMath::sin(Long nom, Long den) {
    return {Turns().sin_table[SinCosLookupTable::getIndex(nom, den)], factor};
}
VFactor IntMath::cos(Long nom, Long den) {
    return {Turns().cos_table[SinCosLookupTable::getIndex(nom, den)], factor};
}
void IntMath::sincos(VFactor& s, VFactor& c, Long nom, Long den) {
    s = sin(nom, den);
    c = cos(nom, den);
}

VFactor IntMath::acos(Long nom, Long den) {
    const Int64 place = FixedPoint::Divide(Int64(nom) * acosHalf, Int64(den)) + acosHalf;
    // The clamp catches ratios slightly beyond 1 or -1, which would index outside the table. A
    // zero denominator gives the middle entry, a quarter turn.
    return {AcosLookupTable()[static_cast<std::size_t>(Clamp(place.value, 0, 2 * acosHalf))], factor};
}

VFactor IntMath::atan2(Int y, Int x) {
    // Widens before `abs`, because the smallest Int has no positive counterpart.
    const Long height = std::abs(Long{y}), width = std::abs(Long{x}), longer = std::max(height, width);
    const auto place = [longer](Long side) {
        return static_cast<std::size_t>(Divide(side * Long{atanSide - 1}, longer));
    };
    const Long first = Atan2LookupTable()[place(height) * atanSide + place(width)];
    // The table covers one quadrant; the signs mirror it. For y = 1, x = -1 the entry is 7854 and
    // the result 31416 - 7854 = 23562.
    const Long upper = x < 0 ? VFactor::pi.nom - first : first;
    return {y < 0 ? -upper : upper, factor};
}

}  // namespace FixedPoint
