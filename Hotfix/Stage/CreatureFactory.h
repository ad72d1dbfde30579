#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// Creates bodies with their weapons, scale, CreatureModelComponent and AnimatorEventComponent. They are
// hidden at first. Returns null and logs an error if the look is unknown or the model can't be loaded.
class CreatureFactory {
public:
    // Places it below "Global/Unit", or at the position of `anchor`.
    static Engine::Task<Body*> CreateAsync(Body::Look look, Engine::SceneObject* anchor = nullptr);

    // Looks of units, by their ids in tables and records.
    static Body::Look Hero(int tid, int star);
    static Body::Look Monster(int caseId);  // a boss, or an enemy that looks like a hero
};

}  // namespace Hotfix
