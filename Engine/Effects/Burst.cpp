/*
 * Draws many copies of one small outline, each at its own place. Nothing is stored between frames:
 * place, turn and size of a particle follow from its index and the frame, with `PseudoRandom` for
 * the variation. Each number drawn for a particle has its own second argument, because equal
 * arguments would tie two properties together. Both layers build a plane that faces the camera,
 * and `DrawOne` scales the outline and passes it to the pen.
 */
#include "Engine/Effects/Burst.h"

#include <numeric>

#include "Engine/Effects/PseudoRandom.h"
#include "Engine/Effects/ShapePen.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

float Between(Vector2 range, float share) { return range.x + (range.y - range.x) * share; }

// Returns a step around the circle, so that particles which start one after another aren't neighbours.
int StepAround(int count) {
    // The step has no common divisor with the count, so each place on the circle is used exactly
    // once. For 9 particles, 3.42 becomes 3, which divides 9, so the step is 4 and the order 0, 4,
    // 8, 3, 7, 2, 6, 1, 5.
    int step = std::max(static_cast<int>(0.38f * static_cast<float>(count)), 1);
    while (std::gcd(step, count) != 1) ++step;
    return step;
}

// Returns the plane rotated by an angle.
ShapePen::Plane Turned(const ShapePen::Plane& plane, float radians) {
    // A positive angle turns up towards right: at 90 degrees, the new up is the old right.
    const float c = std::cos(radians), s = std::sin(radians);
    return {plane.origin, plane.right * c - plane.up * s, plane.up * c + plane.right * s, plane.lift};
}

void DrawOne(ShapePen& pen, const ShapePen::Plane& plane, std::span<const Vector2> outline, float size,
             float width, const ShapePen::Paint& paint) {
    // A fixed array avoids an allocation per particle. Points after the 32nd are dropped.
    Vector2 scaled[32];
    const std::size_t count = std::min(outline.size(), std::size(scaled));
    for (std::size_t i = 0; i < count; ++i) scaled[i] = {outline[i].x * size * width, outline[i].y * size};
    pen.Shape(plane, {scaled, count}, paint);
}

}  // namespace

BurstShape::BurstShape() { grow.keys = {{0, 1, Ease::Linear}, {1, 0, Ease::InCubic}}; }

void BurstShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("outline", outline)("count", count)("onGround", onGround)("up", up)("reach", reach)("life", life);
    fields("r", r)("ease", ease)("spread", spread)("around", around)("fall", fall)("spin", spin);
    fields("flip", flip)("along", along)("stand", stand)("wave", wave)("grow", grow);
}

void BurstShape::Draw(ShapePen& pen, const Moment& moment) const {
    if (count <= 0) return;
    const int step = StepAround(count);
    const auto share = static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        // With a spread of 18 and 9 particles, they start 2 frames apart, the last one at frame
        // 16.
        const float born = spread * static_cast<float>(i) / share;
        const float age = moment.frame - born, lasts = Between(life, PseudoRandom(i, 1));
        // Past this check, `lasts` is above 0 and `u` is at least 0 and below 1.
        if (age < 0 || age >= lasts) continue;
        const float u = age / lasts;
        // Each particle has its own sector and is shifted by at most half of it: with 9 particles,
        // by up to 20 of 40 degrees.
        const float angle =
            2 * Pi * (static_cast<float>(i * step % count) + 0.5f * PseudoRandom(i, 2)) / share;
        const float c = std::cos(angle), s = std::sin(angle);

        Vector3 way, begin;
        if (onGround) {
            const float steep = Between(up, PseudoRandom(i, 4)) * DegreesToRadians;
            way = Vector3{c, 0, s} * std::cos(steep) + Vector3{0, std::sin(steep), 0};
        } else {
            way = pen.Right() * c + pen.Up() * s;
        }
        if (around > 0) {
            // Shift them to the sides, so that the face stays visible.
            const float side = std::copysign(std::pow(std::abs(c), 0.45f), c);
            const Vector3 depth = Cross(pen.Right(), {0, 1, 0});
            begin = (pen.Right() * side + depth * (s * 0.8f)) * around;
        }
        // Each particle covers 75 to 100 percent of the way, so that they don't end on one exact
        // circle.
        const float travelled = u < 0 ? 0 : Evaluate(ease, u) * (0.75f + 0.25f * PseudoRandom(i, 3));
        Vector3 place = begin + way * (reach.x + (reach.y - reach.x) * travelled);
        // Seconds, because `fall` is an acceleration: at 9.8, a particle has dropped about 0.53
        // after 10 frames. The scale is applied later, to the whole offset.
        const float seconds = age * 0.033f;
        place.y -= fall * seconds * seconds / 2;
        if (wave > 0) place += pen.Right() * (wave * std::sin(age * 0.7f + 6 * PseudoRandom(i, 5)));

        auto plane = pen.Facing(moment.place + place * moment.scale);
        // At most one of these turns applies: `along` comes before `stand`, and `stand` before
        // `spin`.
        if (along) {
            // The arguments are right before up, to match `Turned`: the top of the outline then
            // points along the flight as seen in the picture.
            plane = Turned(plane, std::atan2(Dot(way, plane.right), Dot(way, plane.up)));
        } else if (stand > 0) {
            const float lean = Dot(begin, plane.right) / around * 0.5f;
            plane = Turned(plane, lean + 0.25f * (PseudoRandom(i, 6) - 0.5f));
        } else if (spin != 0) {
            plane = Turned(plane, (spin * age + 360 * PseudoRandom(i, 6)) * DegreesToRadians);
        }
        // Never below 0.15, so that a particle seen edge-on doesn't vanish.
        const float width =
            flip == 0 ? 1 : std::max(std::abs(std::cos(flip * age * DegreesToRadians)), 0.15f);
        const float height = Between(r, PseudoRandom(i, 7)) * grow(u) * moment.scale;
        if (height != 0) DrawOne(pen, plane, outline, height, width, {tones, ink, alpha(moment.frame)});
    }
}

void OrbitShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("outline", outline)("count", count)("r", r)("radius", radius)("period", period);
}

void OrbitShape::Draw(ShapePen& pen, const Moment& moment) const {
    for (int i = 0; i < count; ++i) {
        // The particles are evenly spaced. With 4 of them and a period of 32, each one reaches the
        // starting place of the next after 8 frames.
        const float angle =
            2 * Pi * (moment.frame / period + static_cast<float>(i) / static_cast<float>(count));
        const Vector3 place = Vector3{std::sin(angle), 0, std::cos(angle)} * (r * moment.scale);
        auto plane = pen.Facing(moment.place + place);
        plane.lift = 0;  // without it, the head hides what is behind it
        DrawOne(pen, plane, outline, radius * moment.scale, 1, {tones, ink, alpha(moment.frame)});
    }
}

}  // namespace Engine
