#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// Makes bodies, each with its weapons, its scale and its CreatureModelComponent and AnimatorEventComponent,
// hidden from the camera. None when its look is unknown or its model can't be loaded, which is logged.
class CreatureFactory {
public:
    // Below "Global/Unit", or where the anchor stands.
    static Engine::Task<Body*> CreateAsync(Body::Look look, Engine::SceneObject* anchor = nullptr);

    // Looks by what tables and records know of a unit.
    static Body::Look Hero(int tid, int star);
    static Body::Look Monster(int caseId);  // a boss, or an enemy that looks like a hero
};

}  // namespace Hotfix
