/*
 * Connects the publisher's analytics library with the client. `init` makes the first calls
 * directly and then sets `isInit`, without which `Send` drops everything. Listeners translate the
 * library's named events into plain callbacks. The scene object is needed only to receive the
 * application's pauses.
 */
#include "Model/Sdk/OvkSdk.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Engine/Scene/Fields.h"

namespace Model {
namespace {

constexpr const char* library = "ovk";

// Spaces at the ends are allowed: " ab " passes, "a b" doesn't. An empty text passes too.
bool IsValid(const std::string& parameter) {
    return Engine::Trim(parameter).find(' ') == std::string_view::npos;
}

}  // namespace

OvkSdk& OvkSdk::getInstance() {
    auto& scene = Engine::Application::Current().scene;
    // Looked up by name, so that later calls share one object instead of creating more.
    auto* object = scene.FindByName("OvkSdk");
    if (!object) {
        object = &Engine::SceneObject::Create("OvkSdk");
        object->SurviveSceneLoads();
    }
    return object->GetOrAdd<OvkSdk>();
}

void OvkSdk::init(const std::string& appId, const std::string& appKey, const std::string& signWay) {
    if (!IsValid(appId) || !IsValid(appKey) || !IsValid(signWay)) return;
    OvkSdk& instance = getInstance();
    // These calls bypass `Send`, which would drop them because `isInit` is still false.
    VendorLibraries::Call(library, "setSdkVersion", {std::string(sdkVer)});
    VendorLibraries::Call(library, "setEngineVersion", {std::string(Engine::Device::EngineVersion)});
    VendorLibraries::Call(library, "init", {appId, VendorCall::Secret(appKey), Engine::ToLower(signWay)});
    isInit = true;
    // Reports "onResume" through `Send`, so it must come after `isInit` is set.
    instance.OnPause(false);
}

void OvkSdk::getDeviceInfo(const std::function<void(const std::string&)>& deviceInfoCallback) {
    if (isInit && deviceInfoCallback) deviceInfoCallback(Send("getDeviceInfo", {}));
}

void OvkSdk::setTags(const std::vector<std::string>& tags) {
    if (tags.empty()) return;
    Send("setTags", {JsonList(tags.begin(), tags.end())});
}

void OvkSdk::setOnAttributeListener(std::function<void(const std::string&)> listener) {
    // Before `init` this is dropped together with the listener, so register it afterwards.
    Send("setOnAttributeListener", {},
         [listener = std::move(listener)](const auto& event, const auto& details) {
             if (event == "onAttributionChanged" && listener) listener(details.Get("attribution"));
         });
}

void OvkSdk::setHttpCallback(HttpCallback callback) {
    Send("setHttpCallback", {}, [callback = std::move(callback)](const auto& event, const auto& details) {
        if (event != "onResponse" || !callback) return;
        const std::string text = details.Get("code");
        int code = 0;
        // Doesn't throw: text that isn't a number leaves the code at 0.
        std::from_chars(text.data(), text.data() + text.size(), code);
        callback(code, details.Get("request"), details.Get("response"));
    });
}

void OvkSdk::OnPause(bool paused) { Send(paused ? "onPause" : "onResume", {}); }

std::string OvkSdk::Send(const char* method, std::vector<VendorCall::Argument> arguments,
                         VendorCall::Listener listener) {
    if (!isInit) return {};
    return VendorLibraries::Call(library, method, std::move(arguments), std::move(listener));
}

}  // namespace Model
