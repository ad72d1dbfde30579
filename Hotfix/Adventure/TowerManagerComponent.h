#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/IBaseLevel.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Net/AsyncMutex.h"

namespace Hotfix {

// The progress in the tower. Every level up to the highest passed one counts as passed.
class TowerManagerComponent : public Component, public Singleton<TowerManagerComponent>, public IBaseLevel {
public:
    // Returns true once the server has sent the progress.
    bool Inited() const { return inited; }
    int LastPassLevel() const override { return lastPassLevel; }  // 0: none yet
    // Returns the level at which the tower's window opens: the last passed one, not the one after it.
    int NextLevel() const override;
    bool IsPassLevel(int levelId) const override { return lastPassLevel >= levelId; }
    void AddPassLevel(int levelId) { lastPassLevel = std::max(lastPassLevel, levelId); }

    // Returns the levels that the tower's window shows, ascending.
    std::vector<int> GenerateTowerShowList() const;
    // If the data is being loaded already, waits for that.
    Engine::Task<> SendGetLevelDataRequest();

private:
    AsyncMutex loading;
    bool inited = false;
    int lastPassLevel = 0;
};

}  // namespace Hotfix
