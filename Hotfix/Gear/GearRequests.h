#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Gear/GearPiece.h"

namespace Hotfix {

// What a hero puts on and takes off. The screen is locked meanwhile; the hero's record tells of the change,
// "role_equip_change". Heroes and pieces go by sid, as either may be gone by then.
class GearRequests {
public:
    static Engine::Task<bool> PutOn(std::string roleSid, GearPiece piece);
    static Engine::Task<bool> TakeOff(std::string roleSid, GearPiece piece);
    // The best for every place, as far as it beats what is there, and everything. Nothing to do: no request.
    static Engine::Task<> PutOnBest(std::string roleSid);
    static Engine::Task<> TakeOffAll(std::string roleSid);
};

}  // namespace Hotfix
