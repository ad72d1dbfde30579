#pragma once

#include "Model/Core/Framework/Registry.h"

namespace Model {

// Everything of the host layer that the framework has to know, folder by folder. The order is the order of
// the calls.
void RegisterHost(Framework::Registry& registry);

void RegisterNet(Framework::Registry& registry);
void RegisterUI(Framework::Registry& registry);
void RegisterSdk(Framework::Registry& registry);
void RegisterBehaviorTree(Framework::Registry& registry);

}  // namespace Model
