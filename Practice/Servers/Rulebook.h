#pragma once

#include <google/protobuf/message.h>

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "Hotfix/Net/OpcodeRegistry.h"
#include "Practice/Servers/Refusal.h"

namespace Practice {

class Player;

// What a server answers: from the kind of a request to the rule for it.
//
// Every request gets its own kind of reply, with code 200 when its rule comes to its end. A rule that
// refuses, fails or doesn't exist leads to a reply that has only a code; the client shows the text for it.
class Rulebook {
public:
    using Message = google::protobuf::Message;

    // A rule is a function (Player& player, const x_c2s& request, x_s2c& reply), or without the player when
    // anybody may ask. The request's kind follows from its parameters. What the client answers to a question
    // of the server's has no reply: (Player& player, const x_c2s& answer).
    template <class Rule>
    void On(Rule rule) {
        Enter(std::function(std::move(rule)));
    }
    // What a rule's clients have to hear when a day ends, the world's or the calendar's.
    void OnNewDay(std::function<void(Player&)> tell) { dayTellers.push_back(std::move(tell)); }
    void BeginDay(Player& player) const {
        for (const auto& tell : dayTellers) tell(player);
    }
    // From now on this kind of request is refused with the code; 200 ends that.
    void Refuse(std::uint16_t opcode, int code) { refusals[opcode] = code; }

    // The reply; none to a message that asks nothing. Who asks may refuse, too.
    using WhoAsks = std::function<Player*(const Message& request)>;
    std::unique_ptr<Message> Answer(const Message& request, const WhoAsks& whoAsks = {}) const;
    // The same with encoded messages; empty for bytes that are no request.
    std::string Answer(std::string_view bytes, const WhoAsks& whoAsks = {}) const;
    std::unique_ptr<Message> Answer(const Message& request, Player* player) const {
        return Answer(request, [player](const Message&) { return player; });
    }
    static int CodeOf(const Message& reply);
    static std::string Encode(const Message& message, int echo = 0);
    static std::uint16_t OpcodeOf(std::string_view bytes);  // 0 for bytes that are no message

private:
    using AnyRule = std::function<void(Player* player, const Message& request, Message* reply)>;

    template <class Request, class Reply>
    void Enter(std::function<void(Player&, const Request&, Reply&)> rule) {
        Enter(*Request::descriptor(), Reply::descriptor(),
              [rule = std::move(rule)](Player* player, const Message& request, Message* reply) {
                  RefuseUnless(player, Refusal::NotSignedIn);
                  rule(*player, static_cast<const Request&>(request), static_cast<Reply&>(*reply));
              });
    }
    template <class Answer>
    void Enter(std::function<void(Player&, const Answer&)> rule) {
        Enter(*Answer::descriptor(), nullptr,
              [rule = std::move(rule)](Player* player, const Message& answer, Message*) {
                  RefuseUnless(player, Refusal::NotSignedIn);
                  rule(*player, static_cast<const Answer&>(answer));
              });
    }
    template <class Request, class Reply>
    void Enter(std::function<void(const Request&, Reply&)> rule) {
        Enter(*Request::descriptor(), Reply::descriptor(),
              [rule = std::move(rule)](Player*, const Message& request, Message* reply) {
                  rule(static_cast<const Request&>(request), static_cast<Reply&>(*reply));
              });
    }
    void Enter(const google::protobuf::Descriptor& request, const google::protobuf::Descriptor* reply,
               AnyRule rule);
    void Apply(const Message& request, Message* reply, const WhoAsks& whoAsks) const;

    std::map<std::uint16_t, AnyRule> rules;
    std::map<std::uint16_t, int> refusals;
    std::vector<std::function<void(Player&)>> dayTellers;
};

}  // namespace Practice
