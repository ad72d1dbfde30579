#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Battle/Stage.h"

namespace Hotfix {

class Battle;

// A stage with pictures, with what happens on it before the first turn and after the last. Each battle that
// the client shows has its own; it goes with the battle, at any moment. The units exist from the start, with
// all their numbers; the rules don't go on before a step is over.
class BattleShow : public Stage {
public:
    // Loads the scene and the units' bodies, below the loading window. False when that fails: the player is
    // led back to where he was.
    virtual Engine::Task<bool> Prepare(const Battle& battle) = 0;
    // The entrance, with the HUD.
    virtual Engine::Task<> Open(const Battle& battle) = 0;
    // From the last turn on: deaths end, the winners cheer. The result window follows.
    virtual Engine::Task<> Close(const Battle& battle, int winFaction) = 0;
};

}  // namespace Hotfix
