#include "Model/Core/Register.h"

#include "Model/Core/TimerComponent.h"

namespace Model {

void RegisterHost(Registry& registry) {
    RegisterCore(registry);
    RegisterConfig(registry);
    RegisterNet(registry);
    RegisterRes(registry);
    RegisterUI(registry);
    RegisterView(registry);
    RegisterSdk(registry);
}

void RegisterCore(Registry& registry) { registry.Add<TimerComponentUpdateSystem>(); }

}  // namespace Model
