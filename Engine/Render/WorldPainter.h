#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Camera;
class MeshRenderer;
class SceneObject;
class Skeleton;
class WorldShape;

// Gathers what a camera sees of the world.
class WorldPainter {
public:
    static WorldPainter& Instance();
    // Valid until the next call.
    const WorldPicture& Paint(const Camera& camera);
    // These bodies alone, all with one material. With a width, in world units, only what stands out around
    // them: the material's second pass draws them so much larger, from inside.
    const WorldPicture& Paint(const Camera& camera, std::span<const MeshRenderer* const> only,
                              Material& material, float outlineWidth = 0);

    // What was painted last.
    const WorldPicture& Last() const { return picture; }

    // For what shapes draw besides themselves, in the same picture: everything but figures disappears behind
    // a veil, or the figure that an object belongs to gets a light. Opacity is how much; of several the
    // strongest is seen.
    void Darken(const Color& tone);
    void Tint(const SceneObject& object, const Color& tone);

    // Running ones; they join and leave themselves.
    std::vector<MeshRenderer*> renderers;
    std::vector<WorldShape*> shapes;

private:
    void Begin(const Camera& camera);
    void AddMeshes(const Camera& camera);
    void Add(const MeshRenderer& renderer);
    void AddStatic(WorldPicture::Batch batch);
    void AddDynamic(const MeshRenderer& renderer);
    void AddOutlines(std::size_t count);
    void AddShapes(const Camera& camera);
    void AddShape(const Camera& camera, WorldShape& shape);
    void AddLights();

    WorldPicture picture;
    Color veil;
    std::map<const Skeleton*, Color> tints;
};

}  // namespace Engine
