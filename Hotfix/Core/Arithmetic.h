#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <type_traits>

#include "Engine/Core/Maths.h"

// How the game server's rules round and wrap. Battles and previews must come to its very numbers, so rules
// use these operations instead of casts and plain integer arithmetic. Floats are single precision at every
// step.
namespace Hotfix::Arithmetic {

// Sums and products of one width; what doesn't fit wraps around.
template <std::signed_integral T>
constexpr T Add(T a, T b) {
    using Unsigned = std::make_unsigned_t<T>;
    return static_cast<T>(static_cast<Unsigned>(a) + static_cast<Unsigned>(b));
}
template <std::signed_integral T>
constexpr T Subtract(T a, T b) {
    using Unsigned = std::make_unsigned_t<T>;
    return static_cast<T>(static_cast<Unsigned>(a) - static_cast<Unsigned>(b));
}
template <std::signed_integral T>
constexpr T Multiply(T a, T b) {
    using Unsigned = std::make_unsigned_t<T>;
    return static_cast<T>(static_cast<Unsigned>(a) * static_cast<Unsigned>(b));
}

// The low half of a long.
constexpr std::int32_t ToInt(std::int64_t value) { return static_cast<std::int32_t>(value); }
// Truncates toward zero. What is out of range gives the nearest end, what is no number zero.
inline std::int32_t ToInt(float value) { return Engine::ToInt(value); }
inline std::int64_t ToLong(double value) {
    constexpr double end = 9223372036854775808.0;
    if (std::isnan(value)) return 0;
    if (value >= end) return INT64_MAX;
    return value <= -end ? INT64_MIN : static_cast<std::int64_t>(value);
}

// The nearest single.
constexpr float ToFloat(std::int64_t value) { return static_cast<float>(value); }

// Halves go to the even neighbour.
inline std::int64_t Round(double value) { return ToLong(Engine::RoundHalfToEven(value)); }

}  // namespace Hotfix::Arithmetic
