#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Battle/Stage.h"

namespace Hotfix {

class Battle;

// A stage with graphics, which also plays the entrance and the end. Each battle that the client shows has its
// own, which is destroyed with it, at any time. The units exist from the start, with all attributes; the
// rules wait for each of these steps.
class BattleShow : public Stage {
public:
    // Loads the scene and the units' models while the loading window is open. If it returns false, the player
    // goes back to where he was.
    virtual Engine::Task<bool> Prepare(const Battle& battle) = 0;
    // Shows the HUD and plays the entrance.
    virtual Engine::Task<> Open(const Battle& battle) = 0;
    // Called after the last turn. Lets deaths end and the winners cheer. The result window follows.
    virtual Engine::Task<> Close(const Battle& battle, int winFaction) = 0;
};

}  // namespace Hotfix
