/*
 * Forwards raised events to the components of SDKComponent. The handlers find their component
 * through Service at the moment of the event, and drop the event if it is missing. LoginStepEvent
 * differs: it wraps the step in parameters and raises DATA_COLLECT, so it reaches the collector by
 * way of DataGatherEvent.
 */
#include "Model/Sdk/SdkEvents.h"

#include "Model/Core/EventIdType.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/DataCollectorComponent.h"
#include "Model/Sdk/HelpshiftSDKComponent.h"
#include "Model/Sdk/SDKComponent.h"

namespace Model {
namespace {

// Returns null if there is no hub, so callers need just one check for a missing hub and a missing
// component.
template <class T>
T* Service() {
    const auto* hub = SDKComponent::InstanceOrNone();
    return hub ? hub->GetComponent<T>() : nullptr;
}

}  // namespace

void DataGatherEvent::Run(std::string eventName, EventParams eventParams) {
    if (auto* collector = Service<DataCollectorComponent>()) {
        collector->Collect(eventName, std::move(eventParams));
    }
}

void DataGatherAddCommonParamsEvent::Run(EventParams commonParams) {
    if (auto* collector = Service<DataCollectorComponent>()) collector->SetCommonParams(commonParams);
}

// A step "x" becomes the event CUSTOM with two parameters in this order: the event id, which is
// CUSTOM_EVENT_LOGIN_FLOW, and the step "x".
void LoginStepEvent::Run(std::string step) {
    EventParams params;
    params.Add(std::string(DataCollectDefine::PARAM_EVENT_ID),
               std::string(DataCollectDefine::CUSTOM_EVENT_LOGIN_FLOW));
    params.Add(std::string(DataCollectDefine::PARAM_STEP), std::move(step));
    Game::EventSystem().Run(EventIdType::DATA_COLLECT, DataCollectDefine::CUSTOM, params);
}

void HelpshiftSDKEvent_login::Run(EventParams loginParams) {
    // The component is only a sign that the service is running. Login itself is static, as are the
    // functions that the next three handlers call.
    if (Service<HelpshiftSDKComponent>()) HelpshiftSDKComponent::Login(loginParams);
}

void HelpshiftSDKEvent_logout::Run() {
    if (Service<HelpshiftSDKComponent>()) HelpshiftSDKComponent::Logout();
}

void HelpshiftSDKEvent_show_faqs::Run() {
    if (Service<HelpshiftSDKComponent>()) HelpshiftSDKComponent::ShowFAQs();
}

void HelpshiftSDKEvent_show_faqs_byconfig::Run(JsonObject configMap) {
    if (Service<HelpshiftSDKComponent>()) HelpshiftSDKComponent::ShowFAQs(configMap);
}

}  // namespace Model
