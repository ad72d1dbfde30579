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

// The rules of a server: one function for each type of request.
//
// When a rule returns, the reply gets code 200. If it refuses or fails, or if there is no rule, the reply has
// only an error code, for which the client displays a text.
class Rulebook {
public:
    using Message = google::protobuf::Message;

    // A rule is a function (Player& player, const x_c2s& request, x_s2c& reply), or without the player if it
    // doesn't require a login. Its parameters determine the type of request. If a message of the client needs
    // no reply, its rule is a function (Player& player, const x_c2s& answer).
    template <class Rule>
    void On(Rule rule) {
        Register(std::function(std::move(rule)));
    }
    // Adds a function that is called for each player when a day begins, in UTC or in the machine's time zone.
    void OnNewDay(std::function<void(Player&)> rule) { dayRules.push_back(std::move(rule)); }
    void BeginDay(Player& player) const {
        for (const auto& rule : dayRules) rule(player);
    }
    // Refuses further requests of this type with the code. 200 ends that.
    void Refuse(std::uint16_t opcode, int code) { refusals[opcode] = code; }

    // Returns the reply, or null for messages without one. `findSender` may refuse the request, too.
    using FindSender = std::function<Player*(const Message& request)>;
    std::unique_ptr<Message> Answer(const Message& request, const FindSender& findSender = {}) const;
    // The same with encoded messages. Returns an empty string if the request is invalid or has no reply.
    std::string Answer(std::string_view bytes, const FindSender& findSender = {}) const;
    std::unique_ptr<Message> Answer(const Message& request, Player* player) const {
        return Answer(request, [player](const Message&) { return player; });
    }
    static int CodeOf(const Message& reply);
    static std::string Encode(const Message& message, int echo = 0);
    static std::uint16_t OpcodeOf(std::string_view bytes);  // 0 if the message is invalid

private:
    using AnyRule = std::function<void(Player* player, const Message& request, Message* reply)>;

    template <class Request, class Reply>
    void Register(std::function<void(Player&, const Request&, Reply&)> rule) {
        Register(*Request::descriptor(), Reply::descriptor(),
                 [rule = std::move(rule)](Player* player, const Message& request, Message* reply) {
                     RefuseUnless(player, Refusal::NotSignedIn);
                     rule(*player, static_cast<const Request&>(request), static_cast<Reply&>(*reply));
                 });
    }
    template <class Answer>
    void Register(std::function<void(Player&, const Answer&)> rule) {
        Register(*Answer::descriptor(), nullptr,
                 [rule = std::move(rule)](Player* player, const Message& answer, Message*) {
                     RefuseUnless(player, Refusal::NotSignedIn);
                     rule(*player, static_cast<const Answer&>(answer));
                 });
    }
    template <class Request, class Reply>
    void Register(std::function<void(const Request&, Reply&)> rule) {
        Register(*Request::descriptor(), Reply::descriptor(),
                 [rule = std::move(rule)](Player*, const Message& request, Message* reply) {
                     rule(static_cast<const Request&>(request), static_cast<Reply&>(*reply));
                 });
    }
    void Register(const google::protobuf::Descriptor& request, const google::protobuf::Descriptor* reply,
                  AnyRule rule);
    void Apply(const Message& request, Message* reply, const FindSender& findSender) const;

    std::map<std::uint16_t, AnyRule> rules;
    std::map<std::uint16_t, int> refusals;
    std::vector<std::function<void(Player&)>> dayRules;
};

}  // namespace Practice
