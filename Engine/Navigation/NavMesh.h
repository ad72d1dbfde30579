#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Assets/AssetField.h"
#include "Engine/Core/Maths.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace Engine {

// The walkable part of a scene: convex polygons that share edges.
class NavMesh : public Asset {
public:
    // Positions are in cells from the origin.
    struct Area {
        std::vector<int> corners;     // 3 to 6
        std::vector<int> neighbours;  // across the edge that begins at the same corner; -1: none
    };
    struct Parts {
        Vector3 origin, cell{0.1f, 0.1f, 0.1f};
        std::vector<int> places;  // three numbers for each corner
        std::vector<Area> areas;
    };
    // Throws std::runtime_error if they are inconsistent.
    explicit NavMesh(const Parts& parts);
    ~NavMesh() override;

    // Returns the nearest point on the mesh, at most this many metres away.
    std::optional<Vector3> Nearest(Vector3 place, float within = 0.5f) const;
    // Returns the corners of the shortest path, including both ends. Empty if there is no path.
    std::vector<Vector3> FindPath(Vector3 from, Vector3 to) const;
    // Returns how far one gets from one point straight towards another, sliding along edges.
    Vector3 Slide(Vector3 from, Vector3 to) const;

private:
    struct Spot;
    std::optional<Spot> Find(Vector3 place, float within) const;
    dtNavMesh* mesh;
    dtNavMeshQuery* query;
};

// The navigation mesh of a scene. If there are several, the one that was enabled last is used.
class NavSurface : public Behaviour {
public:
    Handle<NavMesh> mesh;
    static NavMesh* Current();

    void Describe(Fields& fields) override { fields("mesh", mesh); }
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
