/*
 * Calls the folders' registration functions, whose order here fixes the handlers' order.
 */
#include "Model/Core/Register.h"

namespace Model {

void RegisterHost(Framework::Registry& registry) {
    RegisterNet(registry);
    RegisterUI(registry);
    RegisterSdk(registry);
    RegisterBehaviorTree(registry);
}

}  // namespace Model
