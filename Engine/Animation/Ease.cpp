/*
 * Computes easing functions and smooth curves through points. Evaluate splits the number of an
 * ease into a family and a direction; In has just the ease-in formulas, and the other directions
 * are derived from them.
 */
#include "Engine/Animation/Ease.h"

namespace Engine {
namespace {

// In the order of Ease, where each family takes three numbers in a row.
enum Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce };

float OutBounce(float t) {
    // The fall and three lower and lower bounces. Each row has the time of its middle, and its height.
    static constexpr float bounces[][2] = {{0, 0}, {1.5f, 0.75f}, {2.25f, 0.9375f}, {2.625f, 0.984375f}};
    // Finds the parabola for this time. At 0.5 it is the second row: the distance from its middle
    // is about -0.045, which gives 0.016 + 0.75 = 0.766.
    const auto& [middle, height] = bounces[t < 1 / 2.75f ? 0 : t < 2 / 2.75f ? 1 : t < 2.5 / 2.75 ? 2 : 3];
    t -= middle / 2.75f;
    return 7.5625f * t * t + height;
}

// Evaluates the ease-in function of a family.
float In(Family family, float t, float overshoot) {
    switch (family) {
        case Sine:
            return 1 - std::cos(t * Pi / 2);
        case Quad:
            return t * t;
        case Cubic:
            return t * t * t;
        case Quart:
            return t * t * t * t;
        case Quint:
            return t * t * t * t * t;
        case Expo:
            // At 0 this is about 0.001 and not 0, one reason why Evaluate returns the ends
            // directly.
            return std::exp2(10 * (t - 1));
        case Circ:
            return 1 - std::sqrt(1 - t * t);
        case Elastic:
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - 0.3f / 4) * 2 * Pi / 0.3f);
        case Back:
            // Goes below 0 at first: about -0.088 at 0.5 with an overshoot of 1.70158.
            return t * t * ((overshoot + 1) * t - overshoot);
        case Bounce:
            return 1 - OutBounce(1 - t);
    }
    return t;
}

}  // namespace

float Evaluate(Ease ease, float progress) {
    const float t = Clamp01(progress);
    if (ease <= Ease::Linear || ease > Ease::InOutBounce || t == 0 || t == 1) return t;
    // Each family has an ease-in, an ease-out and an ease-in-out function. The latter two mirror the first.
    const int place = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
    const auto family = static_cast<Family>(place / 3);
    constexpr float overshoot = 1.70158f;
    switch (place % 3) {
        case 0:
            return In(family, t, overshoot);
        case 1:
            return 1 - In(family, 1 - t, overshoot);
        default:
            // Each half runs twice as fast over half the height, and they meet at 0.5.
            return t < 0.5f ? In(family, 2 * t, overshoot * 1.525f) / 2
                            : 1 - In(family, 2 - 2 * t, overshoot * 1.525f) / 2;
    }
}

// Before the first point and after the last one, the value of that point is held. The default
// curve returns about 0.16 at 0.25.
float Curve::operator()(float time) const {
    if (points.empty()) return time;
    const auto next = std::ranges::upper_bound(points, time, {}, &Vector2::x);
    if (next == points.begin()) return points.front().y;
    if (next == points.end()) return points.back().y;
    const Vector2 from = next[-1], to = *next;
    // The divisor is never 0, even if points share an x: the next point is strictly after this
    // time, and the previous one is not.
    const float t = (time - from.x) / (to.x - from.x);
    return from.y + (to.y - from.y) * t * t * (3 - 2 * t);
}

// Points that aren't in the order of x are refused, because the binary search in the curve needs
// that order.
bool ReadField(Curve& value, std::string_view text, FieldReader& reader) {
    return ReadField(value.points, text, reader) && std::ranges::is_sorted(value.points, {}, &Vector2::x);
}

}  // namespace Engine
