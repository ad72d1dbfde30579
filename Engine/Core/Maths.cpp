/*
 * Implements the longer functions for vectors, rotations, matrices and colours, and some numeric
 * helpers. Rotations come from Euler angles, from a direction or from blending two others, and
 * Matrix::Placed combines one with a position and a scale. Normalized returns the zero vector for
 * lengths near zero, which Look uses to recognize directions that it can't work with. Approach
 * carries state from call to call, in a velocity that its caller keeps.
 */
#include "Engine/Core/Maths.h"

#include <charconv>

namespace Engine {

Vector3 Vector3::Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vector3{};
}

float AngleDegrees(Vector3 a, Vector3 b) {
    const float lengths = std::sqrt(Dot(a, a) * Dot(b, b));
    if (lengths < 1e-15f) return 0;
    // For parallel vectors, rounding can push the quotient slightly past 1, where acos returns
    // NaN.
    return std::acos(std::clamp(Dot(a, b) / lengths, -1.0f, 1.0f)) / DegreesToRadians;
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    const Vector3 half = degrees * (DegreesToRadians / 2);
    const Quaternion pitch{std::sin(half.x), 0, 0, std::cos(half.x)};
    const Quaternion yaw{0, std::sin(half.y), 0, std::cos(half.y)};
    const Quaternion roll{0, 0, std::sin(half.z), std::cos(half.z)};
    // ToEuler's formulas undo exactly this order of factors, so the two have to change together.
    return yaw * pitch * roll;
}

Vector3 Quaternion::ToEuler() const {
    const float sinPitch = 2 * (w * x - y * z);
    Vector3 angles;
    // Applies from about 89.7 degrees of pitch. Roll becomes 0 and yaw takes the whole turn. The
    // branch also keeps values that rounding has pushed past 1 away from asin.
    if (std::abs(sinPitch) > 0.99999f) {  // gimbal lock: roll and yaw turn about the same axis
        angles = {std::copysign(90.0f, sinPitch), 2 * std::atan2(y, w) / DegreesToRadians, 0};
    } else {
        angles = {std::asin(sinPitch) / DegreesToRadians,
                  std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) / DegreesToRadians,
                  std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) / DegreesToRadians};
    }
    const auto wrap = [](float angle) {
        angle = std::fmod(angle, 360.0f);
        if (angle < 0) angle += 360;
        // Adding 360 to a tiny negative angle such as -0.000001 rounds to 360 itself, which has to
        // become 0 to stay below 360.
        return angle >= 360 ? 0 : angle;
    };
    return {wrap(angles.x), wrap(angles.y), wrap(angles.z)};
}

Quaternion Quaternion::Look(Vector3 forward, Vector3 up) {
    const Vector3 z = forward.Normalized();
    if (z == Vector3{}) return {};
    Vector3 x = Cross(up, z).Normalized();
    // If `up` is vertical and the view goes straight up or down, the cross product vanishes. The
    // replacement then gives x = (1, 0, 0) in both cases.
    if (x == Vector3{}) x = Cross(Vector3{0, 0, z.y > 0 ? -1.0f : 1.0f}, z).Normalized();
    const Vector3 y = Cross(z, x);
    const float trace = x.x + y.y + z.z;
    // The trace is 4w² - 1, so if it is positive, w is above 1/2 and s = 4w is a good divisor. The
    // other cases divide by the largest of the x, y and z components instead, to stay away from
    // zero.
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    if (x.x > y.y && x.x > z.z) {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        return {s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    // Looking along (0, 0, -1) with (0, 1, 0) as `up` ends here: the trace is -1, s is 4, and the
    // result (0, 1, 0, 0) is half a turn about y.
    if (y.y > z.z) {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        return {(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s};
    }
    const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return {(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s};
}

std::optional<Color> Color::Parse(std::string_view text) {
    static constexpr std::pair<std::string_view, std::uint32_t> names[] = {
        {"black", 0x000000ff},  {"blue", 0x0000ffff},   {"brown", 0xa52a2aff},      {"cyan", 0x00ffffff},
        {"gray", 0x808080ff},   {"green", 0x008000ff},  {"grey", 0x808080ff},       {"lime", 0x00ff00ff},
        {"orange", 0xffa500ff}, {"purple", 0x800080ff}, {"red", 0xff0000ff},        {"silver", 0xc0c0c0ff},
        {"white", 0xffffffff},  {"yellow", 0xffff00ff}, {"transparent", 0x00000000}};
    std::uint32_t rgba = 0;
    if (text.starts_with('#') && (text.size() == 7 || text.size() == 9)) {
        const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), rgba, 16);
        // from_chars stops at the first character that isn't a hex digit, so "#12345g" is only
        // rejected by the check of `end`.
        if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
        // Six digits lack the alpha, which becomes opaque: 0xff8000 turns into 0xff8000ff.
        if (text.size() == 7) rgba = rgba << 8 | 0xff;
    } else {
        const auto* name =
            std::find_if(std::begin(names), std::end(names), [&](auto& n) { return n.first == text; });
        if (name == std::end(names)) return std::nullopt;
        rgba = name->second;
    }
    return Color{static_cast<float>(rgba >> 24) / 255, static_cast<float>(rgba >> 16 & 255) / 255,
                 static_cast<float>(rgba >> 8 & 255) / 255, static_cast<float>(rgba & 255) / 255};
}

Matrix Matrix::operator*(const Matrix& o) const {
    Matrix product;
    for (int column = 0; column < 4; ++column) {
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            // Elements are stored column by column. Applied to a column vector, the product has
            // the effect of `o` first and of this matrix second.
            for (int i = 0; i < 4; ++i) sum += m[4 * i + row] * o.m[4 * column + i];
            product.m[4 * column + row] = sum;
        }
    }
    return product;
}

Matrix Matrix::Placed(Vector3 position, Quaternion rotation, Vector3 scale) {
    const Vector3 x = rotation * Vector3{scale.x, 0, 0};
    const Vector3 y = rotation * Vector3{0, scale.y, 0};
    const Vector3 z = rotation * Vector3{0, 0, scale.z};
    // The first three columns are the scaled and rotated axes and the last is the position, so
    // points are scaled, then rotated, then moved.
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

Quaternion Slerp(Quaternion a, Quaternion b, float t) {
    t = Clamp01(t);
    float cosine = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    if (cosine < 0) {  // take the shorter arc
        // Negating all four components gives the same rotation.
        b = {-b.x, -b.y, -b.z, -b.w};
        cosine = -cosine;
    }
    float fromA = 1 - t;
    float fromB = t;
    // For nearly equal rotations sin(angle) approaches 0, so the linear weights stay, and the
    // normalization below corrects the length.
    if (cosine < 0.9995f) {
        const float angle = std::acos(cosine);
        fromA = std::sin(fromA * angle) / std::sin(angle);
        fromB = std::sin(fromB * angle) / std::sin(angle);
    }
    const Quaternion q{a.x * fromA + b.x * fromB, a.y * fromA + b.y * fromB, a.z * fromA + b.z * fromB,
                       a.w * fromA + b.w * fromB};
    const float length = std::sqrt(q.x * q.x + q.y * q.y + q.z * q.z + q.w * q.w);
    return length > 0 ? Quaternion{q.x / length, q.y / length, q.z / length, q.w / length} : q;
}

// The caller passes the same `velocity` each time. `seconds` must be above 0, as the stiffness
// divides by it.
float Approach(float from, float target, float& velocity, float seconds, float delta) {
    if (delta <= 0) return from;
    // A critically damped spring with a polynomial approximation of its exponential.
    const float stiffness = 2 / seconds, x = stiffness * delta;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float distance = from - target;
    // From 0 to 10 at rest, with `seconds` 1 and `delta` 0.5: x is 1, decay 0.368 and change -10,
    // so the result is 10 - 20 * 0.368 = 2.63 and the velocity becomes 7.37.
    const float change = (velocity + stiffness * distance) * delta;
    velocity = (velocity - stiffness * change) * decay;
    const float result = target + (distance + change) * decay;
    // Otherwise the step has reached or crossed the target, and the movement ends there instead of
    // swinging back.
    if ((result > target) == (distance > 0)) return result;
    velocity = 0;
    return target;
}

std::int32_t ToInt(float value) {
    if (std::isnan(value)) return 0;
    // A float holds 2^31 exactly, but not INT32_MAX. Casting a value outside the range is
    // undefined, so the limits come first. Within it the fraction is cut off: -2.7 gives -2.
    if (value >= 2147483648.0f) return INT32_MAX;
    if (value < -2147483648.0f) return INT32_MIN;
    return static_cast<std::int32_t>(value);
}

double RoundHalfToEven(double value) { return std::nearbyint(value); }

}  // namespace Engine
