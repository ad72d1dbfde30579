#pragma once

#include <deque>
#include <functional>

#include "Model/Core/JsonHelper.h"

namespace Model {

// The parameters of an event or a login, in insertion order.
using EventParams = ListMap<std::string, std::string>;

// One call to a library of the platform or the publisher.
struct VendorCall {
    struct Argument {
        JsonValue value;
        bool isSecret = false;  // keys, passwords and tokens: hidden in logs
        template <std::convertible_to<JsonValue> T>
        Argument(T value) : value(std::move(value)) {}
        Argument(const EventParams& params);
    };
    static Argument Secret(std::string text);
    // Called on the main thread when the library reports an event about this call, immediately or later.
    using Listener = std::function<void(const std::string& event, const EventParams& details)>;

    std::string library, method;
    std::vector<Argument> arguments;
    Listener listener;

    // facebook.logEvent(tutorial, {"guide_id":"12"})
    std::string ToText() const;
};

// Calls libraries that exist on phones only: analytics, sign-in, customer support and the publisher's. An
// application that has them sets `call`. Everywhere else, calls are logged and the last ones are recorded;
// their listeners receive the event "unavailable".
class VendorLibraries {
public:
    // Returns the method's result, or an empty string.
    inline static std::function<std::string(const VendorCall&)> call;
    static bool AreThere() { return call != nullptr; }

    static std::string Call(std::string library, std::string method,
                            std::vector<VendorCall::Argument> arguments = {},
                            VendorCall::Listener listener = nullptr);
    // Disables all current listeners: a restart destroys the objects that they use, but a player may take
    // minutes to sign in.
    static void DropListeners() { ++run; }
    static const std::deque<VendorCall>& Recorded() { return recorded; }
    static void Forget() { recorded.clear(); }

private:
    static std::string Record(VendorCall call);
    inline static std::deque<VendorCall> recorded;
    inline static int run = 0;
};

}  // namespace Model
