/*
 * Sets up the hub of the SDK services and takes it down again. Awake makes the shared scene
 * object, attaches the components and then reports the first login step. Dispose silences the
 * libraries before the objects go. Device info and application id come from static data of
 * BISDKImpl, so reading them needs no hub.
 */
#include "Model/Sdk/SDKComponent.h"

#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/AnalyticsServices.h"
#include "Model/Sdk/DataCollectorComponent.h"
#include "Model/Sdk/HelpshiftSDKComponent.h"

namespace Model {

void SDKComponent::Awake() {
    VendorLibraries::Forget();
    sdkObject = &Engine::SceneObject::Create("SDK");
    sdkObject->SurviveSceneLoads();
    AddComponent<DataCollectorComponent, Engine::SceneObject*>(sdkObject.Get());
    AddComponent<HelpshiftSDKComponent>();
    // This comes last: the step ends in DataGatherEvent, which looks for the collector on this hub
    // and drops the event if there is none.
    Game::EventSystem().Run(EventIdType::DATA_COLLECT_LOGIN_STEP, DataCollectDefine::PARAM_STEP_APP_START);
}

void SDKComponent::Dispose() {
    if (IsDisposed()) return;
    // Done before anything is destroyed, so that a late answer from a library can't reach dead
    // objects.
    VendorLibraries::DropListeners();
    if (sdkObject) sdkObject->Destroy();
    Entity::Dispose();
}

DataCollectorComponent* SDKComponent::DataCollector() const { return GetComponent<DataCollectorComponent>(); }
const std::string& SDKComponent::GetDeviceInfo() { return BISDKImpl::DeviceInfo; }
const std::string& SDKComponent::GetBiSdkAppId() { return BISDKImpl::appId; }

}  // namespace Model
