#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Engine/Scene/Fields.h"

namespace Engine {

// The sun of a scene: shines along +z of its object. A camera takes the first running one on a layer that it
// draws, else one that stands behind the viewer's shoulder.
class Light : public Behaviour {
public:
    Color color{1, 1, 1, 1};  // white leaves the colours of the bodies as they are

    static const Light* For(std::uint32_t layers);

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

// What surrounds the bodies of a scene. One object of it may have this; `Current` is never missing.
class Surroundings : public Behaviour {
public:
    Color ambient{1, 1, 1, 1};  // tints all bodies: black leaves their glow only
    bool fog = false;
    Color fogColor{0.62f, 0.42f, 0.58f, 0.6f};  // its opacity is that of the farthest
    float fogFrom = 10, fogTo = 20;             // metres from the camera
    // How fast the land rolls away from the viewer: it lies lower by so much, times the square of its distance.
    // So a steep view shows a horizon.
    float roll = 0;

    static Surroundings& Current();

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace Engine
