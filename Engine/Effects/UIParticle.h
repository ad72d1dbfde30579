#pragma once

#include "Engine/Effects/ParticleSystem.h"
#include "Engine/Ui/Graphic.h"

namespace Engine {

// Draws the particle system of its object in a window, among the other graphics of its canvas, instead of in
// the world. The effect's metres are units of the object's space: scale it.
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
