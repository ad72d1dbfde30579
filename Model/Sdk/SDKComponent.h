#pragma once

#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

class DataCollectorComponent;

// Access to the services of the platform and the publisher. Their behaviours are on one object, which
// survives scene loads.
class SDKComponent : public Entity, public Singleton<SDKComponent> {
public:
    void Awake();
    void Dispose() override;

    Engine::SceneObject& SdkObject() const { return *sdkObject; }
    DataCollectorComponent* DataCollector() const;
    // JSON of a sdk_device_proto; empty until the publisher's service has answered.
    static const std::string& GetDeviceInfo();
    // The application's id at the publisher's service.
    static const std::string& GetBiSdkAppId();

private:
    Engine::Handle<Engine::SceneObject> sdkObject;
};

}  // namespace Model
