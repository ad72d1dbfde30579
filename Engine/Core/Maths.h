#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <string_view>

// Single-precision vectors, rotations, colours and rectangles.
// The coordinate system is left-handed: x points right, y up, and an object without rotation looks along +z.
namespace Engine {

constexpr float Pi = 3.14159265358979f;
constexpr float DegreesToRadians = Pi / 180;

constexpr float Clamp01(float t) { return t < 0 ? 0 : t > 1 ? 1 : t; }

struct Vector2 {
    float x = 0, y = 0;

    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
    constexpr float operator[](int axis) const { return axis == 0 ? x : y; }
    float Length() const { return std::sqrt(x * x + y * y); }
};
// Approximate: equal if closer than 0.00001.
constexpr bool operator==(Vector2 a, Vector2 b) {
    const Vector2 d = a - b;
    return d.x * d.x + d.y * d.y < 1e-10f;
}

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vector3(Vector2 v) : x(v.x), y(v.y) {}
    constexpr explicit operator Vector2() const { return {x, y}; }

    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    Vector3 Normalized() const;  // a zero vector stays zero
};
constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
constexpr bool operator==(Vector3 a, Vector3 b) {
    const Vector3 d = a - b;
    return Dot(d, d) < 1e-10f;
}
constexpr Vector3 Scale(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
float AngleDegrees(Vector3 a, Vector3 b);

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    bool operator==(const Quaternion&) const = default;
    constexpr Quaternion operator*(Quaternion q) const {
        return {w * q.x + x * q.w + y * q.z - z * q.y, w * q.y + y * q.w + z * q.x - x * q.z,
                w * q.z + z * q.w + x * q.y - y * q.x, w * q.w - x * q.x - y * q.y - z * q.z};
    }
    constexpr Vector3 operator*(Vector3 v) const {
        const Vector3 axis{x, y, z};
        const Vector3 t = Cross(axis, v) * 2;
        return v + t * w + Cross(axis, t);
    }
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }

    // Euler angles in degrees: pitch (x), yaw (y), roll (z); roll is applied first. ToEuler returns [0, 360).
    static Quaternion FromEuler(Vector3 degrees);
    Vector3 ToEuler() const;
    static Quaternion Look(Vector3 forward, Vector3 up = {0, 1, 0});
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Parses "#RRGGBB", "#RRGGBBAA" or a common colour name. Returns std::nullopt for anything else.
    static std::optional<Color> Parse(std::string_view text);
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vector2 p) const {
        return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height;
    }
    static constexpr Rect FromMinMax(Vector2 min, Vector2 max) {
        return {min.x, min.y, max.x - min.x, max.y - min.y};
    }
};

// A column-major 4 × 4 matrix, as the graphics API expects it.
struct Matrix {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    Matrix operator*(const Matrix& o) const;
    constexpr Vector3 Point(Vector3 p) const {
        return {m[0] * p.x + m[4] * p.y + m[8] * p.z + m[12], m[1] * p.x + m[5] * p.y + m[9] * p.z + m[13],
                m[2] * p.x + m[6] * p.y + m[10] * p.z + m[14]};
    }
    constexpr Vector3 Axis(int i) const { return {m[4 * i], m[4 * i + 1], m[4 * i + 2]}; }
    static Matrix Placed(Vector3 position, Quaternion rotation, Vector3 scale);
};

// Linear interpolation. `t` is clamped to [0, 1].
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * Clamp01(t); }
constexpr Color Lerp(const Color& a, const Color& b, float t) {
    t = Clamp01(t);
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}
Quaternion Slerp(Quaternion a, Quaternion b, float t);

// Returns true if the values are equal up to rounding errors.
inline bool IsNear(float a, float b) {
    return std::abs(a - b) < 1e-6f * std::max({1.0f, std::abs(a), std::abs(b)});
}

// Moves a value smoothly towards the target, like a critically damped spring, in about `seconds` and without
// overshooting. `delta` is the time step. Keep `velocity` between the calls.
float Approach(float from, float target, float& velocity, float seconds, float delta);

// Truncates toward zero. Values out of range give the nearest limit, NaN gives 0.
std::int32_t ToInt(float value);
// Rounds halves to the nearest even number.
double RoundHalfToEven(double value);

}  // namespace Engine
