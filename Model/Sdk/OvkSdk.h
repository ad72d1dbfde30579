/*
 * Offers the publisher's analytics library as static functions. Each event function lists its
 * values in the order of its parameters, with the additional ones as a JSON text at the end, and
 * hands them to `Send` with the library's method name. `Send` passes them on only after `init`, so
 * callers needn't check, but they aren't told about a dropped event either.
 */
#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Model {

// The library's description of this device and application.
struct sdk_device_proto {
    // A new field must also be added to the `json` list below.
    std::string idfv, gps_adid, userid, appname, appver;
    using json = JsonFields<&sdk_device_proto::idfv, &sdk_device_proto::gps_adid, &sdk_device_proto::userid,
                            &sdk_device_proto::appname, &sdk_device_proto::appver>;
};

// The publisher's analytics library. Calls before a successful `init` are dropped. Parameters are passed as
// JSON, in their order.
class OvkSdk : public Engine::Behaviour {
public:
    // `init` tells the library this version before it initializes it.
    static constexpr std::string_view sdkVer = "2.4.0";

    // Its object survives scene loads, and notifies the library when the application pauses.
    static OvkSdk& getInstance();
    // Does nothing if a parameter has a space inside.
    static void init(const std::string& appId, const std::string& appKey, const std::string& signWay);
    // The callback runs before this returns. Before `init` it isn't called at all, not even with
    // an empty text.
    static void getDeviceInfo(const std::function<void(const std::string&)>& deviceInfoCallback);
    static void setOnlineTimeParams(const EventParams& params) {
        Send("setOnlineTimeParams", {Json(params)});
    }
    // An empty list isn't sent, so it can't be used to clear earlier tags.
    static void setTags(const std::vector<std::string>& tags);
    // Called whenever the library learns where the player came from (which advertisement), in JSON.
    static void setOnAttributeListener(std::function<void(const std::string& jsonAttr)> listener);
    // Called with the responses to the library's own requests.
    using HttpCallback =
        std::function<void(int code, const std::string& request, const std::string& response)>;
    // The code is 0 if the library's text for it isn't a number.
    static void setHttpCallback(HttpCallback callback);
    // `jsonAttr` must already be JSON: it is passed on as it is, unlike `EventParams`.
    static void sendAttributeData(const std::string& channel, const std::string& jsonAttr) {
        Send("sendAttributeData", {channel, jsonAttr});
    }

    // The times are passed on unchanged; no unit is checked or converted here.
    static void logEventLogin(const std::string& loginChannel, const std::string& name,
                              const std::string& way, std::int64_t intime, std::int64_t outtime,
                              const EventParams& params) {
        Send("logEventLogin", {loginChannel, name, way, intime, outtime, Json(params)});
    }
    static void logEventRegist(const std::string& registChannel, const std::string& name,
                               const EventParams& params) {
        Send("logEventRegist", {registChannel, name, Json(params)});
    }
    // The prices are integers. `FacebookAnalyticsImpl` divides the same event's "price" by 100, so
    // 499 means 4.99 in `currency`.
    static void logEventPurchase(const std::string& channel, const std::string& itemid,
                                 const std::string& itemName, int usdPrice, int price,
                                 const std::string& currency, const EventParams& params) {
        Send("logEventPurchase", {channel, itemid, itemName, usdPrice, price, currency, Json(params)});
    }
    static void logEventCompletedTutorial(bool isSuccess, const EventParams& params) {
        Send("logEventCompletedTutorial", {isSuccess, Json(params)});
    }
    // `BISDKImpl` passes the "event_id" for both the name and the id.
    static void logCustomEvent(const std::string& eventName, const std::string& eventId,
                               const EventParams& params) {
        Send("logCustomEvent", {eventName, eventId, Json(params)});
    }

    // The first five parameters are all texts, so the compiler doesn't notice if two are swapped.
    // `adClickEvent` has the same order.
    static void adDisplayEvent(const std::string& ad_app, const std::string& ad_media_source,
                               const std::string& ad_campaign, const std::string& ad_channel,
                               const std::string& ad, const EventParams& params) {
        Send("adDisplayEvent", {ad_app, ad_media_source, ad_campaign, ad_channel, ad, Json(params)});
    }
    static void adClickEvent(const std::string& ad_app, const std::string& ad_media_source,
                             const std::string& ad_campaign, const std::string& ad_channel,
                             const std::string& ad, const EventParams& params) {
        Send("adClickEvent", {ad_app, ad_media_source, ad_campaign, ad_channel, ad, Json(params)});
    }
    // The level comes first here, while `trackLevelDone` starts with the success.
    static void trackLevelIn(const std::string& level, const std::string& way, std::int64_t intime,
                             std::int64_t outtime, const EventParams& params) {
        Send("trackLevelIn", {level, way, intime, outtime, Json(params)});
    }
    static void trackLevelDone(bool isSuccess, const std::string& level, const EventParams& params) {
        Send("trackLevelDone", {isSuccess, level, Json(params)});
    }
    // `costcoin` is sent as given: nothing here multiplies it by `propnum`, so the caller decides
    // whether it is a total.
    static void trackPropPurchase(const std::string& propid, const std::string& propname, int propnum,
                                  const std::string& coinid, const std::string& coinname, int costcoin,
                                  const EventParams& params) {
        Send("trackPropPurchase", {propid, propname, propnum, coinid, coinname, costcoin, Json(params)});
    }
    static void trackPropUse(const std::string& propid, const std::string& propname, int propnum,
                             const EventParams& params) {
        Send("trackPropUse", {propid, propname, propnum, Json(params)});
    }
    static void trackEventLoading(bool isSuccess, const EventParams& params) {
        Send("trackEventLoading", {isSuccess, Json(params)});
    }

    // Called by `init` too, with false, to report the first resume.
    void OnPause(bool paused) override;

private:
    // Makes one text of all parameters. `setTags` differs: it passes a real JSON list.
    static std::string Json(const EventParams& params) { return JsonHelper::ToJson(params); }
    // Returns the library's answer, or an empty text before `init`. Only `getDeviceInfo` uses it.
    // The arguments, including their JSON, are built even if the call is then dropped.
    static std::string Send(const char* method, std::vector<VendorCall::Argument> arguments,
                            VendorCall::Listener listener = nullptr);

    // Shared by all calls and never set back to false, so it stays true when the client restarts
    // within the same process. Another `init` still repeats all its calls.
    inline static bool isInit = false;
};

}  // namespace Model
