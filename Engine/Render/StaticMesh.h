#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Mesh;

// A body that stays where it is. The device keeps its vertices, and each picture takes only the triangles
// that its camera can see: lands are large, and without a graphics card each corner counts.
class StaticMesh {
public:
    // The vertices are those of the mesh, as they stand in the world.
    StaticMesh(const Mesh& mesh, std::vector<WorldVertex> vertices);
    ~StaticMesh();  // the device forgets it
    StaticMesh(const StaticMesh&) = delete;

    const std::vector<WorldVertex>& Vertices() const { return vertices; }
    // Adds the corners of the triangles that are in the picture and look at the viewer, or for the outline
    // those that look away.
    void AddVisible(const WorldPicture::View& view, bool outline, std::vector<std::uint32_t>& indices) const;

private:
    struct Triangle {
        std::uint32_t corners[3];
        Vector3 normal;
        float height;  // of its plane above the origin
    };
    struct Cluster {
        std::size_t first, end;  // of its triangles
        Vector3 middle;
        float radius;
    };
    void SortByPlace();
    void MakeClusters();

    std::vector<WorldVertex> vertices;
    std::vector<Triangle> triangles;  // neighbours side by side
    std::vector<Cluster> clusters;
};

}  // namespace Engine
