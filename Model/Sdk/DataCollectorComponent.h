#pragma once

#include "Engine/Scene/SceneObject.h"
#include "Model/Core/HostLayer.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Model {

struct DataCollectDefine {
    static constexpr std::string_view ONLINETIME = "onlinetime";
    static constexpr std::string_view PURCHASE = "purchase";
    static constexpr std::string_view TUTORIAL = "tutorial";
    static constexpr std::string_view SET_TAG = "set_tags";
    static constexpr std::string_view CUSTOM = "custom";  // its parameter "event_id" names it
    static constexpr std::string_view CUSTOM_EVENT_LOGIN_FLOW = "login_flow";
    static constexpr std::string_view PARAM_EVENT_ID = "event_id";
    static constexpr std::string_view PARAM_STEP = "step";
    // The steps from the application's start into the game.
    static constexpr std::string_view PARAM_STEP_APP_START = "1";
    static constexpr std::string_view PARAM_STEP_HOT_UPDATE_START = "2";
    static constexpr std::string_view PARAM_STEP_HOT_UPDATE_END = "3";
    static constexpr std::string_view PARAM_STEP_LOGIN_ACCOUNT = "4";
    static constexpr std::string_view PARAM_STEP_SELECT_SERVER = "5";
    static constexpr std::string_view PARAM_STEP_LOGIN_GAME_SERVER = "6";
    static constexpr std::string_view PARAM_STEP_ENTER_MAIN = "7";
};

// Sends each analytics event, with the common parameters, to the three services. Their errors are logged and
// have no other effect.
class DataCollectorComponent : public Component {
public:
    bool FacebookLogEnabled = true;
    bool FirebaseLogEnabled = true;

    // Adds the services to that object.
    void Awake(Engine::SceneObject* sdkObject);
    void Collect(const std::string& eventName, EventParams eventParams);
    // Added to all later events.
    void SetCommonParams(const EventParams& params);

private:
    EventParams commonParams;
};

}  // namespace Model
