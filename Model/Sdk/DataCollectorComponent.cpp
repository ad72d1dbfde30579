#include "Model/Sdk/DataCollectorComponent.h"

#include "Engine/Core/Log.h"
#include "Model/Sdk/AnalyticsServices.h"

namespace Model {

void DataCollectorComponent::Awake(Engine::SceneObject* sdkObject) {
    sdkObject->Add<BISDKImpl>();
    sdkObject->Add<FacebookAnalyticsImpl>();
    sdkObject->Add<FirebaseAnalyticsImpl>();
}

void DataCollectorComponent::Collect(const std::string& eventName, EventParams eventParams) {
    try {
        for (const std::string& key : commonParams.Keys()) eventParams.Set(key, commonParams.Get(key));
        if (FacebookLogEnabled) FacebookAnalyticsImpl::LogEvent(eventName, eventParams);
        if (FirebaseLogEnabled) FirebaseAnalyticsImpl::LogEvent(eventName, eventParams);
        BISDKImpl::LogEvent(eventName, std::move(eventParams));
    } catch (...) {
        Engine::LogCaught("The analytics event '" + eventName + "' ended here");
    }
}

void DataCollectorComponent::SetCommonParams(const EventParams& params) {
    for (const std::string& key : params.Keys()) commonParams.Set(key, params.Get(key));
}

}  // namespace Model
