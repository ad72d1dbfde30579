#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Camera;
class MeshRenderer;
class WorldShape;

// Gathers what a camera sees of the world.
class WorldPainter {
public:
    static WorldPainter& Instance();
    // Valid until the next call.
    const WorldPicture& Paint(const Camera& camera);

    // Running ones; they join and leave themselves.
    std::vector<MeshRenderer*> bodies;
    std::vector<WorldShape*> shapes;

private:
    void Add(const MeshRenderer& body);
    void Add(const WorldShape& shape);

    WorldPicture picture;
};

}  // namespace Engine
