/*
 * Builds and transforms the meshes of figures. Vertices are added one by one and joined into
 * triangles by index, and MakeNormals runs once the triangles are complete. Positions, weights and
 * light grow together, so an index is valid in all three, while normals are filled separately.
 * Bones are referred to by their index in the list, which the lookup by name supplies.
 */
#include "Practice/Pack/Figures/Piece.h"

#include "Practice/Pack/Content.h"

namespace Practice {

std::string MirroredName(std::string_view bone) {
    for (const auto& [from, to] : {std::pair("left", "right"), {"right", "left"}}) {
        // Only a prefix counts: "left_hand" becomes "right_hand", but "hand_left" stays as it is.
        if (bone.starts_with(from)) return to + std::string(bone.substr(std::string_view(from).size()));
    }
    return std::string(bone);
}

bool Bones::Has(std::string_view name) const {
    return std::ranges::find(all, name, &Bone::name) != all.end();
}

int Bones::Find(std::string_view name) const {
    const auto found = std::ranges::find(all, name, &Bone::name);
    if (found == all.end()) throw ContentError("there is no bone '" + std::string(name) + "'");
    return static_cast<int>(found - all.begin());
}

int Piece::Add(Vector3 position, Weights boneWeights, float brightness) {
    positions.push_back(position);
    weights.push_back(std::move(boneWeights));
    light.push_back(brightness);
    return static_cast<int>(positions.size()) - 1;
}

// The corners must go round counter-clockwise as seen from outside. The quad is cut along the
// diagonal from a to c.
void Piece::AddQuad(int a, int b, int c, int d) {
    triangles.push_back({a, b, c});
    triangles.push_back({a, c, d});
}

void Piece::MakeNormals() {
    const auto cross = [&](const std::array<int, 3>& triangle) {
        const auto at = [&](int i) {
            return positions[static_cast<std::size_t>(triangle[static_cast<std::size_t>(i)])];
        };
        // Not normalized: the length is twice the triangle's area, so large triangles count for
        // more in a smooth normal.
        return Cross(at(1) - at(0), at(2) - at(0));
    };
    if (isFaceted) {
        // The copy keeps the tone, the face and the other settings; only the geometry is rebuilt.
        Piece flat = *this;
        flat.positions.clear(), flat.weights.clear(), flat.light.clear(), flat.triangles.clear();
        flat.normals.clear();
        for (const auto& triangle : triangles) {
            const Vector3 normal = cross(triangle);
            // A triangle without area has no direction, so it is dropped.
            if (normal.Length() < 1e-9f) continue;
            std::array<int, 3> corners{};
            for (std::size_t i = 0; i < 3; ++i) {
                const auto from = static_cast<std::size_t>(triangle[i]);
                corners[i] = flat.Add(positions[from], weights[from], light[from]);
                flat.normals.push_back(normal / normal.Length());
            }
            flat.triangles.push_back(corners);
        }
        *this = std::move(flat);
        return;
    }
    normals.assign(positions.size(), {});
    for (const auto& triangle : triangles) {
        for (const int corner : triangle) normals[static_cast<std::size_t>(corner)] += cross(triangle);
    }
    for (Vector3& normal : normals) {
        const float length = normal.Length();
        // Vertices without any triangle, or whose triangles cancel out, point up instead of
        // dividing by zero.
        normal = length > 0 ? normal / length : Vector3{0, 1, 0};
    }
}

Piece Piece::Mirrored(const Bones& bones) const {
    Piece twin = *this;
    for (Vector3& position : twin.positions) position.x = -position.x;
    for (Vector3& normal : twin.normals) normal.x = -normal.x;
    // Negating x turns the triangles inside out; swapping two corners makes them counter-clockwise
    // again.
    for (auto& triangle : twin.triangles) std::swap(triangle[1], triangle[2]);
    // Throws ContentError if the skeleton lacks the bone's counterpart.
    for (Weights& boneWeights : twin.weights) {
        for (auto& [bone, share] : boneWeights)
            bone = bones.Find(MirroredName(bones.all[static_cast<std::size_t>(bone)].name));
    }
    // Parts 2 and 3 are hands, 4 and 5 are feet.
    if (part >= 2 && part <= 5) twin.part = part ^ 1;
    return twin;
}

void Piece::Append(const Piece& other) {
    // Taken before the vertices are inserted: with 10 vertices here, the other piece's index 2
    // becomes 12.
    const int first = static_cast<int>(positions.size());
    positions.insert(positions.end(), other.positions.begin(), other.positions.end());
    normals.insert(normals.end(), other.normals.begin(), other.normals.end());
    weights.insert(weights.end(), other.weights.begin(), other.weights.end());
    light.insert(light.end(), other.light.begin(), other.light.end());
    for (const auto& [a, b, c] : other.triangles) triangles.push_back({first + a, first + b, first + c});
}

}  // namespace Practice
