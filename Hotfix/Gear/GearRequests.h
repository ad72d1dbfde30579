#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Gear/GearPiece.h"

namespace Hotfix {

// Puts gear on heroes and takes it off. The screen is locked until the reply; the hero's record raises
// "role_equip_change". Heroes and pieces are passed by sid: both may be removed in the meantime.
class GearRequests {
public:
    static Engine::Task<bool> PutOn(std::string roleSid, GearPiece piece);
    static Engine::Task<bool> TakeOff(std::string roleSid, GearPiece piece);
    // All slots at once: the best pieces that beat the worn ones, or none. Sends nothing if nothing changes.
    static Engine::Task<> PutOnBest(std::string roleSid);
    static Engine::Task<> TakeOffAll(std::string roleSid);
};

}  // namespace Hotfix
