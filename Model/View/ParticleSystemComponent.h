#pragma once

#include "Engine/Scene/Fields.h"

namespace Model {

// For templates in windows: draws all particle systems below it there. They receive no touches.
class ParticleSystemComponent : public Engine::Behaviour {
public:
    bool IsUI = true;

    void Describe(Engine::Fields& fields) override { fields("IsUI", IsUI); }
    void OnCreated() override;
};

}  // namespace Model
