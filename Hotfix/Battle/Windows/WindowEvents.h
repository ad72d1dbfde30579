#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Tells the battle's windows what happens in it.
void RegisterBattleWindows(Registry& registry);

}  // namespace Hotfix
