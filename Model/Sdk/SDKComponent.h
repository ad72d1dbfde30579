#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

// What the publisher's service says of this device and application.
struct sdk_device_proto {
    std::string idfv, gps_adid, userid, appname, appver;
    using json = JsonFields<&sdk_device_proto::idfv, &sdk_device_proto::gps_adid, &sdk_device_proto::userid,
                            &sdk_device_proto::appname, &sdk_device_proto::appver>;
};

// The host's hub for the services of the platform and the publisher.
class SDKComponent : public Entity, public Singleton<SDKComponent> {
public:
    void Awake();
    // Empty fields until the service has answered.
    const sdk_device_proto& GetDeviceProto() const { return device; }
    const std::string& GetBiSdkAppId() const { return appId; }

private:
    sdk_device_proto device;
    std::string appId;
};

}  // namespace Model
