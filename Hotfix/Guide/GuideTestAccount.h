#pragma once

#include "Engine/Async/Task.h"

namespace Hotfix {

// Recognises test accounts by their name, in development builds.
struct GuideTestAccount {
    // Equips heroes of new "_zq" accounts before a branch guide starts. Names the player of a "qz_" account
    // after it, and returns false: it has no guides.
    static Engine::Task<bool> Prepare(int guideState);
};

}  // namespace Hotfix
