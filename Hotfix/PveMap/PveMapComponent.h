#pragma once

#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/PveMap/PveMapData.h"

namespace Hotfix {

// The maps of choices that the player has been told of, one for each kind.
class PveMapComponent : public Component, public SceneSingleton<PveMapComponent> {
public:
    void Dispose() override;

    PveMapData* GetMapData(int mapType) const;  // none: never asked for
    PveMapData& GetOrCreate(int mapType);
    bool IsOpen(int mapType) const;

    // The boss that was challenged last, 0 for none: the request for the battle names it, and the battle's
    // end changes it.
    int LastBattleMapId = 0, LastBattleNodeId = 0;
    PveMapData* LastBattleMap() const;
    // He is beaten.
    void UpdateLastBossNodePassedState();

    AsyncMutex mutex;  // locked while a map is requested

private:
    std::map<int, PveMapData*> maps;
};

}  // namespace Hotfix
