#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The levels that pay gold, hero experience or hero fragments.
class LevelResComponent : public Component, public Singleton<LevelResComponent> {
public:
    // All levels of a resource type, in the table's order, open or not.
    std::vector<int> GenerateGoldLevelShowList() const;
    std::vector<int> GenerateExpLevelShowList() const;
    std::vector<int> GenerateFragmentLevelShowList() const;
    // Loads the entry tickets of a resource type; other types are left alone.
    Engine::Task<> SendGetResDataRequest(int levelType);
};

}  // namespace Hotfix
