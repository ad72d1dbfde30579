#include "Model/Sdk/SDKComponent.h"

#include "Engine/Core/Application.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Sdk/SignInService.h"

namespace Model {

void SDKComponent::Awake() {
    // A desktop has no publisher's service: the client describes itself.
    const auto& options = Engine::Application::Current().options;
    device = {.idfv = DeviceHelper::GetUID(),
              .appname = options.productName,
              .appver = std::string(Engine::Device::EngineVersion)};
    appId = options.identifier;
    AddComponent<SignInService>();
}

}  // namespace Model
