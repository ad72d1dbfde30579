#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Registers the links to levels: which levels are open, and what they are called.
void RegisterLevelJumps(Registry& registry);

}  // namespace Hotfix
