#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "Hotfix/Net/OpcodeRegistry.h"

namespace Practice {

// What a server answers: from the kind of a request to the rule for it. Each feature's rules stand in a file
// of their own, with one function that enters them.
class Rulebook {
public:
    using Message = google::protobuf::Message;

    // The reply starts with code 200; a rule that refuses sets another.
    template <class Request, class Reply>
    void On(std::function<void(const Request&, Reply&)> rule) {
        rules[Hotfix::OpcodeOf<Request>()] = [rule = std::move(rule)](const Message& request) {
            auto reply = std::make_unique<Reply>();
            reply->set_code(200);
            rule(static_cast<const Request&>(request), *reply);
            return std::unique_ptr<Message>(std::move(reply));
        };
    }
    // From now on this kind of request is refused with the code; 200 ends that.
    template <class Request>
    void Refuse(int code) {
        refusals[Hotfix::OpcodeOf<Request>()] = code;
    }

    // The encoded reply to an encoded request; empty for bytes that are no request, or one without a rule.
    std::string Answer(std::string_view bytes) const;
    static std::string Encode(const Message& message, int echo = 0);

private:
    std::map<std::uint16_t, std::function<std::unique_ptr<Message>(const Message&)>> rules;
    std::map<std::uint16_t, int> refusals;
};

}  // namespace Practice
