/*
 * Integer vector maths in thousandths of a world unit, so that 1500 stands for 1.5 units. Floats
 * come in through FromFloat and go out through ToFloat; in between, sums and products go through
 * Int32 or Int64, and value takes the plain number back out. Scaling by a fraction uses VFactor.
 * VInt3 hands its horizontal measurements to VInt2 through xz(), whose y holds the z of the VInt3.
 * Equality and the hashes at the end let both vectors be keys of unordered containers.
 */
#pragma once

#include <span>
#include <string>

#include "Engine/Core/Maths.h"
#include "Model/FixedPoint/IntMath.h"

namespace FixedPoint {

// A length in thousandths of a world unit.
struct VInt {
    Int i = 0;

    VInt() = default;
    // The argument's type picks the unit: VInt(5) is 5 thousandths, while VInt(5.0f) is 5 units,
    // which is 5000. A double converts equally well to both and is rejected as ambiguous.
    explicit VInt(Int thousandths) : i(thousandths) {}
    explicit VInt(float units) : i(FromFloat(units)) {}
    float scalar() const { return ToFloat(i); }
    std::string ToString() const;

    VInt operator+(VInt o) const { return VInt((Int32(i) + o.i).value); }
    VInt operator-(VInt o) const { return VInt((Int32(i) - o.i).value); }
    bool operator==(const VInt&) const = default;
    static VInt Min(VInt a, VInt b) { return VInt(std::min(a.i, b.i)); }
    static VInt Max(VInt a, VInt b) { return VInt(std::max(a.i, b.i)); }
};

struct VInt3;

struct VInt2 {
    Int x = 0, y = 0;

    static VInt2 FromFloats(Engine::Vector2 units) { return {FromFloat(units.x), FromFloat(units.y)}; }
    Engine::Vector2 ToFloats() const { return {ToFloat(x), ToFloat(y)}; }
    static VInt2 FromInt3XZ(const VInt3& v);
    static VInt3 ToInt3XZ(const VInt2& v);

    VInt2 operator+(VInt2 o) const { return {(Int32(x) + o.x).value, (Int32(y) + o.y).value}; }
    VInt2 operator-(VInt2 o) const { return {(Int32(x) - o.x).value, (Int32(y) - o.y).value}; }
    VInt2 operator-() const { return VInt2() - *this; }
    VInt2 operator*(Int n) const { return {(Int32(x) * n).value, (Int32(y) * n).value}; }
    VInt2 operator*(const VFactor& f) const { return {x * f, y * f}; }
    VInt2 operator/(const VFactor& f) const { return *this * f.Inverse(); }
    bool operator==(const VInt2&) const = default;

    // The 32-bit versions overflow for large coordinates.
    Int sqrMagnitude() const { return Dot(*this, *this); }
    // Two squares of the largest 32-bit coordinate, 2147483647, still add up to less than 2^63. A
    // 32-bit result ends at length 46340, because 46341 squared is 2147488281.
    Long sqrMagnitudeLong() const { return DotLong(*this, *this); }
    static Int Dot(VInt2 a, VInt2 b) { return (Int32(a.x) * b.x + Int32(a.y) * b.y).value; }
    static Long DotLong(VInt2 a, VInt2 b) { return (Int64(a.x) * b.x + Int64(a.y) * b.y).value; }
    // Positive if b lies counterclockwise from a with y pointing up, zero if they are parallel,
    // and negated if the arguments are swapped: (1000, 0) and (0, 1000) give 1000000.
    static Long DetLong(VInt2 a, VInt2 b) { return (Int64(a.x) * b.y - Int64(a.y) * b.x).value; }
    static VInt2 Min(VInt2 a, VInt2 b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }
    static VInt2 Max(VInt2 a, VInt2 b) { return {std::max(a.x, b.x), std::max(a.y, b.y)}; }

    Int magnitude() const { return IntMath::Sqrt(sqrMagnitudeLong()); }
    VInt2 normalized() const;  // length 1000
    void Normalize() { *this = normalized(); }
    static VInt2 ClampMagnitude(VInt2 v, Int maxLength);
    // Rotates by `r` quarter turns.
    static VInt2 Rotate(VInt2 v, Int r);
    std::string ToString() const;
    Int GetHashCode() const { return (Int32(x) * 49157 + Int32(y) * 98317).value; }
};

struct VInt3 {
    Int x = 0, y = 0, z = 0;

    static constexpr Int Precision = 1000;
    static const VInt3 zero, one, half, forward, up, right;

    static VInt3 FromFloats(Engine::Vector3 units) {
        return {FromFloat(units.x), FromFloat(units.y), FromFloat(units.z)};
    }
    Engine::Vector3 vec3() const { return {ToFloat(x), ToFloat(y), ToFloat(z)}; }
    VInt2 xz() const { return {x, z}; }

    VInt3 operator+(const VInt3& o) const {
        return {(Int32(x) + o.x).value, (Int32(y) + o.y).value, (Int32(z) + o.z).value};
    }
    VInt3 operator-(const VInt3& o) const {
        return {(Int32(x) - o.x).value, (Int32(y) - o.y).value, (Int32(z) - o.z).value};
    }
    VInt3 operator-() const { return VInt3() - *this; }
    VInt3 operator*(Int n) const {
        return {(Int32(x) * n).value, (Int32(y) * n).value, (Int32(z) * n).value};
    }
    VInt3 operator*(const VFactor& f) const { return {x * f, y * f, z * f}; }
    VInt3 operator/(const VFactor& f) const { return *this * f.Inverse(); }
    // Multiplies axis by axis without dividing by 1000 again, so 2000 times 3000 is 6000000, and
    // multiplying by one changes the vector.
    VInt3 operator*(const VInt3& o) const {
        return {(Int32(x) * o.x).value, (Int32(y) * o.y).value, (Int32(z) * o.z).value};
    }
    // Rounds halves to even. With a float, multiplies in single precision.
    VInt3 operator*(double f) const;
    VInt3 operator*(float f) const { return *this * Engine::Vector3{f, f, f}; }
    VInt3 operator*(Engine::Vector3 f) const;
    VInt3 operator/(float f) const;
    VInt3 abs() const { return {std::abs(x), std::abs(y), std::abs(z)}; }
    // Changes this vector in place. The shift rounds down, not towards zero: 3 becomes 1, but -3
    // becomes -2.
    VInt3& DivBy2() { return *this = {x >> 1, y >> 1, z >> 1}; }
    Int operator[](int axis) const { return axis == 0 ? x : axis == 1 ? y : z; }
    bool operator==(const VInt3&) const = default;
    bool IsEqualXZ(const VInt3& o) const { return xz() == o.xz(); }

    static Int Dot(const VInt3& a, const VInt3& b) {
        return (Int32(a.x) * b.x + Int32(a.y) * b.y + Int32(a.z) * b.z).value;
    }
    static Long DotLong(const VInt3& a, const VInt3& b) {
        return (Int64(a.x) * b.x + Int64(a.y) * b.y + Int64(a.z) * b.z).value;
    }
    static Long DotXZLong(const VInt3& a, const VInt3& b) { return VInt2::DotLong(a.xz(), b.xz()); }
    static VInt3 Cross(const VInt3& a, const VInt3& b);

    Long sqrMagnitudeLong() const { return DotLong(*this, *this); }
    Long sqrMagnitudeLong2D() const { return xz().sqrMagnitudeLong(); }
    double sqrMagnitude() const;
    Int unsafeSqrMagnitude() const { return Dot(*this, *this); }
    float safeSqrMagnitude() const;  // in world units
    float safeMagnitude() const;     // in thousandths
    Int magnitude() const { return IntMath::Sqrt(sqrMagnitudeLong()); }
    Int magnitude2D() const { return xz().magnitude(); }
    float worldMagnitude() const;
    // The squared horizontal distance between two points, ignoring their heights: (0, 5, 0) and
    // (3000, 9, 4000) give 25000000.
    Long XZSqrMagnitude(const VInt3& o) const { return (xz() - o.xz()).sqrMagnitudeLong(); }
    VInt3 NormalizeTo(Int newMagn) const;
    // Sets the length to 1000 and returns the old one.
    Int Normalize();
    static VInt3 MoveTowards(const VInt3& from, const VInt3& to, Int dt);
    // Returns a horizontal direction of length 1000.
    VInt3 RotateY(const VFactor& radians) const;
    // 31416 / 1800000 is pi / 180 with pi rounded to four decimals: 90 degrees become 2827440 /
    // 1800000 = 1.5708 radians. Widening to Long comes first because the product would exceed 32
    // bits from 68357 degrees on.
    VInt3 RotateY(Int degree) const { return RotateY(VFactor{Long{degree} * 31416, 1'800'000}); }
    // A quarter turn in the ground plane that keeps y: (1000, 0, 0) becomes (0, 0, -1000).
    VInt3 Normal2D() const { return {z, y, (-Int32(x)).value}; }
    // Passes the cosine as a fraction, the dot product over the product of the lengths: (1000, 0,
    // 0) and (0, 0, 1000) give 0 / 1000000. The numerator has to fit the 32-bit Dot; the
    // denominator is multiplied as Long.
    static VFactor AngleInt(const VInt3& a, const VInt3& b) {
        return IntMath::acos(Dot(a, b), Long{a.magnitude()} * b.magnitude());
    }
    static float Angle(const VInt3& a, const VInt3& b);  // in radians
    static VInt3 Lerp(const VInt3& a, const VInt3& b, float f) { return a * (1.0f - f) + b * f; }
    static VInt3 Lerp(const VInt3& a, const VInt3& b, const VFactor& f) { return a + (b - a) * f; }
    // Uses 32-bit arithmetic.
    static VInt3 Lerp(const VInt3& a, const VInt3& b, Int factorNom, Int factorDen);
    std::string ToString() const;
    Int GetHashCode() const {
        return (Int32(x) * 73856093).value ^ (Int32(y) * 19349663).value ^ (Int32(z) * 83492791).value;
    }
};
// Defined here because VInt3 is still incomplete inside its own body. As inline variables they can
// sit in a header that several sources include.
inline const VInt3 VInt3::zero{}, VInt3::one{1000, 1000, 1000}, VInt3::half{500, 500, 500},
    VInt3::forward{0, 0, 1000}, VInt3::up{0, 1000, 0}, VInt3::right{1000, 0, 0};

// Uses the even-odd rule. Left and lower edges are inside.
bool PointInPolygon(VInt2 point, std::span<const VInt2> polygon);

}  // namespace FixedPoint

template <>
struct std::hash<FixedPoint::VInt2> {
    // The cast to unsigned comes first so that a negative hash isn't sign-extended when size_t has
    // 64 bits: -1 becomes 4294967295.
    std::size_t operator()(FixedPoint::VInt2 v) const { return static_cast<std::uint32_t>(v.GetHashCode()); }
};
template <>
struct std::hash<FixedPoint::VInt3> {
    std::size_t operator()(const FixedPoint::VInt3& v) const {
        return static_cast<std::uint32_t>(v.GetHashCode());
    }
};
