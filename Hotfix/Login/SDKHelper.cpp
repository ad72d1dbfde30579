/*
 * Supplies the device description and application id of the publisher's service, with empty values
 * as long as the service isn't there.
 */
#include "Hotfix/Login/SDKHelper.h"

#include "Model/Core/Log.h"
#include "Model/Sdk/SDKComponent.h"

namespace Hotfix {

const Model::sdk_device_proto& SDKHelper::GetDeviceProto() {
    Description& known = description.Value();
    // Only a description that could be parsed is kept. Empty or unreadable text leaves isKnown
    // false, so the next call tries again.
    if (known.isKnown || !Model::SDKComponent::InstanceOrNone()) return known.device;
    const std::string& text = Model::SDKComponent::GetDeviceInfo();
    if (text.empty()) return known.device;
    try {
        known = {Model::JsonHelper::FromJson<Model::sdk_device_proto>(text), true};
    } catch (const std::exception& e) {
        Model::Log::Info(std::string("The device's description can't be read: ") + e.what());
    }
    return known.device;
}

std::string SDKHelper::GetBiSdkAppId() {
    return Model::SDKComponent::InstanceOrNone() ? Model::SDKComponent::GetBiSdkAppId() : std::string();
}

}  // namespace Hotfix
