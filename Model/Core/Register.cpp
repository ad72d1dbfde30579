#include "Model/Core/Register.h"

#include "Model/Config/ConfigComponent.h"
#include "Model/Core/TimerComponent.h"

namespace Model {

void RegisterHost(Registry& registry) { RegisterCore(registry); }

void RegisterCore(Registry& registry) {
    registry.Add<TimerComponentUpdateSystem>();
    registry.Add<ConfigComponentAwakeSystem>();
}

}  // namespace Model
