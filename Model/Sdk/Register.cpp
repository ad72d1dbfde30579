/*
 * Binds the event classes of this module to the ids under which game code raises them, and adds
 * one start system that has no id. Raising a bound id, as SDKComponent::Awake does with
 * DATA_COLLECT_LOGIN_STEP, ends in Run of the class named here, so what is raised must fit that
 * class's parameters.
 */
#include "Model/Core/Register.h"
#include "Model/Core/EventIdType.h"
#include "Model/Sdk/DataCollectorComponent.h"
#include "Model/Sdk/HelpshiftSDKComponent.h"
#include "Model/Sdk/SDKComponent.h"
#include "Model/Sdk/SdkEvents.h"

namespace Model {

void RegisterSdk(Registry& registry) {
    registry.Add<HelpshiftSDKStartSystem>();
    registry.Add<DataGatherEvent>(EventIdType::DATA_COLLECT);
    registry.Add<DataGatherAddCommonParamsEvent>(EventIdType::DATA_COLLECT_ADD_COMMON_PARAS);
    registry.Add<LoginStepEvent>(EventIdType::DATA_COLLECT_LOGIN_STEP);
    registry.Add<HelpshiftSDKEvent_login>(EventIdType::HELP_SHIFT_LOGIN);
    registry.Add<HelpshiftSDKEvent_logout>(EventIdType::HELP_SHIFT_LOGOUT);
    registry.Add<HelpshiftSDKEvent_show_faqs>(EventIdType::HELP_SHIFT_SHOW_FAQS);
    registry.Add<HelpshiftSDKEvent_show_faqs_byconfig>(EventIdType::HELP_SHIFT_SHOW_FAQS_BY_CONFIG);
}

}  // namespace Model
