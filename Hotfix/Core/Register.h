#pragma once

#include "Model/Core/Framework/Registry.h"

namespace Hotfix {

// Registers everything of the game logic. The build collects the Register function of each folder's
// Register.cpp, which is named after the folder: `void RegisterShop(Framework::Registry& registry)`.
void RegisterLogic(Framework::Registry& registry);

}  // namespace Hotfix
