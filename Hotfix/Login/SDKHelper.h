#pragma once

#include "Hotfix/Core/LogicStatic.h"
#include "Model/Sdk/OvkSdk.h"

namespace Hotfix {

// How the device and the application are known at the publisher's service.
class SDKHelper {
public:
    // Empty fields until the service has answered with something readable.
    static const Model::sdk_device_proto& GetDeviceProto();
    static std::string GetBiSdkAppId();

private:
    struct Description {
        Model::sdk_device_proto device;
        bool isKnown = false;
    };
    inline static LogicStatic<Description> description;
};

}  // namespace Hotfix
