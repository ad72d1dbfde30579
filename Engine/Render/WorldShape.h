#pragma once

#include "Engine/Render/WorldPicture.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

class Camera;

// Geometry that is rebuilt every frame: sparks, trails, rings on the ground. It is drawn after all meshes,
// from far to near, and visible from both sides. Opaque meshes can hide it, but it hides nothing. Colours
// have premultiplied alpha: with a low alpha, they add light.
class WorldShape : public Behaviour {
public:
    // Appends vertices, and indices into `vertices`.
    virtual void Draw(const Camera& camera, std::vector<WorldVertex>& vertices,
                      std::vector<std::uint32_t>& indices) = 0;
    // Null if only vertex colours are used.
    virtual Texture* GetTexture() const { return nullptr; }
    // Null for texture times colour.
    virtual Material* GetMaterial() const { return nullptr; }

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
