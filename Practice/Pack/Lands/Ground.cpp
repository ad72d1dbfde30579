/*
 * Builds the visible ground of a strip of land, and the flat details on it. MakeGround samples the
 * land on a grid, and GroundBuilder cuts the cells along lines of equal way, water and noise,
 * collecting the parts in one piece for each tone and shade. AddMarks and AddShadow then lay small
 * ovals on top, which join a piece of the same tone and shade if the list has one.
 */
#include "Practice/Pack/Lands/Ground.h"

#include <array>
#include <functional>
#include <map>
#include <random>

namespace Practice {
namespace {

enum Shade { Base, Dark, Light, Deep };  // as in Piece::shade
constexpr float Step = 0.5f;

struct Corner {
    Vector3 position;
    // Way and water are lowest in the middle of a path or of the water and rise outwards.
    float way, water, noise;
};
using Polygon = std::vector<Corner>;

// All fields are interpolated, not only the position, because the new corner may be cut again by
// another field.
Corner Between(const Corner& a, const Corner& b, float t) {
    return {a.position + (b.position - a.position) * t, std::lerp(a.way, b.way, t),
            std::lerp(a.water, b.water, t), std::lerp(a.noise, b.noise, t)};
}

// Splits a polygon into the parts where the field is below `value`, and where it isn't.
std::pair<Polygon, Polygon> Cut(const Polygon& polygon, float Corner::*field, float value) {
    // Both parts keep the direction of the outline, and parts of a convex polygon stay convex. The
    // fan of triangles in Add depends on this.
    std::pair<Polygon, Polygon> sides;
    for (std::size_t i = 0; i < polygon.size(); ++i) {
        const Corner &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
        const float from = a.*field - value, to = b.*field - value;
        (from < 0 ? sides.first : sides.second).push_back(a);
        if ((from < 0) == (to < 0)) continue;
        // Values of -0.1 and 0.3 relative to the limit put the new corner a quarter of the way
        // along. Both parts get it, so no gap opens between them.
        const Corner edge = Between(a, b, from / (from - to));
        sides.first.push_back(edge);
        sides.second.push_back(edge);
    }
    return sides;
}

class GroundBuilder {
public:
    explicit GroundBuilder(std::string tones) : tones(std::move(tones)) {}

    void Add(const Polygon& polygon, const char* tone, int shade) {
        // A cut that misses the polygon leaves one part empty.
        if (polygon.size() < 3) return;
        auto& [piece, corners] = surfaces[{tone, shade}];
        std::vector<int> at;
        for (const Corner& corner : polygon) {
            // Share vertices between neighbours: each one costs time when the land is drawn.
            const auto [known, isNew] =
                corners.try_emplace({corner.position.x, corner.position.y, corner.position.z}, 0);
            // The 0 above is only a placeholder until the vertex has its index. Positions must
            // match exactly to be shared.
            if (isNew) {
                known->second = piece.Add(corner.position, {{0, 1.0f}});
                piece.normals.emplace_back(0, 1, 0);
            }
            at.push_back(known->second);
        }
        // A fan around the first corner: four corners give the triangles 0 1 2 and 0 2 3.
        for (std::size_t i = 1; i + 1 < at.size(); ++i) piece.triangles.push_back({at[0], at[i], at[i + 1]});
    }

    void AddLand(const Polygon& whole) {
        // From the middle of a path outwards: its trodden part, its edge, the outline, and the wild.
        auto [trodden, rest] = Cut(whole, &Corner::way, -0.62f);
        Add(trodden, "way", Light);
        auto [way, wild] = Cut(rest, &Corner::way, -0.02f);
        Add(way, "way", Base);
        auto [ink, beyond] = Cut(wild, &Corner::way, 0.07f);
        Add(ink, "way", Deep);
        // Each cut works on what the previous ones left over, so their order sets the priority.
        // The bank appears only beyond the outline of a path, and a path that reaches the water
        // keeps its own tones.
        auto [bank, land] = Cut(beyond, &Corner::water, 0.25f);
        Add(bank, "cliff", Light);
        auto [edge, ground] = Cut(land, &Corner::way, 0.3f);
        Add(edge, "wild", Dark);
        auto [patches, plain] = Cut(ground, &Corner::noise, 0.4f);
        Add(patches, "wild", Dark);
        Add(plain, "wild", Base);
    }
    void AddWater(const Polygon& whole) {
        auto [deep, shallow] = Cut(whole, &Corner::water, -0.75f);
        Add(deep, "water", Dark);
        auto [middle, foam] = Cut(shallow, &Corner::water, -0.28f);
        Add(middle, "water", Base);
        Add(foam, "water", Light);
    }

    // Moves the pieces out, so call it once, at the end. The map is sorted by tone and shade,
    // which makes the order of the pieces repeatable.
    std::vector<Piece> Take() {
        std::vector<Piece> all;
        for (auto& [key, surface] : surfaces) {
            Piece& piece = surface.piece;
            piece.tone = tones + key.first;
            piece.shade = key.second;
            piece.line = 0;
            all.push_back(std::move(piece));
        }
        return all;
    }

private:
    const std::string tones;
    struct Surface {
        Piece piece;
        std::map<std::array<float, 3>, int> corners;  // vertices of the piece, by position
    };
    std::map<std::pair<std::string, int>, Surface> surfaces;
};

}  // namespace

std::vector<Piece> MakeGround(const Land& land, const std::string& tones, float from, float to) {
    GroundBuilder builder(tones);
    // The rows are rounded: a strip that comes out as 3.9999 long still has 8 rows, where
    // truncation would give 7.
    const int columns = static_cast<int>(land.box.width / Step),
              rows = static_cast<int>((to - from) / Step + 0.5f);
    const auto read = [&](int column, int row) {
        // Multiplying instead of adding up steps keeps rounding errors from growing along the
        // strip.
        const Vector2 at{land.box.left + static_cast<float>(column) * Step,
                         from + static_cast<float>(row) * Step};
        return Corner{{at.x, land.Height(at), at.y}, land.Way(at), land.Water(at), land.Noise(at)};
    };
    // Two rows of corners are enough, as a cell lies between neighbouring rows. The first row has
    // no predecessor and makes no cells.
    std::vector<Corner> before, now;
    for (int row = 0; row <= rows; ++row) {
        now.clear();
        for (int column = 0; column <= columns; ++column) now.push_back(read(column, row));
        for (int column = 0; row > 0 && column < columns; ++column) {
            const auto i = static_cast<std::size_t>(column);
            // This order makes the triangles face upwards.
            const Polygon cell{before[i], now[i], now[i + 1], before[i + 1]};
            // Two triangles, since the four corners may not be in one plane.
            for (const Polygon& half :
                 {Polygon{cell[0], cell[1], cell[2]}, Polygon{cell[0], cell[2], cell[3]}}) {
                // A half that is entirely at or below the water level is left out. One that is
                // partly above stays whole.
                if (std::ranges::any_of(half,
                                        [&](const Corner& c) { return c.position.y > land.waterLevel; }))
                    builder.AddLand(half);
            }
            // The limit of 0.5 is wider than the bank's 0.25, so the water continues under the
            // shore.
            if (std::ranges::none_of(cell, [](const Corner& c) { return c.water < 0.5f; })) continue;
            Polygon surface = cell;
            // All corners are now at one height, so the cell needn't be split into halves.
            for (Corner& corner : surface) corner.position.y = land.waterLevel;
            builder.AddWater(surface);
        }
        std::swap(before, now);
    }
    return builder.Take();
}

namespace {

// Adds a flat patch on the ground or water. The outline must be convex and counter-clockwise.
void AddPatch(const Land& land, std::span<const Vector2> outline, const std::string& tone, Shade shade,
              std::vector<Piece>& pieces) {
    // Lifts the patch off the surface, since two surfaces at the same height would flicker.
    constexpr float above = 0.035f;
    Piece patch;
    for (const Vector2 edge : outline) {
        // Over water the ground is lower than the water level, so the higher of the two carries
        // the patch.
        const int corner =
            patch.Add({edge.x, std::max(land.Height(edge), land.waterLevel) + above, edge.y}, {{0, 1.0f}});
        patch.normals.emplace_back(0, 1, 0);
        // From the third corner on, each new one completes a triangle with the first corner and
        // the previous one.
        if (corner > 1) patch.triangles.push_back({0, corner - 1, corner});
    }
    patch.tone = tone;
    patch.shade = shade;
    patch.line = 0;
    // Joining equal pieces keeps their number small, however many patches there are.
    const auto same = std::ranges::find_if(
        pieces, [&](const Piece& piece) { return piece.tone == patch.tone && piece.shade == patch.shade; });
    same == pieces.end() ? pieces.push_back(patch) : same->Append(patch);
}

void AddOval(const Land& land, Vector2 at, Vector2 radius, int sides, const std::string& tone, Shade shade,
             std::vector<Piece>& pieces) {
    std::vector<Vector2> outline;
    for (int i = 0; i < sides; ++i) {
        // The angle is negative because the second coordinate becomes z: this way the patch faces
        // upwards, like the ground.
        const float angle = -2 * Engine::Pi * static_cast<float>(i) / static_cast<float>(sides);
        outline.emplace_back(at.x + std::cos(angle) * radius.x, at.y + std::sin(angle) * radius.y);
    }
    AddPatch(land, outline, tone, shade, pieces);
}

}  // namespace

void AddMarks(const Land& land, const std::string& tones, float from, float to, std::vector<Piece>& pieces) {
    constexpr float gap = 0.95f;
    // The seed comes from the position of the strip, so building it again gives the same marks.
    std::mt19937 random(static_cast<unsigned>(from - land.box.far));
    const auto any = [&](float least, float most) {
        return std::uniform_real_distribution<float>(least, most)(random);
    };
    for (float z = from; z + gap <= to; z += gap) {
        for (float x = land.box.left + 1; x < land.box.left + land.box.width - 1; x += gap) {
            // A random place within a square of the grid spreads the marks without letting them
            // gather. The offset is at most 0.855, so the centre stays inside the land despite the
            // loop's margin of only 1.
            const Vector2 at{x + gap * any(0.1f, 0.9f), z + gap * any(0.1f, 0.9f)};
            const float size = any(0.7f, 1.3f), way = land.Way(at), water = land.Water(at);
            // Leaves about a third of the places empty. Adding or removing a random number here or
            // above would change the marks that follow.
            if (land.IsOnBridge(at) || any(0, 1) < 0.35f) continue;
            if (water < -0.5f) {
                AddOval(land, at, Vector2{0.34f, 0.025f} * size, 6, tones + "water", Light, pieces);
            } else if (water > 0.5f && way < -0.3f) {
                const bool isTrodden = way < -0.62f;
                if (isTrodden && way > -0.85f) continue;  // it would overlap the edge
                // The shade must differ from the ground below: the trodden part is Light and gets
                // Base, the rest of the way is Base and gets Dark.
                AddOval(land, at, Vector2{0.17f, 0.075f} * size, 6, tones + "way", isTrodden ? Base : Dark,
                        pieces);
            } else if (water > 0.5f && way > 0.6f) {
                AddOval(land, at, Vector2{0.4f, 0.03f} * size, 6, tones + "wild", Light, pieces);
            }
        }
    }
}

void AddShadow(const Land& land, const std::string& tones, Vector2 at, float radius,
               std::vector<Piece>& pieces) {
    const bool isOnWay = land.Way(at) < 0;
    // The oval is flattened and moved towards higher z: a radius of 2 moves it by 0.5 and makes it
    // 2 by 1.6. On a path it takes the path's own dark shade, elsewhere a tone of its own.
    AddOval(land, at + Vector2(0, 0.25f) * radius, Vector2{1, 0.8f} * radius, 10,
            tones + (isOnWay ? "way" : "shade"), isOnWay ? Dark : Base, pieces);
}

}  // namespace Practice
