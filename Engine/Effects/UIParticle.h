#pragma once

#include "Engine/Effects/ParticleSystem.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {

// Draws the particle system of its object on a canvas, among its other graphics, instead of in the world. A
// metre of the effect is one unit in the object's local space: scale the object.
class UIParticle : public Graphic {
public:
    Texture* MainTexture() const override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override { MarkDirty(); }

protected:
    void BuildMesh(UiMesh& mesh) override;
};

}  // namespace Engine
