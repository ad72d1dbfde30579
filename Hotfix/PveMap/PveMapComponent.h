#pragma once

#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/PveMap/PveMapData.h"

namespace Hotfix {

// The PvE maps that the server has sent, one for each type.
class PveMapComponent : public Component, public SceneSingleton<PveMapComponent> {
public:
    void Dispose() override;

    PveMapData* GetMapData(int mapType) const;  // null if it was never requested
    PveMapData& GetOrCreate(int mapType);
    bool IsOpen(int mapType) const;

    // The boss that was challenged last, or 0. The request for the battle contains it, and its result changes
    // this node.
    int LastBattleMapId = 0, LastBattleNodeId = 0;
    PveMapData* LastBattleMap() const;
    // Marks this boss as beaten.
    void UpdateLastBossNodePassedState();

    AsyncMutex mutex;  // locked while a map is requested

private:
    std::map<int, PveMapData*> maps;
};

}  // namespace Hotfix
