#pragma once

#include <deque>
#include <functional>

#include "Model/Core/JsonHelper.h"

namespace Model {

// The parameters of an event or a login, in the order in which they came.
using EventParams = ListMap<std::string, std::string>;

// One call to a library of the platform or the publisher.
struct VendorCall {
    struct Argument {
        JsonValue value;
        bool isSecret = false;  // keys, passwords and tokens: no log shows them
        template <std::convertible_to<JsonValue> T>
        Argument(T value) : value(std::move(value)) {}
        Argument(const EventParams& params);
    };
    static Argument Secret(std::string text);
    // What the library tells on account of the call, at once or later, on the main thread: what has happened,
    // and what belongs to it.
    using Listener = std::function<void(const std::string& event, const EventParams& details)>;

    std::string library, method;
    std::vector<Argument> arguments;
    Listener listener;

    // facebook.logEvent(tutorial, {"guide_id":"12"})
    std::string ToText() const;
};

// The way to the libraries that exist on phones only: analytics, sign-in, the publisher's and the customer
// support's. An application that brings them puts its own `call` here. Everywhere else calls are recorded:
// each is written to the log, the last ones can be read, and who listens hears "unavailable".
class VendorLibraries {
public:
    // Gives the method's answer, or an empty text.
    inline static std::function<std::string(const VendorCall&)> call;
    static bool AreThere() { return call != nullptr; }

    static std::string Call(std::string library, std::string method,
                            std::vector<VendorCall::Argument> arguments = {},
                            VendorCall::Listener listener = nullptr);
    // Who listened until now hears nothing more: what he stands on goes with a restart, and a player may take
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
