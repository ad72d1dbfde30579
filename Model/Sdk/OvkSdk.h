#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Model {

// What the publisher's library says of this device and application.
struct sdk_device_proto {
    std::string idfv, gps_adid, userid, appname, appver;
    using json = JsonFields<&sdk_device_proto::idfv, &sdk_device_proto::gps_adid, &sdk_device_proto::userid,
                            &sdk_device_proto::appname, &sdk_device_proto::appver>;
};

// The publisher's analytics library. Calls before a successful `init` are dropped. Parameters travel as the
// text of a JSON object, in their order.
class OvkSdk : public Engine::Behaviour {
public:
    static constexpr std::string_view sdkVer = "2.4.0";

    // Its object survives the loading of scenes, and tells the library when the application pauses.
    static OvkSdk& getInstance();
    // Parameters with a space inside are refused.
    static void init(const std::string& appId, const std::string& appKey, const std::string& signWay);
    static void getDeviceInfo(const std::function<void(const std::string&)>& deviceInfoCallback);
    static void setOnlineTimeParams(const EventParams& params) {
        Send("setOnlineTimeParams", {Json(params)});
    }
    static void setTags(const std::vector<std::string>& tags);
    static void sendAttributeData(const std::string& channel, const std::string& jsonAttr) {
        Send("sendAttributeData", {channel, jsonAttr});
    }

    static void logEventLogin(const std::string& loginChannel, const std::string& name,
                              const std::string& way, std::int64_t intime, std::int64_t outtime,
                              const EventParams& params) {
        Send("logEventLogin", {loginChannel, name, way, intime, outtime, Json(params)});
    }
    static void logEventRegist(const std::string& registChannel, const std::string& name,
                               const EventParams& params) {
        Send("logEventRegist", {registChannel, name, Json(params)});
    }
    static void logEventPurchase(const std::string& channel, const std::string& itemid,
                                 const std::string& itemName, int usdPrice, int price,
                                 const std::string& currency, const EventParams& params) {
        Send("logEventPurchase", {channel, itemid, itemName, usdPrice, price, currency, Json(params)});
    }
    static void logEventCompletedTutorial(bool isSuccess, const EventParams& params) {
        Send("logEventCompletedTutorial", {isSuccess, Json(params)});
    }
    static void logCustomEvent(const std::string& eventName, const std::string& eventId,
                               const EventParams& params) {
        Send("logCustomEvent", {eventName, eventId, Json(params)});
    }

    void OnPause(bool paused) override;

private:
    static std::string Json(const EventParams& params) { return JsonHelper::ToJson(params); }
    static std::string Send(const char* method, std::vector<VendorCall::Argument> arguments);

    inline static bool isInit = false;
};

}  // namespace Model
