#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"

namespace Engine {

// A triangle mesh. Triangles are visible from the side on which their corners run counter-clockwise. The
// lists with attributes of vertices are either empty or as long as `vertices`.
class Mesh : public Asset {
public:
    std::vector<Vector3> vertices;
    std::vector<Vector2> textureCoordinates;
    std::vector<int> triangles;  // three indices each

    std::vector<Vector3> normals;
    // Received light, shininess, emission and outline width, from 0 to 255.
    struct Surface {
        std::uint8_t light = 255, shine = 60, glow = 0, ink = 255;
    };
    std::vector<Surface> surfaces;
    // The bones that move the vertex, and their weights, which add up to 255.
    struct Weights {
        std::uint8_t bones[4] = {}, shares[4] = {255, 0, 0, 0};
    };
    std::vector<Weights> weights;
    std::vector<Matrix> inverseBindMatrices;  // by bone: from the bind pose to the bone's space

    // Triangles of a part that can break off, or of what replaces it. Others are always drawn.
    struct Section {
        int part = 0;  // from 1
        bool isBroken = false;
        std::size_t first = 0, count = 0;  // in `triangles`
    };
    std::vector<Section> sections;

    // Returns smooth normals, also at hard edges, along which outlines extend the mesh. Computed by the first
    // call: don't change vertices and normals after it.
    const std::vector<Vector3>& OutwardDirections() const;
    // Returns the distance from the origin to the farthest vertex.
    float Reach() const;

private:
    mutable std::vector<Vector3> outward;
    mutable float reach = -1;
};

}  // namespace Engine
