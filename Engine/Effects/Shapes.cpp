/*
 * Contains the single-figure layers of effects. Each `Draw` evaluates its tracks at the frame of
 * the moment, builds an outline, ring or line in world units by multiplying lengths with the
 * scale, and hands it to the pen. `DimShape` and `TintShape` leave the pen unused and call
 * `WorldPainter` instead. `TrailShape` is the one that depends on the past: `Follow` collects
 * places, and `Draw` connects them.
 */
#include "Engine/Effects/Shapes.h"

#include "Engine/Effects/PseudoRandom.h"
#include "Engine/Render/WorldPainter.h"

namespace Engine {

void StarShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("points", points)("inner", inner)("r", r);
}

void StarShape::Draw(ShapePen& pen, const Moment& moment) const {
    const float radius = r(moment.frame) * moment.scale;
    if (radius <= 0) return;
    std::vector<Vector2> outline;
    // Even corners are tips and odd ones notches: 5 points give 10 corners, 36 degrees apart,
    // beginning at the top. The tips lose up to 32 percent of their length. Their variation
    // depends only on the corner and the number of points, so the star keeps its form while it
    // grows.
    for (int i = 0; i < 2 * points; ++i) {
        const float angle = Pi * static_cast<float>(i) / static_cast<float>(points);
        const float length = i % 2 == 0 ? 1 - 0.32f * PseudoRandom(i, points) : inner;
        outline.push_back(Vector2{std::sin(angle), std::cos(angle)} * (length * radius));
    }
    const auto plane = lies ? ShapePen::OnGround(moment.place) : pen.Facing(moment.place);
    pen.Shape(plane, outline, {tones, ink, alpha(moment.frame)});
}

void RingShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("r", r)("width", width)("rises", rises);
}

void RingShape::Draw(ShapePen& pen, const Moment& moment) const {
    // Rises along the vertical axis of the world, even if the ring faces a tilted camera.
    const Vector3 place = moment.place + Vector3{0, rises(moment.frame) * moment.scale, 0};
    const auto plane = lies ? ShapePen::OnGround(place) : pen.Facing(place);
    pen.Ring(plane, r(moment.frame) * moment.scale, width(moment.frame) * moment.scale,
             {tones, ink, alpha(moment.frame)});
}

void ArcShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("r", r)("width", width)("span", span)("sweep", sweep)("trail", trail);
}

void ArcShape::Draw(ShapePen& pen, const Moment& moment) const {
    constexpr int steps = 24;
    const float head = Evaluate(Ease::OutCubic, Clamp01(moment.frame / sweep));
    // The tail starts one frame after the head and arrives at frame `trail` + 1. Then both are at
    // the end of the arc, and the check below stops drawing.
    const float tail = Evaluate(Ease::InOutSine, Clamp01((moment.frame - 1) / trail));
    if (head - tail < 0.01f) return;
    const Quaternion turn = moment.rotation * Owner().transform.LocalRotation();
    std::vector<ShapePen::Point> line;
    for (int i = 0; i <= steps; ++i) {
        const float left = 1 - static_cast<float>(i) / steps;
        // The steps shrink from about 0.08 to 0.002, because the rounding of the head takes up
        // only the last 14 percent.
        const float v = 1 - left * left;  // from tail to head, with the finest steps at the head
        // For a span from 0 to 180 with the tail at 0.25 and the head at 0.75, the line runs from
        // 45 to 135 degrees.
        const float angle = (span.x + (span.y - span.x) * (tail + (head - tail) * v)) * DegreesToRadians;
        // The blade's edge stays on the circle, the band grows inwards.
        const float grown = width * std::pow(v, 0.75f), radius = r - grown / 2;
        const float past = std::max((v - 0.86f) / 0.14f, 0.0f);  // the head is round
        // A quarter circle: the full width up to `v` = 0.86, about 87 percent of it at 0.93, and
        // nothing at 1.
        const float thick = grown * std::sqrt(1 - past * past);
        line.push_back(
            {moment.place + turn * (Vector3{-std::sin(angle), 0, std::cos(angle)} * (radius * moment.scale)),
             thick * moment.scale});
    }
    pen.Band(line, {tones, ink, alpha(moment.frame)}, 1.7f);  // or the ground would hide its lowest part
}

void HaloShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("r", r);
}

void HaloShape::Draw(ShapePen& pen, const Moment& moment) const {
    const float radius = r(moment.frame) * moment.scale;
    // Only the first tone is used, and its own alpha is replaced.
    if (radius <= 0 || tones.empty()) return;
    pen.Glow(lies ? ShapePen::OnGround(moment.place) : pen.Facing(moment.place), radius,
             tones[0].WithAlpha(0.55f * alpha(moment.frame)));
}

void BubbleShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("r", r);
}

void BubbleShape::Draw(ShapePen& pen, const Moment& moment) const {
    const float radius = r(moment.frame) * moment.scale, opacity = alpha(moment.frame);
    // The second tone is needed for the highlight.
    if (radius <= 0 || opacity <= 0 || tones.size() < 2) return;
    auto plane = pen.Facing(moment.place);
    plane.lift = 0.9f * moment.scale;  // otherwise the ground would hide its lower edge
    // Denser at the edge than in the middle, so that the figure inside stays visible.
    pen.Glow(plane, radius, tones[0].WithAlpha(0.45f * opacity), 1, 0.15f);
    pen.Ring(plane, radius, 0.035f * moment.scale, {tones, ink, opacity});
    auto shine = plane;
    // Up and to the left, at 0.75 of the radius. With its own radius of 0.22, the highlight just
    // stays inside the bubble.
    shine.origin += pen.Up() * (0.6f * radius) - pen.Right() * (0.45f * radius);
    pen.Glow(shine, radius * 0.22f, tones[1].WithAlpha(0.9f * opacity));
}

void CoilShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("r", r)("height", height)("turns", turns)("phase", phase)("flies", flies)("length", length);
    fields("width", width);
}

void CoilShape::Draw(ShapePen& pen, const Moment& moment) const {
    constexpr int steps = 24;
    // The head may go beyond 1, so that the tail can catch up: with `flies` at 20 and `length` at
    // 0.5, the head is at the top at frame 20 and the tail at frame 30, when the coil is gone.
    const float head = moment.frame / flies, tail = std::max(head - length, 0.0f);
    const float from = std::min(tail, 1.0f), to = std::min(head, 1.0f);
    if (to - from < 0.01f) return;
    std::vector<ShapePen::Point> line;
    for (int i = 0; i <= steps; ++i) {
        const float v = static_cast<float>(i) / steps, way = from + (to - from) * v;
        // The angle depends on the height reached, not on the time, so the line moves along a
        // fixed helix instead of rotating.
        const float angle = (phase + 360 * turns * way) * DegreesToRadians;
        const float past = std::max((v - 0.82f) / 0.18f, 0.0f);
        line.push_back(
            {moment.place + Vector3{std::sin(angle) * r, height * way, std::cos(angle) * r} * moment.scale,
             width * std::pow(v, 0.8f) * std::sqrt(1 - past * past) * moment.scale});
    }
    // Without lift: the figure hides the part behind it.
    pen.Band(line, {tones, ink, alpha(moment.frame)}, 0);
}

void DimShape::Draw(ShapePen&, const Moment& moment) const {
    if (!tones.empty()) WorldPainter::Instance().Darken(tones[0].WithAlpha(alpha(moment.frame)));
}

void TintShape::Draw(ShapePen&, const Moment& moment) const {
    if (!tones.empty()) WorldPainter::Instance().Tint(Owner(), tones[0].WithAlpha(alpha(moment.frame)));
}

void TrailShape::Describe(Fields& fields) {
    EffectLayer::Describe(fields);
    fields("length", length)("width", width);
}

void TrailShape::Follow(const Moment& moment) {
    // A repeated place would leave the band without a direction at its end. While the effect
    // rests, the trail therefore keeps its length.
    if (!way.empty() && way.front() == moment.place) return;
    // The newest place is at the front.
    way.insert(way.begin(), moment.place);
    float seen = 0;
    for (std::size_t i = 1; i < way.size(); ++i) {
        seen += (way[i] - way[i - 1]).Length();
        // The first place beyond the length is kept, so the trail isn't cut too short. With a
        // length of 1 and places 0.4 apart, 4 remain. Shrinking also ends the loop.
        if (seen > length * moment.scale) way.resize(i + 1);
    }
}

void TrailShape::Draw(ShapePen& pen, const Moment& moment) const {
    const float half = width / 2 * moment.scale;
    std::vector<ShapePen::Point> line;
    // From the oldest place to the newest, so that the band widens towards the head: with 10
    // places, `v` runs from 0.1 to 1.
    for (std::size_t i = way.size(); i-- > 0;) {
        const float v = 1 - static_cast<float>(i) / static_cast<float>(way.size());
        line.push_back({way[i], 2 * half * std::pow(v, 0.8f)});
    }
    const ShapePen::Paint paint{tones, ink, alpha(moment.frame)};
    pen.Band(line, paint);
    constexpr int corners = 12;
    // A disc as wide as the band rounds off its front end. It is drawn even if there are too few
    // places for a band.
    Vector2 head[corners];
    for (int i = 0; i < corners; ++i) {
        const float angle = 2 * Pi * static_cast<float>(i) / corners;
        head[i] = Vector2{std::sin(angle), std::cos(angle)} * half;
    }
    pen.Shape(pen.Facing(moment.place), head, paint);
}

}  // namespace Engine
