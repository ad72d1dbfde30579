#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <type_traits>

#include "Engine/Core/Maths.h"

// Arithmetic that rounds and overflows like the game server. Battles and previews must get exactly its
// numbers, so rules use these functions instead of casts and integer operators. Floats are single precision
// at every step.
namespace Hotfix::Arithmetic {

// Wraps around on overflow.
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

// Returns the low 32 bits.
constexpr std::int32_t ToInt(std::int64_t value) { return static_cast<std::int32_t>(value); }
// Truncates toward zero. Values out of range give the nearest limit, NaN gives 0.
inline std::int32_t ToInt(float value) { return Engine::ToInt(value); }
inline std::int64_t ToLong(double value) {
    constexpr double end = 9223372036854775808.0;
    if (std::isnan(value)) return 0;
    if (value >= end) return INT64_MAX;
    return value <= -end ? INT64_MIN : static_cast<std::int64_t>(value);
}

constexpr float ToFloat(std::int64_t value) { return static_cast<float>(value); }

// Rounds halves to the nearest even number.
inline std::int64_t Round(double value) { return ToLong(Engine::RoundHalfToEven(value)); }

}  // namespace Hotfix::Arithmetic
