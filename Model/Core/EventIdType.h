/*
 * Pairs the name of each host event with the types of its arguments. EventSystem::Run finds the
 * handlers by the name alone, while the types let the compiler check what the caller passes, so a
 * changed type here also means changed handlers.
 */
#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Core/JsonHelper.h"
#include "Model/Sdk/VendorLibraries.h"

// Events that the host raises, with the types of their arguments. They reach the handlers of both layers.
namespace Model::EventIdType {

inline constexpr Event<> LoadingBegin{"LoadingBegin"};
inline constexpr Event<> LoadingFinish{"LoadingFinish"};
inline constexpr Event<std::function<void()>> ShowReconnect{"ShowReconnect"};
inline constexpr Event<> ConnectingBegin{"ConnectingBegin"};
inline constexpr Event<> ConnectingEnd{"ConnectingEnd"};

// Callers may pass a literal or a string view as the text: Run converts it to std::string.
inline constexpr Event<std::string, EventParams> DATA_COLLECT{"DataCollect"};
inline constexpr Event<EventParams> DATA_COLLECT_ADD_COMMON_PARAS{"DataCollect_AddCommonParams"};
inline constexpr Event<std::string> DATA_COLLECT_LOGIN_STEP{"DataCollect_LoginStep"};
inline constexpr Event<EventParams> HELP_SHIFT_LOGIN{"HelpShiftLogin"};
inline constexpr Event<> HELP_SHIFT_LOGOUT{"HelpShiftLogout"};
inline constexpr Event<> HELP_SHIFT_SHOW_FAQS{"HelpShiftShowFAQs"};
inline constexpr Event<JsonObject> HELP_SHIFT_SHOW_FAQS_BY_CONFIG{"HelpShiftShowFAQsByConfig"};

}  // namespace Model::EventIdType
