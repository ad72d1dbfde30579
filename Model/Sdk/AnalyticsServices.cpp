/*
 * Maps the client's event names and text parameters to the calls of three analytics libraries.
 * Facebook and Firebase are reached through `VendorLibraries`, and a callback sets their static
 * `isReady`, which `LogEvent` consults. The publisher's service goes through `OvkSdk`, which has
 * to be initialized in `OnCreated` before `OnStart` can ask for the device description. Conversion
 * errors leave `LogEvent` as exceptions, which `DataCollectorComponent` catches for each service.
 */
#include "Model/Sdk/AnalyticsServices.h"

#include <boost/lexical_cast.hpp>

#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/Log.h"
#include "Model/Sdk/DataCollectorComponent.h"
#include "Model/Sdk/OvkSdk.h"

namespace Model {
namespace {

constexpr const char* facebook = "facebook";
constexpr const char* firebase = "firebase";

const std::string eventId(DataCollectDefine::PARAM_EVENT_ID);

// Removes and returns a parameter. Returns an empty string if it is missing.
std::string Take(EventParams& params, const std::string& key) {
    std::string value = params.Get(key);
    params.Remove(key);
    return value;
}

}  // namespace

// Runs at creation and at each resume. Once the library is ready, only the activation is reported;
// until then each call requests initialization again, and the callback reports the activation.
void FacebookAnalyticsImpl::Activate() {
    if (isReady) {
        VendorLibraries::Call(facebook, "activateApp");
        return;
    }
    VendorLibraries::Call(facebook, "init", {}, [](const std::string& event, const EventParams&) {
        isReady = event == "initialized";
        if (isReady) VendorLibraries::Call(facebook, "activateApp");
    });
}

void FacebookAnalyticsImpl::OnCreated() { Activate(); }

void FacebookAnalyticsImpl::OnPause(bool paused) {
    if (!paused) Activate();
}

void FacebookAnalyticsImpl::LogEvent(const std::string& eventName, const EventParams& customParams) {
    if (VendorLibraries::AreThere() && !isReady) return;
    if (eventName == DataCollectDefine::PURCHASE) {
        const std::string cents = customParams.Get("price");
        // The price comes in cents: "499" is logged as 4.99. A missing price counts as 0, but text
        // that isn't a number throws.
        const double amount = cents.empty() ? 0 : boost::lexical_cast<double>(cents) / 100;
        VendorLibraries::Call(facebook, "logPurchase", {amount, customParams.Get("currency"), customParams});
    } else if (eventName == DataCollectDefine::TUTORIAL) {
        VendorLibraries::Call(facebook, "logAppEvent",
                              {std::string("fb_mobile_tutorial_completion"), customParams});
    } else if (eventName == DataCollectDefine::SET_TAG) {
        VendorLibraries::Call(facebook, "logAppEvent", {eventName, customParams});
    } else if (customParams.ContainsKey(eventId)) {
        VendorLibraries::Call(facebook, "logAppEvent", {customParams.Get(eventId), customParams});
    }
}

void FirebaseAnalyticsImpl::OnCreated() {
    // The flag is static and may still be true from an earlier object. Resetting it holds events
    // back until this initialization has answered.
    isReady = false;
    VendorLibraries::Call(
        firebase, "initialize", {}, [](const std::string& event, const EventParams& details) {
            isReady = event == "initialized";
            // Devices without libraries are no error, so nothing is logged for them.
            if (isReady || !VendorLibraries::AreThere()) return;
            Log::Error("Could not resolve all Firebase dependencies: " + details.Get("error"));
        });
}

void FirebaseAnalyticsImpl::LogEvent(const std::string& eventName, const EventParams& customParams) {
    if (VendorLibraries::AreThere() && !isReady) return;
    std::string name;
    if (eventName == DataCollectDefine::ONLINETIME || eventName == DataCollectDefine::PURCHASE ||
        eventName == DataCollectDefine::SET_TAG) {
        name = eventName;
    } else if (eventName == DataCollectDefine::TUTORIAL) {
        name = "tutorial_complete";
    } else {
        // An event without an id leaves the name empty and is skipped below.
        name = customParams.Get(eventId);
    }
    if (!name.empty()) VendorLibraries::Call(firebase, "logEvent", {name, customParams});
}

void BISDKImpl::OnCreated() {
    const GlobalProto& config = GlobalConfigComponent::Instance().GlobalProto();
    appId = config.biAppId;
    // Static as well: without this, an earlier description would remain until the new answer.
    DeviceInfo.clear();
    OvkSdk::init(appId, config.biAppKey, "avst");
}

void BISDKImpl::OnStart() {
    // `OvkSdk` ignores this before its `init`. If `init` refused its parameters, `DeviceInfo`
    // stays empty.
    OvkSdk::getDeviceInfo([](const std::string& description) { DeviceInfo = description; });
}

void BISDKImpl::LogEvent(const std::string& eventName, EventParams customParams) {
    if (eventName == DataCollectDefine::ONLINETIME) {
        OvkSdk::setOnlineTimeParams(customParams);
    } else if (eventName == DataCollectDefine::PURCHASE) {
        // What has its own argument is removed, so that `customParams` keeps only the additional
        // parameters. They are a copy, so the caller's stay complete.
        const std::string channel = Take(customParams, "channel"), item = Take(customParams, "itemid"),
                          name = Take(customParams, "itemName"), usdPrice = Take(customParams, "usdPrice"),
                          price = Take(customParams, "price"), currency = Take(customParams, "currency");
        // Both prices must be whole numbers. A missing one or "4.99" throws, and the purchase
        // isn't logged here.
        OvkSdk::logEventPurchase(channel, item, name, boost::lexical_cast<int>(usdPrice),
                                 boost::lexical_cast<int>(price), currency, customParams);
    } else if (eventName == DataCollectDefine::TUTORIAL) {
        OvkSdk::logEventCompletedTutorial(true, customParams);
    } else if (eventName == DataCollectDefine::SET_TAG) {
        // Only the values become tags; their keys are dropped.
        OvkSdk::setTags(customParams.Values());
    } else {
        // The id serves as both name and id, and isn't repeated among the parameters.
        const std::string id = Take(customParams, eventId);
        OvkSdk::logCustomEvent(id, id, customParams);
    }
}

}  // namespace Model
