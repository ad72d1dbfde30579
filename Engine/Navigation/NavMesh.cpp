/*
 * Builds a Detour navigation mesh from plain lists of corners and areas and answers queries about
 * it. The constructor checks the lists, packs them into Detour's 16-bit layout and creates one
 * mesh and one query object, which live as long as this object. Each query first snaps its
 * positions to the nearest area and gives up if none is close enough. The enabled surfaces form a
 * list whose latest entry supplies the current mesh.
 */
#include "Engine/Navigation/NavMesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <stdexcept>

namespace Engine {
namespace {

constexpr int MaxCorners = DT_VERTS_PER_POLYGON;
// As 0xffff marks an unused entry, the limit keeps real indices below it.
constexpr std::size_t MaxIndices = 0xfffe;  // indices have 16 bits
constexpr int MaxPathLength = 256;
constexpr unsigned short NoIndex = 0xffff;

void Check(bool fine, const char* what) {
    if (!fine) throw std::runtime_error(std::string("the navigation mesh is damaged: ") + what);
}

// The count is exclusive. Throws instead of letting a bad number wrap around in 16 bits.
unsigned short ToIndex(int value, std::size_t count, const char* what) {
    Check(value >= 0 && static_cast<std::size_t>(value) < count, what);
    return static_cast<unsigned short>(value);
}

std::vector<unsigned short> PackAreas(const NavMesh::Parts& parts) {
    std::vector<unsigned short> packed;
    for (const NavMesh::Area& area : parts.areas) {
        const std::size_t corners = area.corners.size();
        Check(corners >= 3 && corners <= MaxCorners, "an area needs 3 to 6 corners");
        Check(area.neighbours.size() == corners, "each edge needs a neighbour or -1");
        const std::size_t first = packed.size();
        // Each area takes 12 entries: 6 for corners, then 6 for the neighbours across the edges. A
        // triangle fills entries 0 to 2 and 6 to 8; the rest stay NoIndex, which tells Detour
        // where the polygon ends.
        packed.resize(first + 2 * MaxCorners, NoIndex);
        for (std::size_t i = 0; i < corners; ++i) {
            packed[first + i] = ToIndex(area.corners[i], parts.places.size() / 3, "there is no such corner");
            // Edges with -1 keep NoIndex and so become borders of the mesh.
            if (area.neighbours[i] >= 0) {
                packed[first + MaxCorners + i] =
                    ToIndex(area.neighbours[i], parts.areas.size(), "there is no such neighbour");
            }
        }
    }
    return packed;
}

const dtQueryFilter Everything;

}  // namespace

// A point on the mesh together with the polygon it lies on, as Detour's queries need both. An area
// of 0 means none.
struct NavMesh::Spot {
    dtPolyRef area = 0;
    Vector3 place;
};

NavMesh::NavMesh(const Parts& parts) {
    Check(!parts.areas.empty() && parts.areas.size() <= MaxIndices, "there must be 1 to 65534 areas");
    Check(parts.places.size() % 3 == 0 && parts.places.size() / 3 <= MaxIndices,
          "each position needs three numbers");
    // Detour has a single cell size for both horizontal axes.
    Check(parts.cell.x > 0 && parts.cell.x == parts.cell.z && parts.cell.y > 0,
          "cells must be square and larger than 0");
    std::vector<unsigned short> places;
    int highest[3] = {};
    for (std::size_t i = 0; i < parts.places.size(); ++i) {
        places.push_back(ToIndex(parts.places[i], MaxIndices, "a position is out of range"));
        // The numbers come as x, y, z triples, so the remainder is the axis.
        highest[i % 3] = std::max(highest[i % 3], parts.places[i]);
    }
    const std::vector<unsigned short> areas = PackAreas(parts);
    // Detour's default filter accepts only polygons with at least one flag set, so 0 would make
    // every area impassable.
    const std::vector<unsigned short> flags(parts.areas.size(), 1);
    const std::vector<unsigned char> kinds(parts.areas.size(), 0);

    dtNavMeshCreateParams params{};
    params.verts = places.data();
    params.vertCount = static_cast<int>(places.size() / 3);
    params.polys = areas.data();
    params.polyFlags = flags.data();
    params.polyAreas = kinds.data();
    params.polyCount = static_cast<int>(parts.areas.size());
    params.nvp = MaxCorners;
    params.walkableHeight = 2;
    params.walkableClimb = 0.5f;
    params.cs = parts.cell.x;
    params.ch = parts.cell.y;
    params.buildBvTree = true;
    const float origin[] = {parts.origin.x, parts.origin.y, parts.origin.z};
    const float cell[] = {parts.cell.x, parts.cell.y, parts.cell.z};
    for (int axis = 0; axis < 3; ++axis) {
        params.bmin[axis] = origin[axis];
        // One cell more than the highest corner: with origin 0, cells of 0.5 and a highest value
        // of 9, the bounds end at 5.
        params.bmax[axis] = origin[axis] + cell[axis] * static_cast<float>(highest[axis] + 1);
    }
    unsigned char* data = nullptr;
    int size = 0;
    Check(dtCreateNavMeshData(&params, &data, &size), "it can't be built");
    mesh = dtAllocNavMesh();
    query = dtAllocNavMeshQuery();
    // The mesh owns the data from now on.
    if (dtStatusFailed(mesh->init(data, size, DT_TILE_FREE_DATA)) ||
        dtStatusFailed(query->init(mesh, 2048))) {
        // The destructor doesn't run when a constructor throws, so both are freed here.
        dtFreeNavMeshQuery(query);
        dtFreeNavMesh(mesh);
        throw std::runtime_error("there is no memory for the navigation mesh");
    }
}

NavMesh::~NavMesh() {
    dtFreeNavMeshQuery(query);
    dtFreeNavMesh(mesh);
}

std::optional<NavMesh::Spot> NavMesh::Find(Vector3 place, float within) const {
    // Half the size of the search box: it reaches this far to each side of the place, and 4 up and
    // down.
    const float room[] = {within, 4, within};  // an object on a step is still on the ground
    Spot spot;
    // The search also succeeds when the box holds no polygon and then reports 0, hence the second
    // test.
    if (dtStatusFailed(query->findNearestPoly(&place.x, room, &Everything, &spot.area, &spot.place.x)) ||
        !spot.area)
        return std::nullopt;
    return spot;
}

std::optional<Vector3> NavMesh::Nearest(Vector3 place, float within) const {
    const auto spot = Find(place, within);
    return spot ? std::optional(spot->place) : std::nullopt;
}

std::vector<Vector3> NavMesh::FindPath(Vector3 from, Vector3 to) const {
    const auto begin = Find(from, 2), end = Find(to, 2);
    if (!begin || !end) return {};
    dtPolyRef areas[MaxPathLength];
    int count = 0;
    query->findPath(begin->area, end->area, &begin->place.x, &end->place.x, &Everything, areas, &count,
                    MaxPathLength);
    // If the end can't be reached, Detour returns a partial path to the area closest to it.
    // Comparing the last area rejects that, as well as paths cut off at MaxPathLength.
    if (count == 0 || areas[count - 1] != end->area) return {};
    static_assert(sizeof(Vector3) == 3 * sizeof(float));
    // Detour writes its floats straight into the vectors, so there must be room for the longest
    // result before the list is cut to the real count. The first corner is the snapped start.
    std::vector<Vector3> corners(MaxPathLength);
    query->findStraightPath(&begin->place.x, &end->place.x, areas, count, &corners[0].x, nullptr, nullptr,
                            &count, MaxPathLength);
    corners.resize(static_cast<std::size_t>(count));
    return corners;
}

// Moves along the surface and stops or slides at its borders. An object with no mesh within 0.5 to
// its sides stays where it is.
Vector3 NavMesh::Slide(Vector3 from, Vector3 to) const {
    const auto begin = Find(from, 0.5f);
    if (!begin) return from;
    dtPolyRef areas[16];
    int count = 0;
    Vector3 reached = begin->place;
    query->moveAlongSurface(begin->area, &begin->place.x, &to.x, &Everything, &reached.x, areas, &count,
                            static_cast<int>(std::size(areas)));
    // Detour doesn't adjust the height while moving along the surface, so the result is snapped
    // once more.
    return Nearest(reached).value_or(reached);  // at the height of the ground there
}

namespace {
std::vector<NavSurface*> surfaces;
}  // namespace

// With several surfaces enabled, the latest wins; disabling it brings back the one enabled before
// it.
NavMesh* NavSurface::Current() { return surfaces.empty() ? nullptr : surfaces.back()->mesh.Get(); }
void NavSurface::OnEnabled() { surfaces.push_back(this); }
void NavSurface::OnDisabled() { std::erase(surfaces, this); }

}  // namespace Engine
