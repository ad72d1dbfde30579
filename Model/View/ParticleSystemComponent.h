#pragma once

#include "Engine/Scene/Fields.h"

namespace Model {

// On a template for windows: all particle systems below are drawn there, and take no touches.
class ParticleSystemComponent : public Engine::Behaviour {
public:
    bool IsUI = true;

    void Describe(Engine::Fields& fields) override { fields("IsUI", IsUI); }
    void OnCreated() override;
};

}  // namespace Model
