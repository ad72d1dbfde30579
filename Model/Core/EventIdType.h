#pragma once

#include <string_view>

// Events that the host raises, with the types of their arguments. They reach the handlers of both layers.
namespace Model {

struct EventIdType {
    static constexpr std::string_view LoadingBegin = "LoadingBegin";
    static constexpr std::string_view LoadingFinish = "LoadingFinish";
    static constexpr std::string_view ShowReconnect = "ShowReconnect";  // callback
    static constexpr std::string_view ConnectingBegin = "ConnectingBegin";
    static constexpr std::string_view ConnectingEnd = "ConnectingEnd";
    static constexpr std::string_view DATA_COLLECT = "DataCollect";  // text, map text→text
    static constexpr std::string_view DATA_COLLECT_ADD_COMMON_PARAS =
        "DataCollect_AddCommonParams";                                                    // map text→text
    static constexpr std::string_view DATA_COLLECT_LOGIN_STEP = "DataCollect_LoginStep";  // text
    static constexpr std::string_view HELP_SHIFT_LOGIN = "HelpShiftLogin";                // map text→text
    static constexpr std::string_view HELP_SHIFT_LOGOUT = "HelpShiftLogout";
    static constexpr std::string_view HELP_SHIFT_SHOW_FAQS = "HelpShiftShowFAQs";
    static constexpr std::string_view HELP_SHIFT_SHOW_FAQS_BY_CONFIG =
        "HelpShiftShowFAQsByConfig";  // map text→value
};

}  // namespace Model
