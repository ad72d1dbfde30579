/*
 * Implements the vector operations that need more than a line: normalising, rotating,
 * interpolating and testing points against polygons. Most of the work stays in integers, with
 * IntMath for roots and angles. The operators that take floats go through Rounded, which rounds
 * halves to even and keeps the result in range.
 */
#include "Model/FixedPoint/Vectors.h"

#include <cmath>

#include "Engine/Core/Format.h"

namespace FixedPoint {
namespace {

// Clamps values that are out of range.
Int Rounded(double value) {
    const double whole = Engine::RoundHalfToEven(value);
    // NaN must be caught first: it passes through the clamp, and converting it to an integer is
    // undefined.
    return std::isnan(whole) ? 0 : static_cast<Int>(std::clamp<double>(whole, INT32_MIN, INT32_MAX));
}

}  // namespace

VInt2 VInt2::FromInt3XZ(const VInt3& v) { return v.xz(); }
VInt3 VInt2::ToInt3XZ(const VInt2& v) { return {v.x, 0, v.y}; }

std::string VInt::ToString() const { return Engine::Format("{0}", scalar()); }
std::string VInt2::ToString() const { return Engine::Format("({0}, {1})", x, y); }
std::string VInt3::ToString() const { return Engine::Format("( {0}, {1}, {2})", x, y, z); }

VInt2 VInt2::normalized() const {
    constexpr Long fine = 100;  // so that short vectors keep their direction
    const Long dx = x * fine, dy = y * fine;
    // For (1, 1) the length is 141 and both sides become 709. Without the factor the root would be
    // 1 and both sides 1000. A zero vector stays zero, because division by 0 gives 0.
    const Long length = IntMath::SqrtLong((Int64(dx) * dx + Int64(dy) * dy).value);
    const auto fit = [length](Long side) { return static_cast<Int>(IntMath::Divide(side * 1000, length)); };
    return {fit(dx), fit(dy)};
}

VInt2 VInt2::ClampMagnitude(VInt2 v, Int maxLength) {
    if (v.sqrMagnitudeLong() <= Long{maxLength} * maxLength) return v;
    return v * VFactor{maxLength, v.magnitude()};
}

VInt2 VInt2::Rotate(VInt2 v, Int r) {
    // Each turn maps (x, y) to (y, -x). The mask makes -1 the same as three turns.
    for (int turns = r & 3; turns > 0; --turns) v = {v.y, (-Int32(v.x)).value};
    return v;
}

VInt3 VInt3::Cross(const VInt3& a, const VInt3& b) {
    const auto part = [](Int p, Int q, Int r, Int s) {
        // Dividing by Precision gives perpendicular vectors of that length a product of the same
        // length. The products wrap at 32 bits.
        return Divide(Int32(p) * q - Int32(r) * s, Int32(Precision)).value;
    };
    return {part(a.y, b.z, a.z, b.y), part(a.z, b.x, a.x, b.z), part(a.x, b.y, a.y, b.x)};
}

VInt3 VInt3::operator*(double f) const { return {Rounded(x * f), Rounded(y * f), Rounded(z * f)}; }
VInt3 VInt3::operator*(Engine::Vector3 f) const {
    const auto part = [](Int side, float by) { return Rounded(static_cast<float>(side) * by); };
    return {part(x, f.x), part(y, f.y), part(z, f.z)};
}
VInt3 VInt3::operator/(float f) const {
    const auto part = [f](Int side) { return Rounded(static_cast<float>(side) / f); };
    return {part(x), part(y), part(z)};
}

VInt3 VInt3::Lerp(const VInt3& a, const VInt3& b, Int factorNom, Int factorDen) {
    const auto part = [=](Int from, Int to) {
        // Rounds the offset and then adds it, so a zero `factorDen` gives `a`.
        return (Int32(from) + Divide((Int32(to) - from) * factorNom, Int32(factorDen))).value;
    };
    return {part(a.x, b.x), part(a.y, b.y), part(a.z, b.z)};
}

double VInt3::sqrMagnitude() const {
    const double dx = x, dy = y, dz = z;
    return dx * dx + dy * dy + dz * dz;
}
float VInt3::safeSqrMagnitude() const {
    // Squares the components of vec3(), while sqrMagnitude() squares the stored integers, so the
    // results can't be mixed.
    const Engine::Vector3 units = vec3();
    return units.x * units.x + units.y * units.y + units.z * units.z;
}
float VInt3::safeMagnitude() const { return static_cast<float>(std::sqrt(sqrMagnitude())); }
float VInt3::worldMagnitude() const { return safeMagnitude() * 0.001f; }

float VInt3::Angle(const VInt3& a, const VInt3& b) {
    const double cosine = Dot(a, b) / (static_cast<double>(a.magnitude()) * b.magnitude());
    // Rounded magnitudes can push the quotient past 1, where acos has no result. With a zero
    // vector it is NaN, which counts as opposite: the angle is pi.
    return static_cast<float>(std::acos(std::isnan(cosine) ? -1 : std::clamp(cosine, -1.0, 1.0)));
}

Int VInt3::Normalize() {
    constexpr Long fine = 128;
    const Long dx = x * fine, dy = y * fine, dz = z * fine;
    const Long length = IntMath::SqrtLong((Int64(dx) * dx + Int64(dy) * dy + Int64(dz) * dz).value);
    const auto fit = [length](Long side) {
        return static_cast<Int>(IntMath::Divide(side * Long{Precision}, length));
    };
    *this = {fit(dx), fit(dy), fit(dz)};
    // Returns the length from before the change, rounded down. (3, 4, 0) has the scaled length
    // 640, so this gives 5.
    return static_cast<Int>(length / fine);
}

VInt3 VInt3::NormalizeTo(Int newMagn) const {
    constexpr Long fine = 100;
    const Long dx = x * fine, dy = y * fine, dz = z * fine;
    const Long length = IntMath::SqrtLong((Int64(dx) * dx + Int64(dy) * dy + Int64(dz) * dz).value);
    const auto fit = [=](Long side) {
        // A negative `newMagn` reverses the direction.
        return static_cast<Int>(IntMath::Divide((Int64(side) * newMagn).value, length));
    };
    return {fit(dx), fit(dy), fit(dz)};
}

VInt3 VInt3::MoveTowards(const VInt3& from, const VInt3& to, Int dt) {
    const VInt3 way = to - from;
    // Within reach it returns `to` itself, so a move neither overshoots nor stops short through
    // rounding.
    return way.magnitude() > dt ? from + way.NormalizeTo(dt) : to;
}

VInt3 VInt3::RotateY(const VFactor& radians) const {
    VFactor s, c;
    IntMath::sincos(s, c, radians);
    const Long den = s.den;
    const auto turned = [den](Int64 sum) { return static_cast<Int>(IntMath::Divide(sum.value, den)); };
    // Drops the height and resets the length, so this turns directions, not positions. A quarter
    // turn takes the z axis to the x axis. One denominator serves both factors, since sine and
    // cosine share it.
    return VInt3{turned(Int64(x) * c.nom + Int64(z) * s.nom), 0, turned(Int64(z) * c.nom - Int64(x) * s.nom)}
        .NormalizeTo(Precision);
}

bool PointInPolygon(VInt2 point, std::span<const VInt2> polygon) {
    if (polygon.size() < 3) return false;
    bool isInside = false;
    // Starting with the last corner includes the closing edge.
    VInt2 last = polygon.back();
    for (const VInt2& next : polygon) {
        const bool rises = last.y > next.y;
        // Includes the lower end of an edge but not the upper one, so a corner between two edges
        // that continue in one direction counts once. Horizontal edges don't count.
        const bool isLevel =
            rises ? next.y <= point.y && point.y < last.y : last.y <= point.y && point.y < next.y;
        if (isLevel) {
            const Long side = (Int64(point.y - Long{next.y}) * (last.x - Long{next.x}) -
                               Int64(point.x - Long{next.x}) * (last.y - Long{next.y}))
                                  .value;
            // The sign of `side` tells whether the edge crosses to the right of the point. An odd
            // number of such crossings means inside.
            if (rises ? side > 0 : side < 0) isInside = !isInside;
        }
        last = next;
    }
    return isInside;
}

}  // namespace FixedPoint
