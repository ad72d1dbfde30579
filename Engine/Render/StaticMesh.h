#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Mesh;

// A mesh that doesn't move. Its vertices stay on the graphics device, and only its visible triangles are
// drawn: scenes are large, and a software renderer pays for each vertex.
class StaticMesh {
public:
    // The vertices are those of the mesh, in world space.
    StaticMesh(const Mesh& mesh, std::vector<WorldVertex> vertices);
    ~StaticMesh();  // frees its buffers on the graphics device
    StaticMesh(const StaticMesh&) = delete;

    const std::vector<WorldVertex>& Vertices() const { return vertices; }
    // Appends the indices of the triangles that are in view and face the viewer, or, for the outline, that
    // face away.
    void AddVisible(const WorldPicture::View& view, bool outline, std::vector<std::uint32_t>& indices) const;

private:
    struct Triangle {
        std::uint32_t corners[3];
        Vector3 normal;
        float height;  // distance of its plane from the origin
    };
    struct Cluster {
        std::size_t first, end;  // range in `triangles`
        Vector3 middle;
        float radius;
    };
    void SortByPosition();
    void MakeClusters();

    std::vector<WorldVertex> vertices;
    std::vector<Triangle> triangles;  // sorted by position, so that neighbours are close together
    std::vector<Cluster> clusters;
};

}  // namespace Engine
