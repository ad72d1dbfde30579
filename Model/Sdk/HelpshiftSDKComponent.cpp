/*
 * Forwards the customer support's functions to the vendor library by method name. `Awake` installs
 * it with the keys from the configuration, and `Start` then registers the listener and asks for
 * unread messages. The component keeps no state of its own, so the remaining functions are static.
 */
#include "Model/Sdk/HelpshiftSDKComponent.h"

#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/Log.h"

namespace Model {
namespace {

constexpr const char* library = "helpshift";

// The library handles its events itself: they are only logged.
void Note(const std::string& event, EventParams details) {
    // Keeps the login token out of the log. `details` is a copy, so the caller's parameters don't
    // change.
    details.Remove("authToken");
    Log::Debug("The customer support says " + event + " " + JsonHelper::ToJson(details));
}

}  // namespace

void HelpshiftSDKComponent::Awake() {
    const GlobalProto& config = GlobalConfigComponent::Instance().GlobalProto();
    // The switches are the texts "yes" and "no", not booleans; only the orientation is a number.
    const JsonObject settings{{"callbackObject", "background_image"},
                              {"enableInAppNotification", "yes"},
                              {"enableDefaultFallbackLanguage", "yes"},
                              {"disableEntryExitAnimations", "no"},
                              {"enableInboxPolling", "no"},
                              {"enableLogging", "yes"},
                              {"screenOrientation", -1}};
    VendorLibraries::Call(
        library, "install",
        {VendorCall::Secret(config.supportApiKey), config.supportDomain, config.supportAppId, settings});
}

void HelpshiftSDKComponent::Start() {
    // Registered before the request below, so that a listener is there for the events that follow
    // it.
    VendorLibraries::Call(library, "handleDelegate", {}, Note);
    VendorLibraries::Call(library, "requestUnreadMessagesCount", {true});
}

void HelpshiftSDKComponent::Login(const EventParams& loginParams) {
    // A missing parameter becomes a JSON null rather than an empty text, and the later arguments
    // keep their positions.
    const auto text = [&](const char* key) {
        return loginParams.ContainsKey(key) ? JsonValue(loginParams.Get(key)) : JsonValue(nullptr);
    };
    VendorLibraries::Call(
        library, "login",
        {text("userId"), text("email"), text("userName"), VendorCall::Secret(loginParams.Get("authToken"))});
}

void HelpshiftSDKComponent::Logout() { VendorLibraries::Call(library, "logout"); }
void HelpshiftSDKComponent::ShowFAQs() { VendorLibraries::Call(library, "showFAQs"); }
void HelpshiftSDKComponent::ShowFAQs(const JsonObject& configMap) {
    VendorLibraries::Call(library, "showFAQs", {configMap});
}

}  // namespace Model
