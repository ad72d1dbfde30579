/*
 * Sends calls to the phone's libraries if the application has set `call`, and otherwise logs,
 * records and answers them itself. Both ways start in Call, which wraps the listener so that
 * DropListeners can silence it later. The state is static and thus outlives a restart of the game;
 * SDKComponent::Awake clears the records.
 */
#include "Model/Sdk/VendorLibraries.h"

#include "Engine/Core/Application.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Core/Log.h"
#include "Model/Sdk/OvkSdk.h"

namespace Model {

// Keys and values are parallel lists, so one index gives a pair, and the object keeps the
// insertion order.
VendorCall::Argument::Argument(const EventParams& params) {
    JsonObject object;
    for (std::size_t i = 0; i < params.Keys().size(); ++i) {
        object.emplace_back(params.Keys()[i], params.Values()[i]);
    }
    value = std::move(object);
}

VendorCall::Argument VendorCall::Secret(std::string text) {
    Argument argument(std::move(text));
    argument.isSecret = true;
    return argument;
}

std::string VendorCall::ToText() const {
    std::string text = library + "." + method + "(";
    for (const Argument& argument : arguments) {
        // Compares addresses, not values, so an argument equal to the first one still gets its
        // comma.
        if (&argument != &arguments.front()) text += ", ";
        const auto* plain = std::get_if<std::string>(&argument.value);
        // Strings are written without quotes and other values as JSON, so a call may read
        // playgames.setDebugLogEnabled(true). Secrets are replaced before their value is looked
        // at.
        text += argument.isSecret ? "***" : plain ? *plain : WriteJson(argument.value);
    }
    return text + ")";
}

std::string VendorLibraries::Call(std::string library, std::string method,
                                  std::vector<VendorCall::Argument> arguments,
                                  VendorCall::Listener listener) {
    // An empty listener must stay empty: wrapped, it would look callable and throw when it is
    // called.
    if (listener) {
        // `since` keeps the value of `run` at the time of the call. After a call in run 0,
        // DropListeners makes it 1, the two differ and the event is ignored.
        listener = [heard = std::move(listener), since = run](const auto& event, const auto& details) {
            if (since == run) heard(event, details);
        };
    }
    VendorCall made{std::move(library), std::move(method), std::move(arguments), std::move(listener)};
    return call ? call(made) : Record(std::move(made));
}

std::string VendorLibraries::Record(VendorCall call) {
    constexpr std::size_t mostKept = 200;
    Log::Debug(call.ToText());
    // Taken out before the call is stored, so that the record doesn't keep alive what the listener
    // has captured.
    const auto listener = std::exchange(call.listener, nullptr);
    // Read now, because `call` is moved into the record below.
    const bool asksForDevice = call.method == "getDeviceInfo";
    EventParams why;
    why.Set("error", "this device has no " + call.library);
    recorded.push_back(std::move(call));
    // The 201st call pushes out the oldest one.
    if (recorded.size() > mostKept) recorded.pop_front();
    // Runs before the caller has the return value. It may make further calls, which are recorded
    // after this one.
    if (listener) listener("unavailable", why);
    if (!asksForDevice) return {};
    return JsonHelper::ToJson(sdk_device_proto{.idfv = DeviceHelper::GetUID(),
                                               .appname = Engine::Application::Current().options.productName,
                                               .appver = std::string(Engine::Device::EngineVersion)});
}

}  // namespace Model
