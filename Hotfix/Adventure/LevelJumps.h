#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Enters how go-to links lead to levels: which are open to the player, and what they are called.
void RegisterLevelJumps(Registry& registry);

}  // namespace Hotfix
