/*
 * Offers rounding division, interpolation, roots and trigonometry on plain integers. The inline
 * functions do their arithmetic in the wrapping types and unwrap the result, so overflow wraps and
 * a zero divisor gives 0.
 */
#pragma once

#include "Model/FixedPoint/VFactor.h"

namespace FixedPoint {

// Integer functions. Angles are in radians; the results have the denominator 10000.
class IntMath {
public:
    static Long Divide(Long a, Long b) { return FixedPoint::Divide(Int64(a), Int64(b)).value; }
    static Int Divide(Int a, Int b) { return FixedPoint::Divide(Int32(a), Int32(b)).value; }
    static Long Clamp(Long a, Long min, Long max) { return a < min ? min : a > max ? max : a; }
    static Long Max(Long a, Long b) { return std::max(a, b); }
    static Int Max(Int a, Int b) { return std::max(a, b); }
    static Int Max(Int a, Int b, Int c) { return std::max({a, b, c}); }
    // Also true for 0, which has no bit to clear.
    static bool IsPowerOfTwo(Int x) { return (x & (Int32(x) - 1).value) == 0; }
    static Int CeilPowerOfTwo(Int x);

    // Rounds down. Returns 0 for negative numbers.
    static Long SqrtLong(Long a);
    // Keeps the low 32 bits, so roots above the range of Int wrap.
    static Int Sqrt(Long a) { return Int32(SqrtLong(a)).value; }

    static VFactor sin(Long nom, Long den);
    static VFactor cos(Long nom, Long den);
    static void sincos(VFactor& s, VFactor& c, Long nom, Long den);
    static void sincos(VFactor& s, VFactor& c, const VFactor& angle) { sincos(s, c, angle.nom, angle.den); }
    static VFactor acos(Long nom, Long den);
    static VFactor atan2(Int y, Int x);

    static Long Lerp(Long src, Long dest, Long nom, Long den) {
        // Divides once, at the end: from 10 to 20 by 1/4 is 50 / 4, rounded to 13. The fraction
        // isn't clamped, and a zero `den` gives 0, not `src`.
        return FixedPoint::Divide(Int64(src) * den + (Int64(dest) - src) * nom, Int64(den)).value;
    }
    static Int Lerp(Int src, Int dest, Int nom, Int den) {
        return FixedPoint::Divide(Int32(src) * den + (Int32(dest) - src) * nom, Int32(den)).value;
    }
};

}  // namespace FixedPoint
