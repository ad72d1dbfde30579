#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Assets/AssetField.h"
#include "Engine/Core/Maths.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace Engine {

// The places of a scene where somebody can walk: convex areas that share edges.
class NavMesh : public Asset {
public:
    // Places are counted in cells from the origin, as whole numbers.
    struct Area {
        std::vector<int> corners;     // 3 to 6
        std::vector<int> neighbours;  // behind the edge that begins at the same corner; -1: none
    };
    struct Parts {
        Vector3 origin, cell{0.1f, 0.1f, 0.1f};
        std::vector<int> places;  // three numbers for each corner
        std::vector<Area> areas;
    };
    // Throws std::runtime_error when they don't fit together.
    explicit NavMesh(const Parts& parts);
    ~NavMesh() override;

    // The nearest place on it, up to so many metres away.
    std::optional<Vector3> Nearest(Vector3 place, float within = 0.5f) const;
    // Where one has to turn, both ends included. Empty when there is no way.
    std::vector<Vector3> FindPath(Vector3 from, Vector3 to) const;
    // As far towards a place as a straight way, which slides along edges, leads.
    Vector3 Slide(Vector3 from, Vector3 to) const;

private:
    struct Spot;
    std::optional<Spot> Find(Vector3 place, float within) const;
    dtNavMesh* mesh;
    dtNavMeshQuery* query;
};

// On an object of a scene: that is where its agents walk. The last running one counts.
class NavSurface : public Behaviour {
public:
    Handle<NavMesh> mesh;
    static NavMesh* Current();

    void Describe(Fields& fields) override { fields("mesh", mesh); }
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
