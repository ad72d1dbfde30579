/*
 * Builds the meshes of tubes, wraps and plates from the attributes of their elements. Each
 * function resolves its bones first, places its vertices relative to the first of them, and then
 * joins rings or rows of vertices by index arithmetic. Tubes and wraps blend several bones along
 * their length, while a plate hangs on one. Normals are left empty, so the caller has to run
 * MakeNormals on the pieces.
 */
#include "Practice/Pack/Figures/Sheets.h"

#include <numeric>

#include "Practice/Pack/Content.h"

namespace Practice {
namespace {

constexpr float Pi = Engine::Pi;

// The bone that moves a surface, or several `bones` along its length.
struct BoneRange {
    // Indices into the skeleton, in order along the surface; never empty after construction.
    std::vector<int> bones;
    Vector3 position;

    BoneRange(const pugi::xml_node& node, const Bones& all) {
        // The attribute `bones` takes precedence over `bone`. Names are separated by exactly one
        // space, as a second one would look up an empty name.
        std::string_view names = node.attribute("bones").as_string(node.attribute("bone").value());
        while (!names.empty()) {
            const auto end = std::min(names.find(' '), names.size());
            bones.push_back(all.Find(names.substr(0, end)));
            // The last name has no space after it, so the step is limited to what is left.
            names.remove_prefix(std::min(end + 1, names.size()));
        }
        if (bones.empty()) throw ContentError("the attribute bone is missing");
        position = all.all[static_cast<std::size_t>(bones.front())].position;
    }
    // Each bone rules the middle of its equal share of the length, and neighbours blend linearly
    // between those middles. With two bones, t = 0.25 belongs wholly to the first, 0.5 is half and
    // half, and 0.75 belongs wholly to the second. The weights add up to 1.
    Piece::Weights At(float t) const {
        const float at = std::clamp(t, 0.0f, 1.0f) * static_cast<float>(bones.size()) - 0.5f;
        if (at <= 0 || bones.size() == 1) return {{bones.front(), 1.0f}};
        const auto from = static_cast<std::size_t>(at);
        if (from + 1 >= bones.size()) return {{bones.back(), 1.0f}};
        const float share = at - static_cast<float>(from);
        return {{bones[from], 1 - share}, {bones[from + 1], share}};
    }
};

// Scales a number of segments for coarser figures, but not below `least`, unless the recipe itself
// asks for fewer. With factor 0.5 and least 5, 8 becomes 5 rather than 4, and 3 stays 3.
int Count(const pugi::xml_node& node, const char* name, int otherwise, float factor, int least) {
    const float wanted = Number(node, name, static_cast<float>(otherwise));
    return std::max(static_cast<int>(std::lround(wanted * factor)),
                    std::min(static_cast<int>(wanted), least));
}

// Returns some direction at right angles to v. The z axis is the helper unless v runs within about
// 26 degrees of it, where the cross product would become too short.
Vector3 Across(Vector3 v) {
    const Vector3 other = std::abs(v.z) < 0.9f * v.Length() ? Vector3(0, 0, 1) : Vector3(0, 1, 0);
    return Cross(other, v).Normalized();
}

// The sign tells the direction: positive if the outline runs counter-clockwise.
float Area(const std::vector<Vector2>& outline) {
    float area = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        area += (a.x * b.y - a.y * b.x) / 2;
    }
    return area;
}

// Counts the edges that a ray from p towards positive x crosses; an odd number means inside. Level
// edges fail the first test, so the division is never by zero.
bool IsInside(const std::vector<Vector2>& outline, Vector2 p) {
    bool inside = false;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
            inside = !inside;
    }
    return inside;
}

// Measures to the nearest point of each edge, not of its endless line. An edge without length
// counts as a point.
float ToOutline(const std::vector<Vector2>& outline, Vector2 p) {
    float nearest = 1e3f;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], way = outline[(i + 1) % outline.size()] - a;
        const float length = way.x * way.x + way.y * way.y;
        const float t =
            length > 0 ? std::clamp(((p.x - a.x) * way.x + (p.y - a.y) * way.y) / length, 0.0f, 1.0f) : 0;
        nearest = std::min(nearest, (p - a - way * t).Length());
    }
    return nearest;
}

// Moves the outline inwards by `width`, or less where it is too narrow.
std::vector<Vector2> Inset(const std::vector<Vector2>& outline, float width) {
    std::vector<Vector2> inner;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Vector2 p = outline[i], before = outline[(i + outline.size() - 1) % outline.size()],
                      after = outline[(i + 1) % outline.size()];
        const auto inward = [](Vector2 a, Vector2 b) {
            const Vector2 way = b - a;
            return Vector2{-way.y, way.x} / std::max(way.Length(), 1e-6f);
        };
        const Vector2 n1 = inward(before, p), n2 = inward(p, after), sum = n1 + n2;
        const float length = std::max(sum.x * sum.x + sum.y * sum.y, 0.05f);
        // Moves the corner so that both edges shift by `width`. At a square corner the normals (1,
        // 0) and (0, 1) add up to (1, 1) with squared length 2, so a width of 0.01 moves it by
        // (0.01, 0.01). The minimum of 0.05 above limits sharp spikes to about nine widths.
        const Vector2 way = sum * (2 * width / length);
        Vector2 position = p + way;
        float share = 1;
        for (int step = 0; step < 7; ++step) {
            // In narrow places the point would cross the outline or come too near to another edge.
            // Each step then shortens the way to 70%, and the demanded distance shrinks with it.
            // After seven steps, at about 8% of the way, the point is taken untested.
            if (IsInside(outline, position) && ToOutline(outline, position) > 0.7f * width * share) break;
            share *= 0.7f;
            position = p + way * share;
        }
        inner.push_back(position);
    }
    return inner;
}

// Triangulates a counter-clockwise polygon by ear clipping.
std::vector<std::array<int, 3>> Triangles(const std::vector<Vector2>& outline) {
    std::vector<std::array<int, 3>> triangles;
    // The corners that are not cut off yet, as indices into the outline.
    std::vector<int> left(outline.size());
    std::iota(left.begin(), left.end(), 0);
    const auto at = [&](int i) { return outline[static_cast<std::size_t>(i)]; };
    // Positive if c lies to the left of the line from a to b.
    const auto side = [&](Vector2 a, Vector2 b, Vector2 c) {
        return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    };
    for (int guard = 0; left.size() > 3 && guard < 1000; ++guard) {
        bool cut = false;
        for (std::size_t i = 0; i < left.size() && !cut; ++i) {
            const int a = left[(i + left.size() - 1) % left.size()], b = left[i],
                      c = left[(i + 1) % left.size()];
            // A reflex or straight corner can't be an ear.
            if (side(at(a), at(b), at(c)) <= 0) continue;
            // An ear must not contain another remaining corner, not even on its border, or the cut
            // would cross the outline.
            const bool isEar = std::ranges::none_of(left, [&](int p) {
                return p != a && p != b && p != c && side(at(a), at(b), at(p)) >= 0 &&
                       side(at(b), at(c), at(p)) >= 0 && side(at(c), at(a), at(p)) >= 0;
            });
            if (!isEar) continue;
            triangles.push_back({a, b, c});
            left.erase(left.begin() + static_cast<std::ptrdiff_t>(i));
            cut = true;
        }
        if (!cut) left.erase(left.begin());  // a degenerate corner
    }
    if (left.size() == 3) triangles.push_back({left[0], left[1], left[2]});
    return triangles;
}

}  // namespace

Piece MakeTube(const pugi::xml_node& node, const Bones& bones, float coarseness) {
    const BoneRange boneRange(node, bones);
    const auto rows = Rows(node.attribute("path").value(), ';');
    if (rows.front().size() != 4) throw ContentError("a tube's path has x, y, z and r");
    // With coarser figures the sides shrink by the square root only, so the tube stays round while
    // it loses rings. At least one step remains for each section of the path, unless the recipe
    // asks for fewer.
    const int sides = Count(node, "sides", 8, 1 / std::sqrt(coarseness), 5),
              steps = Count(node, "steps", 2 * static_cast<int>(rows.size()) - 1, 1 / coarseness,
                            static_cast<int>(rows.size()) - 1);
    const float flat = Number(node, "flat", 1);
    const Vector3 up = Point(node, "up");

    Piece piece;
    const auto centre = [&](float t) {
        const auto row = Interpolate(rows, t);
        return boneRange.position + Vector3(row[0], row[1], row[2]);
    };
    // Kept from ring to ring, since each ring without `up` starts from the direction of the one
    // before.
    Vector3 across;
    for (int ring = 0; ring <= steps; ++ring) {
        const float t = static_cast<float>(ring) / static_cast<float>(steps);
        // A tip with radius 0 still gets a tiny ring, so that its triangles keep an area and a
        // normal.
        const float radius = std::max(Interpolate(rows, t)[3], 0.002f);
        // The direction of the path, from two points just before and after t.
        const Vector3 ahead = (centre(t + 0.01f) - centre(t - 0.01f)).Normalized();
        if (up.Length() > 0) {
            across = Cross(up, ahead).Normalized();
        } else if (ring > 0) {
            across = (across - ahead * Dot(across, ahead)).Normalized();  // keep the twist minimal
        }
        // The first ring without `up` has no earlier direction, so one is chosen here.
        if (across.Length() < 0.5f) across = Across(ahead);
        // Across, other and ahead form a right-handed frame, so the angle runs counter-clockwise
        // seen against the path, and the quads below face outwards. `flat` scales this second axis
        // only.
        const Vector3 other = Cross(ahead, across);
        for (int i = 0; i < sides; ++i) {
            const float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(sides);
            piece.Add(
                centre(t) + across * (std::cos(angle) * radius) + other * (std::sin(angle) * radius * flat),
                boneRange.At(t));
        }
    }
    for (int ring = 0; ring < steps; ++ring) {
        for (int i = 0; i < sides; ++i) {
            const int a = ring * sides + i, b = ring * sides + (i + 1) % sides;
            piece.AddQuad(a, b, b + sides, a + sides);
        }
    }
    // Closes both ends with fans from the first vertex of their ring. The start looks backwards,
    // hence the reversed order.
    for (int i = 1; i + 1 < sides; ++i) {
        piece.triangles.push_back({0, i + 1, i});
        piece.triangles.push_back({steps * sides, steps * sides + i, steps * sides + i + 1});
    }
    return piece;
}

std::array<Piece, 2> MakeWrap(const pugi::xml_node& node, const Bones& bones, float coarseness) {
    const BoneRange boneRange(node, bones);
    const auto rows = Rows(node.attribute("rows").value(), ';');
    if (rows.front().size() != 4) throw ContentError("a wrap's rows have y, z, rx and rz");
    const auto arc = Numbers(node.attribute("arc").as_string("0 360"));
    const auto folds = Numbers(node.attribute("folds").as_string("0 0"));
    if (arc.size() != 2 || folds.size() != 2) throw ContentError("arc and folds take two numbers");
    // A closed wrap joins its last column to the first instead of repeating it: 18 columns need 18
    // vertices per row, an open arc 19.
    const bool isClosed = arc[1] - arc[0] >= 359.9f;
    const int columns = Count(node, "cols", 18, 1 / std::sqrt(coarseness), 8),
              steps = Count(node, "steps", static_cast<int>(rows.size()) - 1, 1 / coarseness, 1);
    const float hem = Number(node, "hem", 0), thick = Number(node, "thick", 0.015f);
    const Vector3 at = boneRange.position + Point(node, "at");
    const Quaternion rotation = Rotation(node);

    // Here u runs along the arc and t down the rows. Angle 0 is ahead and 90 degrees is the
    // figure's left, where x is rx and z is the row's own z. Folds grow with t: "8 .1" makes eight
    // waves that leave the first row smooth and vary the last row's radius between 0.9 and 1.1.
    // `hem` moves the height with the same waves.
    const auto position = [&](float u, float t, float inward) {
        const auto row = Interpolate(rows, t);
        const float angle = (arc[0] + (arc[1] - arc[0]) * u) * Engine::DegreesToRadians;
        const float wave = std::cos(2 * Pi * folds[0] * u);
        const float f = 1 + folds[1] * t * wave;
        const Vector3 p{std::max(row[2] * f - inward, 0.001f) * std::sin(angle), row[0] + hem * t * wave,
                        row[1] + std::max(row[3] * f - inward, 0.001f) * std::cos(angle)};
        return at + rotation * p;
    };
    const int width = isClosed ? columns : columns + 1;
    std::array<Piece, 2> sides;
    // Both sides get the same layout of vertices, so equal indices lie opposite each other. The
    // edges below depend on that.
    for (const int inner : {0, 1}) {
        Piece& piece = sides[static_cast<std::size_t>(inner)];
        for (int row = 0; row <= steps; ++row) {
            const float t = static_cast<float>(row) / static_cast<float>(steps);
            for (int column = 0; column < width; ++column) {
                const float u = static_cast<float>(column) / static_cast<float>(columns);
                // Darken the valleys of folds.
                const float valley =
                    (1 - std::cos(2 * Pi * folds[0] * u)) / 2 * t * std::min(folds[1] * 10, 1.0f);
                // The outer side is darkest between the crests, the inner one behind them. From a
                // fold depth of 0.1 the light falls to 0.2 at the lowest; without folds it stays
                // 1.
                piece.Add(position(u, t, inner ? thick : 0), boneRange.At(t),
                          1 - 0.8f * (inner ? 1 - valley : valley) * (folds[1] > 0));
            }
        }
        for (int row = 0; row < steps; ++row) {
            for (int column = 0; column < columns; ++column) {
                const int a = row * width + column, b = row * width + (column + 1) % width;
                // Rows run downwards, columns from the front to the left.
                if (inner) {
                    piece.AddQuad(a, b, b + width, a + width);
                } else {
                    piece.AddQuad(a + width, b + width, b, a);
                }
            }
        }
    }
    // The edges belong to the outer side.
    Piece& outer = sides[0];
    // Adds a strip between the outer and inner vertices of two places. The corners are new
    // vertices, so smooth normals don't round off the edge. As they are appended, the indices of
    // the grid remain valid.
    const auto edge = [&](int from, int to) {
        const auto corner = [&](std::size_t side, int i) {
            const auto at = static_cast<std::size_t>(i);
            const Vector3 p = sides[side].positions[at];
            return outer.Add(p, sides[side].weights[at], 1);
        };
        const int a = corner(0, from), b = corner(0, to), c = corner(1, to), d = corner(1, from);
        outer.AddQuad(a, b, c, d);
    };
    const int last = steps * width;
    for (int column = 0; column < columns; ++column) {
        const int next = (column + 1) % width;
        // The last row runs the opposite way, so that its strip faces away from the first row's.
        edge(column, next);
        edge(last + next, last + column);
    }
    // Only an open arc has side edges. They too run in opposite directions, up the first column
    // and down the last, to face outwards.
    for (int row = 0; row < steps && !isClosed; ++row) {
        edge((row + 1) * width, row * width);
        edge(row * width + columns, (row + 1) * width + columns);
    }
    return sides;
}

Piece MakePlate(const pugi::xml_node& node, const Bones& bones) {
    const BoneRange boneRange(node, bones);
    std::vector<Vector2> outline;
    for (const auto& point : Rows(node.attribute("path").value(), ',')) {
        if (point.size() != 2) throw ContentError("a plate's path has x and y");
        outline.push_back({point[0], point[1]});
    }
    // Inset and Triangles both need a counter-clockwise outline, but recipes may list the points
    // either way.
    if (Area(outline) < 0) std::ranges::reverse(outline);
    const float half = Number(node, "thick", 0.03f) / 2, bevel = Number(node, "bevel", 0.01f);
    const std::vector<Vector2> face = Inset(outline, bevel);
    // The rims lie this far from the middle. A thickness of 0.03 and a bevel of 0.01 put the faces
    // at 0.015 and the rims at 0.005. A bevel of half the thickness or more gives 0, and both rims
    // coincide.
    const float edge = std::max(half - bevel, 0.0f);
    const Vector3 at = boneRange.position + Point(node, "at");
    const Quaternion rotation = Rotation(node);

    Piece piece;
    // Gives each triangle its own vertices later, which keeps bevels and rims sharp.
    piece.isFaceted = true;
    const int count = static_cast<int>(outline.size());
    const auto ring = [&](const std::vector<Vector2>& points, float z) {
        const int first = static_cast<int>(piece.positions.size());
        for (const Vector2 p : points) piece.Add(at + rotation * Vector3(p.x, p.y, z), boneRange.At(0));
        return first;
    };
    // Four rings from front to back, each with `count` vertices in the same order, so that a
    // corner has the same offset in all of them.
    const int front = ring(face, half), frontRim = ring(outline, edge), backRim = ring(outline, -edge),
              back = ring(face, -half);
    for (const auto& [a, b, c] : Triangles(face)) {
        piece.triangles.push_back({front + a, front + b, front + c});
        // The back has the same triangles in reverse order, as it is seen from the other side.
        piece.triangles.push_back({back + a, back + c, back + b});
    }
    const auto join = [&](int a, int b) {  // a is nearer to the front
        for (int i = 0; i < count; ++i) piece.AddQuad(b + i, b + (i + 1) % count, a + (i + 1) % count, a + i);
    };
    join(front, frontRim);
    // Without a rim there is no wall to build, and the bevels meet in one edge at the front rim's
    // vertices.
    if (edge > 0) join(frontRim, backRim);
    join(edge > 0 ? backRim : frontRim, back);
    return piece;
}

}  // namespace Practice
