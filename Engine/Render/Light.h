#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// A directional light that shines along its object's +z axis. A camera uses the first running one on a layer
// that it draws, or a default light from over the viewer's shoulder.
class Light : public Behaviour {
public:
    Color color{1, 1, 1, 1};  // white keeps the colours of the meshes

    static const Light* For(std::uint32_t layers);

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// Ambient light and fog. A scene needs at most one; without any, `Current` returns the defaults.
class Surroundings : public Behaviour {
public:
    Color ambient{1, 1, 1, 1};  // tints all meshes; black leaves only what glows by itself
    bool fog = false;
    Color fogColor{0.62f, 0.42f, 0.58f, 0.6f};  // alpha: opacity at the far end
    float fogFrom = 10, fogTo = 20;             // in metres from the camera
    // Curvature of the ground: each vertex is lowered by this times the square of its distance from the
    // viewer, so that a steep view shows a horizon.
    float roll = 0;

    static Surroundings& Current();

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
