#pragma once

#include "Hotfix/Core/LogicStatic.h"
#include "Model/Sdk/OvkSdk.h"

namespace Hotfix {

// The ids of the device and the application at the publisher's service.
class SDKHelper {
public:
    // All fields are empty until the service has sent a valid description.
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
