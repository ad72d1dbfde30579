/*
 * Computes properties of a mesh on demand and stores them in mutable members, so later changes to
 * the vertices may go unnoticed.
 */
#include "Engine/Render/Mesh.h"

namespace Engine {

const std::vector<Vector3>& Mesh::OutwardDirections() const {
    if (outward.size() == vertices.size()) return outward;
    // Hard edges have several vertices at the same position: add up their normals.
    const auto hash = [](const Vector3& v) {
        // Equal positions must get equal hashes: 0 and -0 both round to 0.
        const auto part = [](float x) { return static_cast<std::size_t>(std::lround(x * 20000)); };
        return part(v.x) * 73856093u ^ part(v.y) * 19349663u ^ part(v.z) * 83492791u;
    };
    const auto same = [](const Vector3& a, const Vector3& b) { return a == b; };
    std::unordered_map<Vector3, Vector3, decltype(hash), decltype(same)> sums(vertices.size(), hash, same);
    // Normals (1, 0, 0) and (0, 1, 0) at one corner add up to (1, 1, 0), which becomes about
    // (0.71, 0.71, 0).
    for (std::size_t i = 0; i < vertices.size() && i < normals.size(); ++i) sums[vertices[i]] += normals[i];
    outward.resize(vertices.size());
    for (std::size_t i = 0; i < vertices.size(); ++i) outward[i] = sums[vertices[i]].Normalized();
    return outward;
}

float Mesh::Reach() const {
    if (reach >= 0) return reach;
    reach = 0;
    for (const Vector3& vertex : vertices) reach = std::max(reach, vertex.Length());
    return reach;
}

}  // namespace Engine
