/*
 * Prepares a mesh once, so that choosing its visible triangles is cheap in each frame. The
 * constructor computes the plane of each triangle, sorts the triangles along a space-filling curve
 * and cuts the sorted list into clusters with bounding spheres. AddVisible then rejects whole
 * clusters against the view frustum and tests the triangles of the others one by one. The sorting
 * has to come before the clusters, which are index ranges in the sorted list.
 */
#include "Engine/Render/StaticMesh.h"

#include "Engine/Render/Graphics.h"
#include "Engine/Render/Mesh.h"

namespace Engine {
namespace {

constexpr std::size_t ClusterSize = 96;

// Returns the Morton code of three 10-bit coordinates: close points mostly have close codes.
std::uint32_t MortonCode(const std::uint32_t (&place)[3]) {
    // The bits of the axes are interleaved, x lowest: the place (1, 0, 1) gives binary 101, and
    // (2, 0, 0) gives 1000.
    std::uint32_t all = 0;
    for (int bit = 0; bit < 10; ++bit) {
        for (int axis = 0; axis < 3; ++axis) all |= (place[axis] >> bit & 1) << (3 * bit + axis);
    }
    return all;
}

// The view frustum: six planes whose normals point inwards.
class Frustum {
public:
    // A point is in view if -w <= x, y, z <= w in clip space. Each plane is therefore the matrix
    // row of w plus or minus the row of an axis: plane 0 is w + x >= 0, plane 1 is w - x >= 0.
    // Dividing by the length turns the results into distances, which can be compared with a
    // radius.
    explicit Frustum(const Matrix& toClip) {
        for (int i = 0; i < 6; ++i) {
            const float side = i % 2 == 0 ? 1.0f : -1.0f;
            float plane[4];
            for (int column = 0; column < 4; ++column)
                plane[column] = toClip.m[4 * column + 3] + side * toClip.m[4 * column + i / 2];
            const Vector3 up{plane[0], plane[1], plane[2]};
            const float length = std::max(up.Length(), 1e-6f);
            normals[i] = up / length;
            offsets[i] = plane[3] / length;
        }
    }
    // A sphere beyond a corner of the frustum may pass although it is out of view. That costs some
    // drawing, but nothing visible is lost.
    bool Intersects(Vector3 middle, float radius) const {
        for (int i = 0; i < 6; ++i) {
            if (Dot(normals[i], middle) + offsets[i] < -radius) return false;
        }
        return true;
    }

private:
    Vector3 normals[6];
    float offsets[6];
};

}  // namespace

StaticMesh::StaticMesh(const Mesh& mesh, std::vector<WorldVertex> worldVertices)
    : vertices(std::move(worldVertices)) {
    triangles.reserve(mesh.triangles.size() / 3);
    for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        Triangle& triangle = triangles.emplace_back();
        for (std::size_t c = 0; c < 3; ++c)
            triangle.corners[c] = static_cast<std::uint32_t>(mesh.triangles[i + c]);
        const Vector3 a = vertices[triangle.corners[0]].position, b = vertices[triangle.corners[1]].position,
                      c = vertices[triangle.corners[2]].position;
        // The order of the factors decides which side is the front: AddVisible counts a triangle
        // as facing the viewer if he is on the side that the normal points to.
        triangle.normal = Cross(c - a, b - a).Normalized();
        triangle.height = Dot(triangle.normal, a);
    }
    SortByPosition();
    MakeClusters();
}

StaticMesh::~StaticMesh() {
    if (Graphics* const graphics = Graphics::Current()) graphics->Forget(*this);
}

void StaticMesh::SortByPosition() {
    if (vertices.empty()) return;
    Vector3 low = vertices.front().position, high = low;
    for (const WorldVertex& vertex : vertices) {
        low = {std::min(low.x, vertex.position.x), std::min(low.y, vertex.position.y),
               std::min(low.z, vertex.position.z)};
        high = {std::max(high.x, vertex.position.x), std::max(high.y, vertex.position.y),
                std::max(high.z, vertex.position.z)};
    }
    const Vector3 size = high - low;
    // One factor for all axes keeps the proportions. The longest side is mapped to 0 to 1023,
    // which fits the 10 bits of MortonCode; the tiny minimum avoids a division by zero if all
    // vertices coincide.
    const float factor = 1023 / std::max({size.x, size.y, size.z, 1e-6f});
    const auto order = [&](const Triangle& triangle) {
        const Vector3 from = (vertices[triangle.corners[0]].position - low) * factor;
        return MortonCode({static_cast<std::uint32_t>(from.x), static_cast<std::uint32_t>(from.y),
                           static_cast<std::uint32_t>(from.z)});
    };
    std::ranges::sort(triangles, {}, order);
}

void StaticMesh::MakeClusters() {
    // The last cluster takes what remains: 200 triangles give clusters of 96, 96 and 8.
    for (std::size_t first = 0; first < triangles.size(); first += ClusterSize) {
        Cluster& cluster = clusters.emplace_back();
        cluster.first = first;
        cluster.end = std::min(first + ClusterSize, triangles.size());
        const auto eachCorner = [&](auto&& visit) {
            for (std::size_t i = cluster.first; i < cluster.end; ++i) {
                for (const std::uint32_t corner : triangles[i].corners) visit(vertices[corner].position);
            }
        };
        Vector3 sum;
        eachCorner([&](Vector3 place) { sum += place; });
        cluster.middle = sum / static_cast<float>(3 * (cluster.end - cluster.first));
        cluster.radius = 0;
        eachCorner([&](Vector3 place) {
            cluster.radius = std::max(cluster.radius, (place - cluster.middle).Length());
        });
    }
}

void StaticMesh::AddVisible(const WorldPicture::View& view, bool outline,
                            std::vector<std::uint32_t>& indices) const {
    const Frustum frustum(view.toClip);
    const bool isFlat = view.eye[3] == 0;
    const Vector3 eye{view.eye[0], view.eye[1], view.eye[2]},
        viewer{view.viewer[0], view.viewer[1], view.viewer[2]};
    const float roll = view.fogRange[2];
    for (const Cluster& cluster : clusters) {
        const Vector3 way = cluster.middle - eye;
        const float square = way.x * way.x + way.z * way.z, far = std::sqrt(square);
        // Distant ground is lowered (Surroundings::roll). Seen from there, this is as if the eye were lower.
        const float lower = roll * square;
        // The drop differs within a cluster by about 2 * roll * far per unit of its radius, so the
        // sphere grows by that. With a roll of 0.001 at a distance of 50, the middle sinks by 2.5
        // and the radius grows by a tenth, plus 0.1.
        if (!frustum.Intersects(cluster.middle - Vector3{0, lower, 0},
                                cluster.radius * (1 + 2 * roll * far) + 0.1f))
            continue;
        // Lowered ground also slopes away, by 2 * roll * far. Extended back to the eye, its plane
        // lies roll * square higher than before, hence the lower eye. Without perspective, a point
        // far away towards the viewer stands in for the eye.
        const Vector3 from = isFlat ? cluster.middle + viewer * 1000.0f : eye - Vector3{0, lower, 0};
        // A tolerance for triangles seen almost edge-on: the growing outline may turn them over.
        const float flat = outline ? 0.1f * (from - cluster.middle).Length() : -0.05f;
        std::size_t count = indices.size();
        // Makes room for the whole cluster. Each triangle is copied to the current end, and
        // `count` only moves on if it is kept; otherwise the next one overwrites it. The final
        // resize cuts off the rest.
        indices.resize(count + 3 * (cluster.end - cluster.first));
        for (std::size_t i = cluster.first; i < cluster.end; ++i) {
            const Triangle& triangle = triangles[i];
            std::copy_n(triangle.corners, 3, &indices[count]);
            const float above = Dot(triangle.normal, from) - triangle.height;
            count += (outline ? above < flat : above > flat) ? 3 : 0;
        }
        indices.resize(count);
    }
}

}  // namespace Engine
