#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"

namespace Engine {

// A body of triangles, which are seen from the side from which their corners run counter-clockwise. Besides
// its places a vertex may have the rest: each list is empty or has as many entries as there are vertices.
class Mesh : public Asset {
public:
    std::vector<Vector3> vertices;
    std::vector<Vector2> textureCoordinates;
    std::vector<int> triangles;  // three indices each

    std::vector<Vector3> normals;
    // How much light reaches the place, how much it shines, how much it glows by itself, and how wide its
    // outline is; from 0 to 255.
    struct Surface {
        std::uint8_t light = 255, shine = 60, glow = 0, ink = 255;
    };
    std::vector<Surface> surfaces;
    // Which bones carry the vertex, and with which shares of 255.
    struct Weights {
        std::uint8_t bones[4] = {}, shares[4] = {255, 0, 0, 0};
    };
    std::vector<Weights> weights;
    std::vector<Matrix>
        inverseBindMatrices;  // by bone: from the body as it was modelled into the bone's own space

    // Triangles that belong to a part that can break off, or to the wound below it. What no section names is
    // always there.
    struct Section {
        int part = 0;  // from 1
        bool isBroken = false;
        std::size_t first = 0, count = 0;  // in `triangles`
    };
    std::vector<Section> sections;

    // Away from the body at each vertex, also where edges are hard: outlines grow along these. Made when they
    // are first asked for; the vertices and normals stay as they are from then on.
    const std::vector<Vector3>& OutwardDirections() const;
    // How far from the origin its farthest vertex lies.
    float Reach() const;

private:
    mutable std::vector<Vector3> outward;
    mutable float reach = -1;
};

}  // namespace Engine
