#pragma once

#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"

namespace Model {

class DataCollectorComponent;

// The host's hub for the services of the platform and the publisher. Their behaviours stand on one object,
// which outlives the scenes.
class SDKComponent : public Entity, public Singleton<SDKComponent> {
public:
    void Awake();
    void Dispose() override;

    Engine::SceneObject& SdkObject() const { return *sdkObject; }
    DataCollectorComponent* DataCollector() const;
    // JSON of a sdk_device_proto; empty until the publisher's service has answered.
    static const std::string& GetDeviceInfo();
    // Under which the publisher's service knows the application.
    static const std::string& GetBiSdkAppId();

private:
    Engine::Handle<Engine::SceneObject> sdkObject;
};

}  // namespace Model
