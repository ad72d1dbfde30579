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
    std::vector<MeshRenderer*> bodies;
    std::vector<WorldShape*> shapes;

private:
    void Begin(const Camera& camera);
    void Add(const MeshRenderer& body);
    void AddSeen(WorldPicture::Batch batch);  // of a body that stands still
    void AddWhole(const MeshRenderer& body);

    void AddLights();

    WorldPicture picture;
    Color veil;
    std::map<const Skeleton*, Color> tints;
};

}  // namespace Engine
