#pragma once

#include "Engine/Assets/Asset.h"
#include "Engine/Core/Maths.h"

namespace Engine {

// A body of triangles. Texture coordinates may be missing, else there is one for each vertex.
class Mesh : public Asset {
public:
    std::vector<Vector3> vertices;
    std::vector<Vector2> textureCoordinates;
    std::vector<int> triangles;  // three indices each
};

}  // namespace Engine
