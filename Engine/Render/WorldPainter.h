#pragma once

#include "Engine/Render/WorldPicture.h"

namespace Engine {

class Camera;
class MeshRenderer;
class SceneObject;
class Skeleton;
class WorldShape;

// Collects vertices and draw calls for everything that a camera sees of the world.
class WorldPainter {
public:
    static WorldPainter& Instance();
    // The result is valid until the next call.
    const WorldPicture& Paint(const Camera& camera);
    // Paints only these meshes, all with the same material. With an outline width, in world units, paints
    // only their outlines: the material's second pass draws the enlarged meshes from inside.
    const WorldPicture& Paint(const Camera& camera, std::span<const MeshRenderer* const> only,
                              Material& material, float outlineWidth = 0);

    // Returns the result of the last call.
    const WorldPicture& Last() const { return picture; }

    // For shapes, while they are drawn. Darken covers everything except figures with a colour; Tint lights
    // the figure that contains the object. The colour's opacity is the strength. Of several calls, the
    // strongest counts.
    void Darken(const Color& tone);
    void Tint(const SceneObject& object, const Color& tone);

    // Running instances. They add and remove themselves.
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
