#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// The bosses that stand in an exploration scene, which disposes them with this.
class MonstersComponent : public Component {
public:
    const std::vector<Body*>& Monsters() const { return monsters; }

    // Hidden, until the scene has a place for it. None when it has no look, which is logged.
    static Engine::Task<Body*> Add(Ref<MonstersComponent> self, int caseId);
    // All that a level has, in its order.
    static Engine::Task<std::vector<Body*>> CreateProtoBoss(Ref<MonstersComponent> self, int levelId,
                                                            int levelType);
    void RemoveRange(const std::vector<Body*>& deadCreatures);
    void Dispose() override;

private:
    std::vector<Body*> monsters;
};

}  // namespace Hotfix
