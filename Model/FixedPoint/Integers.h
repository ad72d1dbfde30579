#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>

// Arithmetic with the same results on all devices. Lengths are in thousandths of a world unit, angles are
// fractions of integers. For rules about positions on which several devices must agree. The current battles
// have no such rules, so that nothing uses this yet.
namespace FixedPoint {

using Int = std::int32_t;
using Long = std::int64_t;

// An integer whose results wrap around on overflow.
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
    // Truncates toward zero. Returns 0 if the divisor is 0.
    friend constexpr Wrapping operator/(Wrapping a, Wrapping b) {
        if (b.value == 0) return 0;
        return b.value == -1 ? -a : Wrapping(a.value / b.value);
    }
};
// Rounds to the nearest integer, halves away from zero.
template <class T>
constexpr Wrapping<T> Divide(Wrapping<T> a, Wrapping<T> b) {
    const Wrapping<T> half = b.value / 2;
    return ((a.value < 0) != (b.value < 0) ? a - half : a + half) / b;
}
using Int32 = Wrapping<Int>;
using Int64 = Wrapping<Long>;

// Converts between floats and thousandths. Rounds halves to even.
Int FromFloat(float units);
constexpr float ToFloat(Int thousandths) { return static_cast<float>(thousandths) * 0.001f; }

}  // namespace FixedPoint
