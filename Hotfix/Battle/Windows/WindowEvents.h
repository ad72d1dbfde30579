#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Registers the windows of battles, and the event handlers that update them.
void RegisterBattleWindows(Registry& registry);

}  // namespace Hotfix
