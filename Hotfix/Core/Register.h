#pragma once

#include "Model/Core/Framework/Registry.h"

namespace Hotfix {

// Everything of the game logic that the framework has to know: what the Register.cpp of each folder says. A folder's
// function is named after it, `void RegisterShop(Framework::Registry& registry)`, and is called because it is there.
void RegisterLogic(Framework::Registry& registry);

}  // namespace Hotfix
