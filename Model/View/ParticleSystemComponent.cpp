/*
 * At creation, gives the particle systems found through its owner a UIParticle without touches,
 * unless they already have one.
 */
#include "Model/View/ParticleSystemComponent.h"

#include "Engine/Effects/UIParticle.h"

namespace Model {

void ParticleSystemComponent::OnCreated() {
    if (!IsUI) return;
    for (auto* const system : Owner().GetAll<Engine::ParticleSystem>()) {
        if (!system->Owner().Get<Engine::UIParticle>())
            system->Owner().Add<Engine::UIParticle>().receivesTouches = false;
    }
}

}  // namespace Model
