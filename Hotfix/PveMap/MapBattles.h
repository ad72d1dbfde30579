#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// How the server is asked for battles with the bosses of both kinds of maps.
void RegisterMapBattles(Registry& registry);

}  // namespace Hotfix
