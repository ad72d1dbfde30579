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

    std::string library, method;
    std::vector<Argument> arguments;

    // facebook.logEvent(tutorial, {"guide_id":"12"})
    std::string ToText() const;
};

// The way to the libraries that exist on phones only: analytics, the publisher's and the customer support's.
// An application that brings them puts its own `call` here. Everywhere else calls are recorded: each is
// written to the log, and the last ones can be read.
class VendorLibraries {
public:
    // Gives the method's answer, or an empty text.
    inline static std::function<std::string(const VendorCall&)> call;

    static std::string Call(std::string library, std::string method,
                            std::vector<VendorCall::Argument> arguments = {});
    static const std::deque<VendorCall>& Recorded() { return recorded; }
    static void Forget() { recorded.clear(); }

private:
    static std::string Record(const VendorCall& call);
    inline static std::deque<VendorCall> recorded;
};

}  // namespace Model
