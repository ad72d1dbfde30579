#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/IBaseLevel.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The progress in the main levels, which are passed in order, and the current level, through which the
// player's team walks.
class MainLevelComponent : public Component, public Singleton<MainLevelComponent>, public IBaseLevel {
public:
    int NextLevel() const override;
    int LastPassLevel() const override { return lastPassLevel; }  // 0: none yet
    bool IsPassLevel(int levelId) const override { return lastPassLevel >= levelId; }
    void AddPassLevel(int levelId) { lastPassLevel = std::max(lastPassLevel, levelId); }

    int CurLevel() const { return curLevel; }
    int CurMap() const { return curMap; }
    // Returns the chapter of the next level.
    int NextMap() const;
    // Returns true if the current chapter is finished and the next one is open.
    bool IsCurMapPass() const;
    bool IsIdling() const { return lastPassLevel != 0; }
    // Whether the team explores the next scene on its own. Otherwise the player controls it.
    bool IsIdle() const { return isIdle; }
    void SetIdle(bool on) { isIdle = on; }

    void UpdateData(int levelId, int mapId);
    // With 0, derives the chapter from the progress.
    void UpdateMapData(int mapId);
    // Returns false if the server refuses.
    Engine::Task<bool> SendGetLevelDataRequest();

    // Returns to the current level.
    void GotoIdle();
    // Starts the exploration scene of the level that comes next.
    void GotoNewLevel();
    void GotoLevel(int levelId, int levelType);
    // Moves on to the next chapter after the server has recorded it.
    Engine::Task<> GotoNextMap();

private:
    int lastPassLevel = 0, curLevel = 0, curMap = 0;
    bool isIdle = true;
};

}  // namespace Hotfix
