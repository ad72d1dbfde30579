#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/IBaseLevel.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// The main levels, passed one after another, and the one on which the player's team walks while nothing else
// happens.
class MainLevelComponent : public Component, public Singleton<MainLevelComponent>, public IBaseLevel {
public:
    int NextLevel() const override;
    int LastPassLevel() const override { return lastPassLevel; }  // 0: none yet
    bool IsPassLevel(int levelId) const override { return lastPassLevel >= levelId; }
    void AddPassLevel(int levelId) { lastPassLevel = std::max(lastPassLevel, levelId); }

    int CurLevel() const { return curLevel; }
    int CurMap() const { return curMap; }
    // The chapter of the next level.
    int NextMap() const;
    // Whether the chapter is done and the next one is open.
    bool IsCurMapPass() const;
    bool IsIdling() const { return lastPassLevel != 0; }
    // Whether the team finds its way by itself in the next scene, or the player leads it.
    bool IsIdle() const { return isIdle; }
    void SetIdle(bool on) { isIdle = on; }

    void UpdateData(int levelId, int mapId);
    // 0: the chapter follows from the progress.
    void UpdateMapData(int mapId);
    Engine::Task<> SendGetLevelDataRequest();

    // Back to the level where the team walks.
    void GotoIdle();
    // Starts the exploration scene of the level that the player should stand on.
    void GotoNewLevel();
    void GotoLevel(int levelId, int levelType);
    // Moves on to the next chapter, once the server has noted it.
    Engine::Task<> GotoNextMap();

private:
    int lastPassLevel = 0, curLevel = 0, curMap = 0;
    bool isIdle = true;
};

}  // namespace Hotfix
