/*
 * Turns the solids listed in a node into one closed mesh whose vertices follow bones. The
 * constructor reads the child nodes into distance functions. Build then lays a grid around them,
 * samples the blended distance at its points, puts a vertex into the cells where the sign changes
 * and joins neighbouring vertices to quads. Document order matters, because a solid is blended
 * into, or cut out of, what the solids before it have formed. The origin and size of the grid are
 * shared state that SetBounds must fill before Index, At or Each is used.
 */
#include "Practice/Pack/Figures/Solids.h"

#include "Practice/Pack/Content.h"

namespace Practice {
namespace {

// A signed distance function: negative inside.
struct Solid {
    enum Kind { Ball, Limb, Box } kind;
    int bone;
    bool cuts, isTwin;
    Vector3 from, to, radii;
    float round = 0;
    Quaternion rotation;

    float Distance(Vector3 p) const {
        // A twin keeps the fields of its original. Mirroring the point instead of the solid gives
        // the same shape on the other side of x = 0.
        if (isTwin) p.x = -p.x;
        if (kind == Limb) {
            const Vector3 way = to - from, at = p - from;
            const float length = Dot(way, way);
            // The share of the way at which the axis is nearest to the point, from 0 to 1. A limb
            // whose ends coincide would divide by 0, so it becomes a ball of radius radii.x.
            const float h = length > 0 ? std::clamp(Dot(at, way) / length, 0.0f, 1.0f) : 0;
            return (at - way * h).Length() - (radii.x + (radii.y - radii.x) * h);
        }
        const Vector3 q = rotation.Inverse() * (p - from);
        if (kind == Ball) {
            const Vector3 near{q.x / radii.x, q.y / radii.y, q.z / radii.z};
            const Vector3 steep{near.x / radii.x, near.y / radii.y, near.z / radii.z};
            const float k0 = near.Length(), k1 = steep.Length();
            // This is exact for spheres and an estimate for other ellipsoids. With radii of 2 and
            // a point 3 away, k0 is 1.5 and k1 is 0.75, which gives 1. In the centre k1 is 0, so
            // the smallest radius is the depth.
            return k1 > 0 ? k0 * (k0 - 1) / k1 : -std::min({radii.x, radii.y, radii.z});
        }
        // The box shrinks by `round` here and the last line grows it again, so rounding doesn't
        // change its outer size. With a radius of 1, a rounding of 0.2 and q.x at 1.5, d.x is 0.7
        // and the distance 0.5.
        const Vector3 d{std::abs(q.x) - radii.x + round, std::abs(q.y) - radii.y + round,
                        std::abs(q.z) - radii.z + round};
        const Vector3 outside{std::max(d.x, 0.0f), std::max(d.y, 0.0f), std::max(d.z, 0.0f)};
        // The first term counts only outside the shrunken box. The second counts only inside,
        // where the nearest side has the largest, least negative value.
        return outside.Length() + std::min(std::max({d.x, d.y, d.z}), 0.0f) - round;
    }
    // Returns the radius of a bounding sphere around each end.
    float Reach() const { return kind == Limb ? std::max(radii.x, radii.y) : radii.Length(); }
};

class Soft {
public:
    Soft(const pugi::xml_node& node, const Bones& bones, float coarseness)
        : melt(Number(node, "melt", 0.03f)),
          cell(Number(node, "cell", 0.04f) * coarseness),
          bend(Number(node, "bend", 0.02f)) {
        for (const pugi::xml_node& child : node.children()) {
            // A face is part of the same node but has no volume, and ReadSolid would reject its
            // name.
            if (std::string_view(child.name()) == "face") continue;
            const Solid solid = ReadSolid(child, bones);
            solids.push_back(solid);
            if (!Flag(child, "mirror")) continue;
            solids.push_back(solid);
            solids.back().isTwin = true;
            // The twin needs the bone of the other side for its weights only: its place still
            // comes from the original bone, mirrored in Solid::Distance.
            solids.back().bone =
                bones.Find(MirroredName(bones.all[static_cast<std::size_t>(solid.bone)].name));
        }
        if (solids.empty()) throw ContentError("there are no balls, limbs or boxes in it");
    }

    // Extracts the mesh with surface nets: one vertex for each cell that the surface crosses.
    void Build(Piece& piece) {
        SetBounds();
        std::vector<float> field(static_cast<std::size_t>(size[0] * size[1] * size[2]));
        Each([&](int x, int y, int z) { field[Index(x, y, z)] = Distance(At(x, y, z)); });
        // Here -1 marks a cell without a vertex. The second pass relies on it.
        std::vector<int> vertices(field.size(), -1);
        Each([&](int x, int y, int z) {
            // A cell is named after its lowest corner, so the last points on each axis have none.
            if (x + 1 == size[0] || y + 1 == size[1] || z + 1 == size[2]) return;
            Vector3 sum;
            int crossings = 0;
            for (int axis = 0; axis < 3; ++axis) {
                for (int side = 0; side < 4; ++side) {
                    int from[3] = {x, y, z};
                    // The two bits of `side` pick one of the four cell edges parallel to the axis:
                    // side 3 is shifted along both other axes.
                    from[(axis + 1) % 3] += side & 1;
                    from[(axis + 2) % 3] += side >> 1;
                    int to[3] = {from[0], from[1], from[2]};
                    ++to[axis];
                    const float a = field[Index(from[0], from[1], from[2])],
                                b = field[Index(to[0], to[1], to[2])];
                    // A distance of exactly 0 counts as outside. The pass that makes the quads
                    // must use the same test, or it would look for vertices that weren't made.
                    if ((a < 0) == (b < 0)) continue;
                    const Vector3 start = At(from[0], from[1], from[2]);
                    // Estimates the crossing linearly: distances of -0.01 and 0.03 put it a
                    // quarter of the way along the edge.
                    sum += start + (At(to[0], to[1], to[2]) - start) * (a / (a - b));
                    ++crossings;
                }
            }
            if (crossings == 0) return;
            Vector3 position = sum / static_cast<float>(crossings);
            // The average of the crossings lies slightly off the surface, so move it there along
            // the normal. The limit of half a cell keeps a vertex from leaping away where the
            // blended distance is inexact.
            for (int step = 0; step < 2; ++step) {
                position -= Normal(position) * std::clamp(Distance(position), -cell / 2, cell / 2);
            }
            // The vertex and its normal are added together, since both are found by the same
            // index.
            vertices[Index(x, y, z)] = piece.Add(position, WeightsAt(position));
            piece.normals.push_back(Normal(position));
        });
        // Four cells share a grid edge. Where the surface crosses the edge, their vertices form a
        // quad, so this pass needs the finished vertices of the first one.
        Each([&](int x, int y, int z) {
            for (int axis = 0; axis < 3; ++axis) {
                int to[3] = {x, y, z};
                if (++to[axis] == size[axis]) continue;
                const float a = field[Index(x, y, z)], b = field[Index(to[0], to[1], to[2])];
                if ((a < 0) == (b < 0)) continue;
                int corners[4];
                bool whole = true;
                for (int side = 0; side < 4; ++side) {
                    int from[3] = {x, y, z};
                    // Goes around the edge through the cells at (0, 0), (-1, 0), (-1, -1) and (0,
                    // -1) on the other two axes. Another order would make the quad cross itself.
                    from[(axis + 1) % 3] -= side == 1 || side == 2;
                    from[(axis + 2) % 3] -= side == 2 || side == 3;
                    whole = whole && from[0] >= 0 && from[1] >= 0 && from[2] >= 0;
                    // Testing `whole` first keeps negative coordinates away from Index.
                    corners[side] = whole ? vertices[Index(from[0], from[1], from[2])] : -1;
                    whole = whole && corners[side] >= 0;
                }
                if (!whole) continue;
                // If the lower end is inside, the surface faces up the axis, otherwise down.
                // Reversing the corners keeps the front of the quad outside.
                if (a < 0) {
                    piece.AddQuad(corners[0], corners[1], corners[2], corners[3]);
                } else {
                    piece.AddQuad(corners[3], corners[2], corners[1], corners[0]);
                }
            }
        });
    }

private:
    static Solid ReadSolid(const pugi::xml_node& node, const Bones& bones) {
        const std::string_view kind = node.name();
        Solid solid{kind == "limb"  ? Solid::Limb
                    : kind == "box" ? Solid::Box
                                    : Solid::Ball,
                    bones.Find(node.attribute("bone").value()),
                    Flag(node, "cut"),
                    false,
                    {},
                    {},
                    {},
                    0,
                    {}};
        // An unknown name was taken for a ball above, so it has to be rejected before the solid is
        // used.
        if (kind != "limb" && kind != "box" && kind != "ball")
            throw ContentError("there is no solid <" + std::string(kind) + ">");
        const Vector3 bone = bones.all[static_cast<std::size_t>(solid.bone)].position;
        // Positions in the node are offsets from the bone.
        solid.from = bone + Point(node, solid.kind == Solid::Limb ? "from" : "at");
        solid.rotation = Rotation(node);
        solid.round = Number(node, "round", 0);
        if (solid.kind == Solid::Limb) {
            const std::string_view to = node.attribute("to").value();
            // A small letter at the start means the name of a bone, whose position ends the limb.
            // Anything else is read as an offset, like "from".
            const bool isBone = !to.empty() && to.front() >= 'a' && to.front() <= 'z';
            solid.to = isBone ? bones.all[static_cast<std::size_t>(bones.Find(to))].position
                              : bone + Point(node, "to");
            const auto radii = Numbers(node.attribute("r").value());
            if (radii.empty()) throw ContentError("the limb has no r");
            // A single number serves both ends. With "0.1 0.05" the limb tapers towards its far
            // end.
            solid.radii = {radii.front(), radii.back()};
        } else {
            solid.radii = Point(node, "r");
        }
        return solid;
    }

    float Distance(Vector3 p) const {
        // Starts far outside, so the first ball, limb or box is taken unchanged and a cut before
        // it has no effect.
        float d = 1e3f;
        for (const Solid& solid : solids) {
            const float other = solid.Distance(p);
            const float k = solid.cuts ? 0.02f : melt;
            const float b = solid.cuts ? -other : other;
            // Falls from 1 where both distances are equal to 0 where they differ by k. Two solids
            // that both have distance 0 at a point, with a melt of 0.03, give -0.0075: the seam is
            // filled. If melt is 0, they meet in a sharp crease.
            const float h = k > 0 ? std::max(k - std::abs(d - b), 0.0f) / k : 0;
            d = solid.cuts ? std::max(d, b) + h * h * k / 4 : std::min(d, b) - h * h * k / 4;
        }
        return d;
    }
    Vector3 Normal(Vector3 p) const {
        // The samples are a twentieth of a cell away on either side, close enough for details
        // smaller than the grid.
        const float e = cell * 0.05f;
        const Vector3 slope{Distance(p + Vector3(e, 0, 0)) - Distance(p - Vector3(e, 0, 0)),
                            Distance(p + Vector3(0, e, 0)) - Distance(p - Vector3(0, e, 0)),
                            Distance(p + Vector3(0, 0, e)) - Distance(p - Vector3(0, 0, e))};
        const float length = slope.Length();
        return length > 0 ? slope / length : Vector3(0, 1, 0);
    }

    // Returns the weights of bones at a point. The bone of the nearest solid has the highest one.
    Piece::Weights WeightsAt(Vector3 p) const {
        float nearest = 1e3f;
        for (const Solid& solid : solids) {
            if (!solid.cuts) nearest = std::min(nearest, solid.Distance(p));
        }
        std::map<int, float> shares;
        for (const Solid& solid : solids) {
            if (solid.cuts) continue;
            float& share = shares[solid.bone];
            // The nearest solid gets 1. With a bend of 0.02, one that is 0.04 farther away gets
            // exp(-2), about 0.14. Several solids of one bone don't add up: the nearest of them
            // counts.
            share = std::max(share, std::exp(-(solid.Distance(p) - nearest) / bend));
        }
        Piece::Weights boneWeights;
        for (const auto& [bone, share] : shares) {
            // Drops bones whose solids are more than about 3.5 times `bend` farther away than the
            // nearest one.
            if (share >= 0.03f) boneWeights.emplace_back(bone, share);
        }
        return boneWeights;
    }

    void SetBounds() {
        Vector3 min{1e3f, 1e3f, 1e3f}, max = min * -1;
        for (const Solid& solid : solids) {
            // Cuts only remove material, so they can't enlarge the bounds.
            if (solid.cuts) continue;
            const float reach = solid.Reach();
            for (Vector3 p : {solid.from, solid.kind == Solid::Limb ? solid.to : solid.from}) {
                if (solid.isTwin) p.x = -p.x;
                min = {std::min(min.x, p.x - reach), std::min(min.y, p.y - reach),
                       std::min(min.z, p.z - reach)};
                max = {std::max(max.x, p.x + reach), std::max(max.y, p.y + reach),
                       std::max(max.z, p.z + reach)};
            }
        }
        // Make the grid symmetrical, so that both sides of a body get the same triangles.
        const float half = std::ceil(std::max(-min.x, max.x) / cell + 1) * cell;
        if (min.x < 0 && max.x > 0 && std::abs(min.x + max.x) < 1e-3f) min.x = -half, max.x = half;
        // The margin keeps the surface off the border of the grid, where quads would lack
        // neighbouring cells.
        origin = min - Vector3(cell, cell, cell) * 1.5f;
        const Vector3 extent = max + Vector3(cell, cell, cell) * 1.5f - origin;
        // A whole number of cells from 0 puts a column of grid points on the plane of symmetry. In
        // the example above, origin.x is -0.2, five cells to the left.
        if (min.x == -half) origin.x = -half - cell;
        size[0] = static_cast<int>(std::ceil(extent.x / cell)) + 2;
        size[1] = static_cast<int>(std::ceil(extent.y / cell)) + 2;
        size[2] = static_cast<int>(std::ceil(extent.z / cell)) + 2;
    }
    std::size_t Index(int x, int y, int z) const {
        return static_cast<std::size_t>((z * size[1] + y) * size[0] + x);
    }
    Vector3 At(int x, int y, int z) const {
        return origin + Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)) * cell;
    }
    template <class F>
    void Each(const F& visit) const {
        for (int z = 0; z < size[2]; ++z) {
            for (int y = 0; y < size[1]; ++y) {
                for (int x = 0; x < size[0]; ++x) visit(x, y, z);
            }
        }
    }

    float melt, cell, bend;
    std::vector<Solid> solids;
    Vector3 origin;
    int size[3] = {};
};

}  // namespace

Piece MakeSoft(const pugi::xml_node& node, const Bones& bones, float coarseness) {
    Piece piece;
    Soft(node, bones, coarseness).Build(piece);
    return piece;
}

}  // namespace Practice
