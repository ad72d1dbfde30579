/*
 * Merges the common parameters into an event and passes the result to each enabled service in
 * turn. `Awake` attaches the services, whose static `LogEvent` functions `Collect` then calls.
 */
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
    // A common parameter replaces one of the event with the same key.
    for (const std::string& key : commonParams.Keys()) eventParams.Set(key, commonParams.Get(key));
    // If one service fails, the others still receive the event.
    const auto tell = [&](const char* service, const auto& logEvent) {
        try {
            logEvent(eventName, eventParams);
        } catch (...) {
            Engine::LogCaught("The analytics event '" + eventName + "' didn't reach " + service);
        }
    };
    if (FacebookLogEnabled) tell("Facebook", &FacebookAnalyticsImpl::LogEvent);
    if (FirebaseLogEnabled) tell("Firebase", &FirebaseAnalyticsImpl::LogEvent);
    // The publisher's service has no switch.
    tell("the publisher", &BISDKImpl::LogEvent);
}

void DataCollectorComponent::SetCommonParams(const EventParams& params) {
    // Adds to the earlier parameters: the same key is overwritten, and others stay.
    for (const std::string& key : params.Keys()) commonParams.Set(key, params.Get(key));
}

}  // namespace Model
