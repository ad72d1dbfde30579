#pragma once

#include "Engine/Async/Task.h"

namespace Hotfix {

// Development builds know testers by what their account names contain.
struct GuideTestAccount {
    // Equips a new "_zq" before he comes to a window, and gives a "qz_" his account's name: he is led
    // nowhere, and the answer is false.
    static Engine::Task<bool> Prepare(int guideState);
};

}  // namespace Hotfix
