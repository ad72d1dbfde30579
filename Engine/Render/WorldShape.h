#pragma once

#include "Engine/Render/WorldPicture.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

class Camera;

// Something in the world that is no body: a spark, a trail, a ring on the ground. It says in each picture
// anew which triangles it is made of. They are drawn after all bodies, from far to near, seen from both
// sides, hidden by what stands before them and hiding nothing. Colours are multiplied by their opacity, so
// one with little opacity shines.
class WorldShape : public Behaviour {
public:
    // Adds vertices and indices (of `vertices`) at the ends of the lists.
    virtual void Draw(const Camera& camera, std::vector<WorldVertex>& vertices,
                      std::vector<std::uint32_t>& indices) = 0;
    // None: the colours of the vertices alone.
    virtual Texture* GetTexture() const { return nullptr; }
    // None: texture times colour.
    virtual Material* GetMaterial() const { return nullptr; }

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
