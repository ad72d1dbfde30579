/*
 * Turns shapes into coloured triangles and appends them to the vectors of the caller. `Shape`,
 * `Ring` and `Band` draw the ink first and then the tones from rim to core, each as a
 * single-coloured area made by `Fan`, `Circle` or `Strip`. The order of appending decides what
 * covers what. Vertices are added through `Add`, which applies the lift, and the indices count
 * from the start of the vector, so earlier shapes in it stay valid.
 */
#include "Engine/Effects/ShapePen.h"

#include "Engine/Render/Camera.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

constexpr int CircleSteps = 32;

// Packs a colour with premultiplied alpha, red in the lowest byte.
std::uint32_t ToBytes(const Color& color) {
    // Clamped, so that no channel spills into the next one. The alpha byte is 1 times alpha: red
    // with alpha 0.5 gives 128 in both the red and the alpha byte.
    const auto byte = [&](float value) {
        return static_cast<std::uint32_t>(std::lround(Clamp01(value * color.a) * 255));
    };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(1) << 24;
}

constexpr Color Faded(const Color& color, float alpha) { return color.WithAlpha(color.a * alpha); }

// Gives 1, 0.68 and 0.36 for the first three tones, and 0.1 for all further ones.
constexpr float ToneScale(std::size_t tone) { return std::max(1 - 0.32f * static_cast<float>(tone), 0.1f); }

}  // namespace

ShapePen::ShapePen(const Camera& camera, std::vector<WorldVertex>& vertices,
                   std::vector<std::uint32_t>& indices)
    : vertices(vertices), indices(indices) {
    const Transform& place = camera.Owner().transform;
    eye = place.Position();
    // An orthographic camera sees everything from the same direction.
    if (camera.orthographic) eye += place.Rotation() * Vector3{0, 0, -10000};
    right = place.Rotation() * Vector3{1, 0, 0};
    up = place.Rotation() * Vector3{0, 1, 0};
}

std::uint32_t ShapePen::Add(Vector3 place, std::uint32_t color, float lift) {
    // Move it along the line of sight, so that its position in the picture doesn't change.
    const Vector3 towards = eye - place;
    const float distance = towards.Length();
    // A vertex moves at most half of the way, so it never reaches or passes the eye: a lift of 1
    // is applied fully at a distance of 10, but only 0.5 at a distance of 1. The lower bound
    // prevents a division by zero at the eye itself.
    const Vector3 shown = place + towards * (std::min(lift, distance / 2) / std::max(distance, 0.001f));
    vertices.push_back({.position = shown, .color = color});
    return static_cast<std::uint32_t>(vertices.size() - 1);
}

void ShapePen::Fan(const Plane& plane, std::span<const Vector2> outline, float scale, float growth,
                   Color color) {
    const std::uint32_t packed = ToBytes(color), middle = Add(plane.origin, packed, plane.lift);
    for (const Vector2 point : outline) {
        const float length = std::max(point.Length(), 0.001f);
        // `growth` adds the same length to each point, whereas a larger scale would make the ink
        // thicker at the tips. With a scale of 1 and a growth of 0.01, a point at 0.5 moves to
        // 0.51.
        const Vector2 placed = point * (scale + growth / length);
        Add(plane.origin + plane.right * placed.x + plane.up * placed.y, packed, plane.lift);
    }
    const auto count = static_cast<std::uint32_t>(outline.size());
    for (std::uint32_t i = 0; i < count; ++i) {
        // The remainder joins the last point to the first. All triangles start in the middle,
        // which is why the outline must be star-shaped around it.
        indices.insert(indices.end(), {middle, middle + 1 + i, middle + 1 + (i + 1) % count});
    }
}

void ShapePen::Shape(const Plane& plane, std::span<const Vector2> outline, const Paint& paint) {
    if (outline.empty() || paint.alpha <= 0) return;
    if (paint.ink.a > 0) {
        float size = 0;
        for (const Vector2 point : outline) size = std::max(size, point.Length());
        // At most a fifth of the size, or the ink would overwhelm small shapes: at a size of 0.05,
        // it is 0.01 wide instead of 0.014.
        Fan(plane, outline, 1, std::min(metre * paint.inkWidth, size / 5), Faded(paint.ink, paint.alpha));
    }
    for (std::size_t i = 0; i < paint.tones.size(); ++i) {
        Fan(plane, outline, ToneScale(i), 0, Faded(paint.tones[i], paint.alpha));
    }
}

void ShapePen::Circle(const Plane& plane, float inner, float outer, Color color, std::uint32_t steps) {
    const std::uint32_t packed = ToBytes(color);
    const auto first = static_cast<std::uint32_t>(vertices.size());
    for (std::uint32_t i = 0; i < steps; ++i) {
        const float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(steps);
        const Vector3 way = plane.right * std::cos(angle) + plane.up * std::sin(angle);
        Add(plane.origin + way * inner, packed, plane.lift);
        Add(plane.origin + way * outer, packed, plane.lift);
    }
    for (std::uint32_t i = 0; i < steps; ++i) {
        // Each step has added an inner and then an outer vertex, so a step begins at an even
        // offset from `first`. Two triangles fill the gap to the next step, and the last step
        // joins the first.
        const std::uint32_t here = first + 2 * i, next = first + 2 * ((i + 1) % steps);
        indices.insert(indices.end(), {here, here + 1, next, next, here + 1, next + 1});
    }
}

void ShapePen::Ring(const Plane& plane, float radius, float width, const Paint& paint) {
    if (width <= 0 || radius <= 0 || paint.alpha <= 0) return;
    const std::uint32_t steps = radius > metre / 2 ? 2 * CircleSteps : CircleSteps;  // no visible corners
    const auto circle = [&](float half, const Color& color) {
        // If the ring is wider than its radius allows, the hole closes instead of turning inside
        // out.
        Circle(plane, std::max(radius - half, 0.0f), radius + half, Faded(color, paint.alpha), steps);
    };
    // The ink extends beyond both edges, by at most a third of the width: for a width of 0.035, by
    // about 0.0117 instead of 0.014.
    if (paint.ink.a > 0) circle(width / 2 + std::min(metre * paint.inkWidth, width / 3), paint.ink);
    for (std::size_t i = 0; i < paint.tones.size(); ++i) {
        // The tones share the centre line of the ring. The first three cover 1, 0.58 and 0.16 of
        // its width.
        circle(width / 2 * (1 - 0.42f * static_cast<float>(i)), paint.tones[i]);
    }
}

void ShapePen::Glow(const Plane& plane, float radius, Color color, float edgeAlpha, float coreAlpha) {
    // Only the vertices have these two colours; the fade comes from interpolation across the
    // triangles. A higher alpha at the edge than in the core gives a hollow look.
    const std::uint32_t edge = ToBytes(Faded(color, edgeAlpha));
    const std::uint32_t middle = Add(plane.origin, ToBytes(Faded(color, coreAlpha)), plane.lift);
    for (int i = 0; i < CircleSteps; ++i) {
        const float angle = 2 * Pi * static_cast<float>(i) / CircleSteps;
        Add(plane.origin + (plane.right * std::cos(angle) + plane.up * std::sin(angle)) * radius, edge,
            plane.lift);
    }
    for (std::uint32_t i = 0; i < CircleSteps; ++i) {
        indices.insert(indices.end(), {middle, middle + 1 + i, middle + 1 + (i + 1) % CircleSteps});
    }
}

void ShapePen::Strip(std::span<const Point> line, float share, float growth, Color color, float lift) {
    const std::uint32_t packed = ToBytes(color);
    const auto first = static_cast<std::uint32_t>(vertices.size());
    for (std::size_t i = 0; i < line.size(); ++i) {
        // The direction at a point comes from its two neighbours, which smooths the bends. The
        // first and last point have only one neighbour and use themselves as the other.
        const Vector3 way = line[std::min(i + 1, line.size() - 1)].place - line[i == 0 ? 0 : i - 1].place;
        // At right angles to both the line and the view, so the ribbon turns its full width to the
        // eye.
        const Vector3 side = Cross(way, eye - line[i].place).Normalized();
        // `growth` is added on each side regardless of the width, so the ink still surrounds a
        // line that tapers to 0.
        const float half = line[i].width / 2 * share + growth;
        Add(line[i].place + side * half, packed, lift);
        Add(line[i].place - side * half, packed, lift);
    }
    // Written as a sum, because subtracting 1 from the size of an empty line would wrap around.
    for (std::uint32_t i = 0; i + 1 < line.size(); ++i) {
        const std::uint32_t at = first + 2 * i;
        indices.insert(indices.end(), {at, at + 1, at + 2, at + 2, at + 1, at + 3});
    }
}

void ShapePen::Band(std::span<const Point> line, const Paint& paint, float lift) {
    // A single point has no direction. A trail that has just begun ends here.
    if (line.size() < 2 || paint.alpha <= 0) return;
    if (paint.ink.a > 0) Strip(line, 1, metre * paint.inkWidth, Faded(paint.ink, paint.alpha), lift);
    for (std::size_t i = 0; i < paint.tones.size(); ++i) {
        Strip(line, 1 - 0.42f * static_cast<float>(i), 0, Faded(paint.tones[i], paint.alpha), lift);
    }
}

}  // namespace Engine
