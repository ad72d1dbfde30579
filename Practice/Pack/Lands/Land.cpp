/*
 * Turns the XML of a land into smooth outlines and answers questions about single points in it.
 * The constructor collects rooms and paths in `ways` and water in `waters`, then looks for the
 * places where they cross. Way() and Water() are signed distances to these strips. Height() and
 * the bridges are derived from them, so a change to either field can move slopes, shores and
 * bridges together.
 */
#include "Practice/Pack/Lands/Land.h"

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Figures/Numbers.h"

namespace Practice {
namespace {

constexpr float None = 1e6f;

// Rises from 0 at `from` to 1 at `to`, level at both ends, and keeps these values outside. `from`
// and `to` must differ. A quarter of the way gives 0.15625, halfway 0.5.
float Smooth(float from, float to, float x) {
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// Returns a smooth curve through all points.
std::vector<Vector2> Curve(const std::string& text, bool isClosed) {
    const auto rows = Rows(text, ',');
    const int count = static_cast<int>(rows.size());
    if (rows.front().size() != 2) throw ContentError("a path has x and z");
    const auto at = [&](int i) {
        // The spline needs a neighbour on each side, so `i` starts at -1 and runs past the end. A
        // closed curve wraps around; an open one repeats its end points.
        const auto& row =
            rows[static_cast<std::size_t>(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))];
        return Vector2(row[0], row[1]);
    };
    constexpr int steps = 8;
    std::vector<Vector2> curve;
    for (int i = 0; i < (isClosed ? count : count - 1); ++i) {
        const Vector2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        for (int step = 0; step < steps; ++step) {
            const float t = static_cast<float>(step) / steps;
            // A Catmull-Rom spline: it is at b for t = 0 and would reach c at t = 1, where the
            // next segment starts.
            curve.push_back((b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                             (b * 3 - a - c * 3 + d) * (t * t * t)) *
                            0.5f);
        }
    }
    // The steps stop at t = 7/8, so the last point is still missing. Three points give 2 * 8 + 1.
    if (!isClosed) curve.push_back(at(count - 1));
    return curve;
}

}  // namespace

Land::Land(const pugi::xml_node& source) {
    const auto numbers = Numbers(source.attribute("box").value());
    if (numbers.size() != 4) throw ContentError("a land's box has left, far, width and depth");
    box = {numbers[0], numbers[1], numbers[2], numbers[3]};
    waterLevel = Number(source, "water", -0.32f);
    hills = Number(source, "hills", 0.5f);
    for (const pugi::xml_node& node : source.children()) {
        const std::string_view kind = node.name();
        const std::string outline = node.attribute("outline").value();
        if (kind == "room") {
            // A room is also a way, so that whatever asks Way() treats rooms and paths alike.
            ways.push_back({Curve(outline, true), 0, true});
            Vector2 sum;
            for (const Vector2 corner : ways.back().path) sum += corner;
            rooms.push_back(
                {node.attribute("name").value(), sum / static_cast<float>(ways.back().path.size())});
        } else if (kind == "way") {
            ways.push_back({Curve(node.attribute("path").value(), false), Number(node, "width", 2), false});
        } else if (kind == "water" && outline.empty()) {
            waters.push_back({Curve(node.attribute("path").value(), false), Number(node, "width", 2), false});
        } else if (kind == "water") {
            waters.push_back({Curve(outline, true), 0, true});
        } else if (node.type() == pugi::node_element && kind != "put" && kind != "border" && kind != "foe") {
            // Nodes that aren't elements pass. The builder of the land reads put, border and foe
            // itself.
            throw ContentError("a land has no <" + std::string(kind) +
                               ">, only room, way, water, put, border and foe");
        }
    }
    if (rooms.size() < 2) throw ContentError("a land needs two rooms at least");
    // Must come last: water may follow the paths that it crosses in the XML.
    FindBridges();
}

// Takes the nearest point of all segments. An open strip then loses half its width, so its edge is
// at 0; a closed one gets its sign from the test for the inside.
float Land::DistanceTo(const Strip& strip, Vector2 at) {
    float nearest = None;
    bool isInside = false;
    const std::size_t count = strip.path.size();
    for (std::size_t i = strip.isClosed ? 0 : 1; i < count; ++i) {
        const Vector2 a = strip.path[(i + count - 1) % count], b = strip.path[i], way = b - a;
        const float length = way.x * way.x + way.y * way.y;
        const Vector2 to = at - a;
        // Repeated points make a segment without length, which would divide by zero.
        const float t = length > 0 ? std::clamp((to.x * way.x + to.y * way.y) / length, 0.0f, 1.0f) : 0;
        nearest = std::min(nearest, (to - way * t).Length());
        // Counts the edges to the right of the point: an odd number means inside. way.y can't be 0
        // here, since the ends lie on different sides of at.y.
        if ((a.y > at.y) != (b.y > at.y) && at.x < way.x * (at.y - a.y) / way.y + a.x) isInside = !isInside;
    }
    if (!strip.isClosed) return nearest - strip.width / 2;
    return isInside ? -nearest : nearest;
}

// Joins the strips with a smooth minimum, so that paths melt into rooms without a sharp corner.
// Two strips that are both 1 away give 0.7; from a difference of 1.2 on, the nearer one counts
// alone.
float Land::Way(Vector2 at) const {
    float all = None;
    for (const Strip& strip : ways) {
        const float each = DistanceTo(strip, at);
        const float melt = std::max(1.2f - std::abs(all - each), 0.0f) / 1.2f;
        all = std::min(all, each) - 0.3f * melt * melt;
    }
    // Make the edge irregular.
    return all + 0.07f * (std::sin(1.9f * at.x + 1.3f * std::sin(1.1f * at.y)) +
                          std::sin(2.3f * at.y + 1.7f * std::sin(0.9f * at.x)));
}

// Without water this stays near `None`, which all thresholds take for dry land.
float Land::Water(Vector2 at) const {
    float all = None;
    for (const Strip& strip : waters) all = std::min(all, DistanceTo(strip, at));
    return all + 0.06f * (std::sin(2.1f * at.x + 1.1f * at.y) + std::sin(1.7f * at.y - 1.4f * at.x));
}

// Value noise: each corner of a grid of about 2.2 metres gets a fixed pseudorandom number, and
// points between are blended. Neighbouring cells share corners, so there are no seams.
float Land::Noise(Vector2 at) const {
    const auto corner = [](float x, float z) {
        const float wild = std::sin(x * 127.1f + z * 311.7f) * 43758.547f;
        return wild - std::floor(wild);
    };
    const Vector2 scaled = at * 0.45f;
    const float x = std::floor(scaled.x), z = std::floor(scaled.y);
    const float u = Smooth(0, 1, scaled.x - x), v = Smooth(0, 1, scaled.y - z);
    return std::lerp(std::lerp(corner(x, z), corner(x + 1, z), u),
                     std::lerp(corner(x, z + 1), corner(x + 1, z + 1), u), v);
}

// Paths are level at 0. Beyond their edge the ground rises by 0.3, and from 2.2 to 9 metres away
// by up to 1.5 * `hills`, plus some noise. Close to water all this sinks to 0, and the bed goes
// down to -1.1.
float Land::Height(Vector2 at) const {
    const float way = Way(at), water = Water(at);
    const float dry = 0.3f * Smooth(0.05f, 0.8f, way) +
                      hills * (1.5f * Smooth(2.2f, 9, way) + 0.3f * (Noise(at) - 0.5f) * Smooth(1, 3, way));
    return dry * Smooth(0.2f, 2.5f, water) - 1.1f * (1 - Smooth(-0.55f, 0.45f, water));
}

// Gives a path one bridge at most, at the mean of its points in water. Rooms are skipped.
void Land::FindBridges() {
    for (const Strip& way : ways) {
        if (way.isClosed) continue;
        Vector2 sum;
        int wet = 0;
        std::size_t first = 0, last = 0;
        for (std::size_t i = 0; i < way.path.size(); ++i) {
            if (Water(way.path[i]) > 0) continue;
            sum += way.path[i];
            if (wet++ == 0) first = i;
            last = i;
        }
        if (wet == 0) continue;
        // The dry neighbours of the wet part give the direction, so even a single wet point has
        // one. 0 degrees is along z, 90 along x.
        const Vector2 from = way.path[first > 0 ? first - 1 : 0],
                      to = way.path[std::min(last + 1, way.path.size() - 1)];
        bridges.push_back({sum / static_cast<float>(wet),
                           std::atan2(to.x - from.x, to.y - from.y) / Engine::DegreesToRadians});
    }
}

// Turns the point into the bridge's own axes. The walkable part is 4 metres long and 1.8 wide.
bool Land::IsOnBridge(Vector2 at) const {
    return std::ranges::any_of(bridges, [&](const Bridge& bridge) {
        const float angle = bridge.rotation * Engine::DegreesToRadians;
        const Vector2 to = at - bridge.at;
        const float along = to.x * std::sin(angle) + to.y * std::cos(angle),
                    across = to.x * std::cos(angle) - to.y * std::sin(angle);
        return std::abs(along) < 2 && std::abs(across) < 0.9f;
    });
}

}  // namespace Practice
