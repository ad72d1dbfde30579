#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/Lock.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The levels that pay gold, hero experience or hero fragments.
class LevelResComponent : public Component, public Singleton<LevelResComponent> {
public:
    // Return all levels of a type, locked ones too, in the table's order.
    std::vector<int> GenerateGoldLevelShowList() const;
    std::vector<int> GenerateExpLevelShowList() const;
    std::vector<int> GenerateFragmentLevelShowList() const;
    // Loads the entry tickets of a resource type. Does nothing for other types.
    Engine::Task<> SendGetResDataRequest(int levelType, Lock lock = Lock::Screen);
};

}  // namespace Hotfix
