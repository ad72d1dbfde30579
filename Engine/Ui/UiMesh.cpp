/*
 * Stores a mesh as shared vertices with indices, and converts it to and from a plain stream of
 * triangle corners. A round trip keeps the shape but not the sharing: a quad goes from 4 vertices
 * to 6.
 */
#include "Engine/Ui/UiMesh.h"

#include <numeric>

namespace Engine {

void UiMesh::Clear() {
    vertices.clear();
    triangles.clear();
}

void UiMesh::AddQuad(const std::array<UiVertex, 4>& corners) {
    // Taken before the insertion, so that the indices point at the new corners: a second quad gets
    // 4, 5, 6, 6, 7, 4.
    const auto first = static_cast<std::uint32_t>(vertices.size());
    vertices.insert(vertices.end(), corners.begin(), corners.end());
    for (const std::uint32_t corner : {0u, 1u, 2u, 2u, 3u, 0u}) triangles.push_back(first + corner);
}

void UiMesh::AddQuad(const Rect& place, const Rect& uv, const Color& color) {
    const Vector2 min = place.Min(), max = place.Max(), uvMin = uv.Min(), uvMax = uv.Max();
    AddQuad({UiVertex{{min.x, max.y}, color, {uvMin.x, uvMax.y}}, UiVertex{max, color, uvMax},
             UiVertex{{max.x, min.y}, color, {uvMax.x, uvMin.y}}, UiVertex{min, color, uvMin}});
}

std::vector<UiVertex> UiMesh::Stream() const {
    std::vector<UiVertex> stream;
    stream.reserve(triangles.size());
    for (const std::uint32_t index : triangles) stream.push_back(vertices[index]);
    return stream;
}

void UiMesh::SetStream(std::vector<UiVertex> stream) {
    vertices = std::move(stream);
    triangles.resize(vertices.size());
    // Each vertex of a stream is used once, in order, so index i is simply i. The stream's length
    // must be a multiple of three.
    std::iota(triangles.begin(), triangles.end(), 0u);
}

}  // namespace Engine
