#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// The bosses of an exploration scene. Disposes them with itself.
class MonstersComponent : public Component {
public:
    const std::vector<Body*>& Monsters() const { return monsters; }

    // Creates a hidden boss, which the scene places. Returns null if its model is missing; that is logged.
    static Engine::Task<Body*> Add(Ref<MonstersComponent> self, int caseId);
    // Creates all bosses of a level, in the table's order.
    static Engine::Task<std::vector<Body*>> CreateProtoBoss(Ref<MonstersComponent> self, int levelId,
                                                            int levelType);
    void RemoveRange(const std::vector<Body*>& deadCreatures);
    void Dispose() override;

private:
    std::vector<Body*> monsters;
};

}  // namespace Hotfix
