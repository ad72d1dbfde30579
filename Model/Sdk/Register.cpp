#include "Model/Core/Register.h"
#include "Model/Sdk/SDKComponent.h"

namespace Model {

void RegisterSdk(Registry& registry) { registry.Add<AwakeSystem<SDKComponent>>(); }

}  // namespace Model
