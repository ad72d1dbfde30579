/*
 * Represents numbers as fractions of two 64-bit integers, so that calculations round only when
 * they are turned into an integer or a float. Sums and products multiply the parts without
 * reducing them, so long chains grow until they wrap; strip() trades low bits for room.
 */
#pragma once

#include "Model/FixedPoint/Integers.h"

namespace FixedPoint {

// The fraction nom / den. Only strip() reduces it.
struct VFactor {
    Long nom = 0, den = 1;

    static constexpr Long mask_ = INT64_MAX, upper_ = (1 << 24) - 1;
    static const VFactor zero, one, pi, twoPi;

    // Rounds halves away from zero, while integer() truncates: 7/2 gives 4 here and 3 there. Both
    // return 0 for a zero denominator.
    Int roundInt() const { return Int32(Divide(Int64(nom), Int64(den)).value).value; }
    Int integer() const { return Int32((Int64(nom) / den).value).value; }
    float single() const { return static_cast<float>(static_cast<double>(nom) / static_cast<double>(den)); }
    bool IsZero() const { return nom == 0; }
    // Compares the signs of both parts, since the denominator may be negative, too: -3/-4 is
    // positive.
    bool IsPositive() const { return nom != 0 && (nom > 0) == (den > 0); }
    bool IsNegative() const { return nom != 0 && (nom > 0) != (den > 0); }
    VFactor Inverse() const { return {den, nom}; }
    // Halves both numbers as long as both are large.
    void strip() {
        // Stops as soon as either part fits into 24 bits. A fraction with a negative part isn't
        // changed at all.
        while (nom > upper_ && den > upper_) {
            nom >>= 1;
            den >>= 1;
        }
    }

    VFactor operator-() const { return {(-Int64(nom)).value, den}; }
    friend VFactor operator+(const VFactor& a, const VFactor& b) {
        return {(Int64(a.nom) * b.den + Int64(b.nom) * a.den).value, (Int64(a.den) * b.den).value};
    }
    friend VFactor operator-(const VFactor& a, const VFactor& b) {
        return {(Int64(a.nom) * b.den - Int64(b.nom) * a.den).value, (Int64(a.den) * b.den).value};
    }
    friend VFactor operator+(const VFactor& a, Long n) {
        return {(Int64(a.nom) + Int64(a.den) * n).value, a.den};
    }
    friend VFactor operator-(const VFactor& a, Long n) {
        return {(Int64(a.nom) - Int64(a.den) * n).value, a.den};
    }
    friend VFactor operator*(const VFactor& a, Long n) { return {(Int64(a.nom) * n).value, a.den}; }
    friend VFactor operator/(const VFactor& a, Long n) { return {a.nom, (Int64(a.den) * n).value}; }
    // Multiplies and rounds.
    friend Int operator*(Int number, const VFactor& f) {
        return Int32(Divide(Int64(number) * f.nom, Int64(f.den)).value).value;
    }

    // Compares by cross-multiplying, so 1/2 equals 2/4 although the parts differ.
    friend bool operator==(const VFactor& a, const VFactor& b) {
        return (Int64(a.nom) * b.den).value == (Int64(b.nom) * a.den).value;
    }
    friend bool operator<(const VFactor& a, const VFactor& b) {
        const Long left = (Int64(a.nom) * b.den).value, right = (Int64(b.nom) * a.den).value;
        // Multiplying by denominators of different signs reverses the order. For 1/-2 < 1/3 the
        // products are 3 and -2, so it must test for greater.
        return (a.den > 0) == (b.den > 0) ? left < right : left > right;
    }
    friend bool operator>(const VFactor& a, const VFactor& b) { return b < a; }
    friend bool operator<=(const VFactor& a, const VFactor& b) { return !(b < a); }
    friend bool operator>=(const VFactor& a, const VFactor& b) { return !(a < b); }
    friend bool operator==(const VFactor& a, Long n) { return a == VFactor{n, 1}; }
    friend bool operator<(const VFactor& a, Long n) { return a < VFactor{n, 1}; }
    friend bool operator>(const VFactor& a, Long n) { return a > VFactor{n, 1}; }
};
// IntMath reads only `nom` of these angles and supplies the 10000 itself, so the denominators must
// stay as they are.
inline const VFactor VFactor::zero{0, 1}, VFactor::one{1, 1}, VFactor::pi{31416, 10000},
    VFactor::twoPi{62832, 10000};

}  // namespace FixedPoint
