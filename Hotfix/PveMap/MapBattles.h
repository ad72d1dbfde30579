#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Registers how to request battles with the bosses of both types of PvE maps.
void RegisterMapBattles(Registry& registry);

}  // namespace Hotfix
