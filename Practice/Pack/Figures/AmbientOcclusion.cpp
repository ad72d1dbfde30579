/*
 * Works out how much light reaches each vertex by tracing rays through a coarse grid of solid
 * cells. AddAmbientOcclusion builds one Grid from all pieces, then multiplies each vertex's light
 * by the share of rays that Open finds free. The grid depends on positions and triangles only, so
 * the order in which pieces are darkened doesn't matter.
 */
#include "Practice/Pack/Figures/AmbientOcclusion.h"

namespace Practice {
namespace {

// The grid divides the height of all pieces together into 60 cells. Each ray looks 12 cells far, a
// fifth of that height.
constexpr int Height = 60, Rays = 64, Reach = Height / 5;

class Grid {
public:
    explicit Grid(const std::vector<Piece>& pieces) {
        // x and z start inside out, so that the first point sets them. y starts at 0, so the
        // ground lies at 0 or at the lowest point below it.
        Vector3 min{1e3f, 0, 1e3f}, max{-1e3f, 0, -1e3f};
        for (const Piece& piece : pieces) {
            for (const Vector3& p : piece.positions) {
                // Weapons reach below their bone. There is no ground above their lowest point.
                min = {std::min(min.x, p.x), std::min(min.y, p.y), std::min(min.z, p.z)};
                max = {std::max(max.x, p.x), std::max(max.y, p.y), std::max(max.z, p.z)};
            }
        }
        // Cells are cubes: pieces 1.8 high give cells of 0.03. The lower limit keeps flat pieces
        // from making cells of size 0.
        cell = std::max(max.y - min.y, 0.1f) / Height;
        origin = min;
        // Casting rounds down, so one more cell holds the farthest point and another is spare. A
        // width of 0.5 with cells of 0.03 gives 16 + 2 = 18.
        size[0] = static_cast<int>((max.x - min.x) / cell) + 2;
        size[1] = Height + 2;
        size[2] = static_cast<int>((max.z - min.z) / cell) + 2;
        solid.resize(static_cast<std::size_t>(size[0] * size[1] * size[2]));
        for (const Piece& piece : pieces) {
            // Wounds hide no sky from others, but they count for the bounds and are darkened
            // themselves.
            if (piece.isWound) continue;
            for (const auto& triangle : piece.triangles) Fill(piece, triangle);
        }
    }

    // Returns the fraction of the sky that a point of a surface can see.
    float Open(Vector3 position, Vector3 normal) const {
        // The helper axis must not be nearly parallel to the normal, or the cross product would be
        // close to zero and have no useful direction.
        const Vector3 other = std::abs(normal.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(1, 0, 0);
        const Vector3 across = Cross(other, normal).Normalized(), up = Cross(normal, across);
        // Starts off the surface, since the cells that the surface itself fills would block the
        // rays.
        const Vector3 start = position + normal * (1.6f * cell);
        int open = 0;
        for (int ray = 0; ray < Rays; ++ray) {
            // Cosine-weighted directions.
            const float u = (static_cast<float>(ray) + 0.5f) / Rays,
                        angle = 2.39996f * static_cast<float>(ray);
            // The squares of both add up to 1, so each direction has length 1 and a step is one
            // cell long. Ray 0 runs almost along the normal, ray 63 almost along the surface.
            const float flat = std::sqrt(u), steep = std::sqrt(1 - u);
            const Vector3 way =
                across * (flat * std::cos(angle)) + up * (flat * std::sin(angle)) + normal * steep;
            bool free = true;
            for (int step = 0; step < Reach && free; ++step) {
                free = !IsSolid(start + way * (cell * static_cast<float>(step)));
            }
            open += free;
        }
        return static_cast<float>(open) / Rays;
    }

private:
    void Fill(const Piece& piece, const std::array<int, 3>& triangle) {
        const auto at = [&](std::size_t i) { return piece.positions[static_cast<std::size_t>(triangle[i])]; };
        const Vector3 a = at(0), ab = at(1) - a, ac = at(2) - a;
        // Samples lie less than 0.7 cells apart along both edges, which leaves no holes in the
        // surface. An edge of 0.2 with cells of 0.03 gives 9 + 1 = 10 steps of 0.02. The + 1 also
        // prevents a division by zero for a triangle without size.
        const int steps = static_cast<int>(std::max(ab.Length(), ac.Length()) / (cell * 0.7f)) + 1;
        for (int i = 0; i <= steps; ++i) {
            for (int j = 0; i + j <= steps; ++j) {
                const float u = static_cast<float>(i) / static_cast<float>(steps),
                            v = static_cast<float>(j) / static_cast<float>(steps);
                const int index = Index(a + ab * u + ac * v);
                if (index >= 0) solid[static_cast<std::size_t>(index)] = true;
            }
        }
    }
    int Index(Vector3 p) const {
        const Vector3 at = (p - origin) / cell;
        const int x = static_cast<int>(std::floor(at.x)), y = static_cast<int>(std::floor(at.y)),
                  z = static_cast<int>(std::floor(at.z));
        if (x < 0 || y < 0 || z < 0 || x >= size[0] || y >= size[1] || z >= size[2]) return -1;
        return (z * size[1] + y) * size[0] + x;
    }
    bool IsSolid(Vector3 p) const {
        // Must come before the lookup, which returns -1 below the grid and would make the ground
        // look open. Points beyond the sides or the top are free.
        if (p.y < origin.y) return true;  // the ground
        const int index = Index(p);
        return index >= 0 && solid[static_cast<std::size_t>(index)];
    }

    float cell = 0;
    Vector3 origin;
    int size[3] = {};
    std::vector<bool> solid;
};

}  // namespace

void AddAmbientOcclusion(std::vector<Piece>& pieces) {
    const Grid grid(pieces);
    for (Piece& piece : pieces) {
        for (std::size_t i = 0; i < piece.positions.size(); ++i) {
            piece.light[i] *= grid.Open(piece.positions[i], piece.normals[i]);
        }
        if (!piece.isFaceted) continue;
        // Faceted pieces need corners of their own for each triangle: a shared corner would keep
        // the mean of the last triangle that uses it.
        for (const auto& [a, b, c] : piece.triangles) {  // the same value for all corners
            float* const corners[] = {&piece.light[static_cast<std::size_t>(a)],
                                      &piece.light[static_cast<std::size_t>(b)],
                                      &piece.light[static_cast<std::size_t>(c)]};
            const float mean = (*corners[0] + *corners[1] + *corners[2]) / 3;
            for (float* corner : corners) *corner = mean;
        }
    }
}

}  // namespace Practice
