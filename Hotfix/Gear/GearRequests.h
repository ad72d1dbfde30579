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
    // PutOnBest puts on every piece that beats the worn one. If nothing would change, no request is sent.
    static Engine::Task<> PutOnBest(std::string roleSid);
    static Engine::Task<> TakeOffAll(std::string roleSid);
};

}  // namespace Hotfix
