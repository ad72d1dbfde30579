#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>

// Arithmetic that gives the same result on every device. Lengths are whole thousandths of a world unit,
// angles fractions of whole numbers. For rules about places and ways on which several devices must agree.
// Those of today's battles know neither, so that nothing in the game needs it yet.
namespace FixedPoint {

using Int = std::int32_t;
using Long = std::int64_t;

// A whole number whose sums and products wrap around where they don't fit.
template <std::signed_integral T>
struct Wrapping {
    T value = 0;

    constexpr Wrapping() = default;
    constexpr Wrapping(std::integral auto number) : value(static_cast<T>(number)) {}

    friend constexpr Wrapping operator+(Wrapping a, Wrapping b) {
        __builtin_add_overflow(a.value, b.value, &a.value);
        return a;
    }
    friend constexpr Wrapping operator-(Wrapping a, Wrapping b) {
        __builtin_sub_overflow(a.value, b.value, &a.value);
        return a;
    }
    friend constexpr Wrapping operator*(Wrapping a, Wrapping b) {
        __builtin_mul_overflow(a.value, b.value, &a.value);
        return a;
    }
    constexpr Wrapping operator-() const { return Wrapping() - *this; }
    // Truncates toward zero; 0 for a divisor of 0.
    friend constexpr Wrapping operator/(Wrapping a, Wrapping b) {
        if (b.value == 0) return 0;
        return b.value == -1 ? -a : Wrapping(a.value / b.value);
    }
};
// To the nearest whole number, halves away from zero.
template <class T>
constexpr Wrapping<T> Divide(Wrapping<T> a, Wrapping<T> b) {
    const Wrapping<T> half = b.value / 2;
    return ((a.value < 0) != (b.value < 0) ? a - half : a + half) / b;
}
using Int32 = Wrapping<Int>;
using Int64 = Wrapping<Long>;

// The float nearest to thousandths, and back with halves to the even neighbour.
Int FromFloat(float units);
constexpr float ToFloat(Int thousandths) { return static_cast<float>(thousandths) * 0.001f; }

}  // namespace FixedPoint
