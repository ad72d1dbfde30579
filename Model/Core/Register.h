#pragma once

#include "Model/Core/Framework/Registry.h"

namespace Model {

// Registers all hooks and event handlers of the host layer, folder by folder. They are called in the order of
// their registration.
void RegisterHost(Framework::Registry& registry);

void RegisterNet(Framework::Registry& registry);
void RegisterUI(Framework::Registry& registry);
void RegisterSdk(Framework::Registry& registry);
void RegisterBehaviorTree(Framework::Registry& registry);

}  // namespace Model
