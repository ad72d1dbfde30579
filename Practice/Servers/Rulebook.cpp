/*
 * Finds the rule for a request by its opcode, runs it and builds the reply. Encoded requests are
 * parsed, answered like decoded ones, and the reply is encoded with the request's echo. The reply
 * is created before the rule runs, so that the rule can fill it in; a thrown Refusal then reduces
 * it to a code. Rules must be registered before their requests arrive, and registration checks
 * that request and reply belong together.
 */
#include "Practice/Servers/Rulebook.h"

#include "Engine/Core/Format.h"
#include "Engine/Core/Log.h"
#include "Engine/Net/WireReader.h"

namespace Practice {
namespace {

constexpr int success = 200;

// The message must have an int32 field of this name, because the result of the lookup is used
// unchecked.
void SetNumber(google::protobuf::Message& message, const char* field, int value) {
    message.GetReflection()->SetInt32(&message, message.GetDescriptor()->FindFieldByName(field), value);
}

// Creates the reply to x_c2s: x_s2c, with the next opcode. Returns null for messages without a reply.
std::unique_ptr<google::protobuf::Message> ReplyTo(std::uint16_t opcode) {
    const auto& registry = Hotfix::OpcodeRegistry::Instance();
    const auto* const reply = registry.Prototype(static_cast<std::uint16_t>(opcode + 1));
    std::string name(registry.Name(opcode));
    if (!reply || !name.ends_with("_c2s")) return nullptr;
    name.replace(name.size() - 3, 3, "s2c");
    // The next opcode may belong to an unrelated message, so the names must match, too:
    // coin_buy_c2s becomes coin_buy_s2c, and any other name there means that the request has no
    // reply.
    return std::unique_ptr<google::protobuf::Message>(name == reply->GetDescriptor()->name() ? reply->New()
                                                                                             : nullptr);
}

}  // namespace

// The rules cast their messages with static_cast, so a wrong pair of types must be found here, at
// registration. A null reply stands for a message without one, and has to match as well.
void Rulebook::Register(const google::protobuf::Descriptor& request,
                        const google::protobuf::Descriptor* reply, AnyRule rule) {
    const std::uint16_t opcode = Hotfix::OpcodeOf(request);
    const auto expected = ReplyTo(opcode);
    if ((expected ? expected->GetDescriptor() : nullptr) != reply)
        throw std::logic_error(Engine::Format(
            "{0} has opcode {1}, so its reply would be {2}, which is {3} and not {4}", request.name(), opcode,
            opcode + 1, Hotfix::OpcodeRegistry::Instance().Name(static_cast<std::uint16_t>(opcode + 1)),
            reply ? reply->name() : "nothing"));
    // emplace keeps an existing rule, so a second one for the same opcode is reported instead of
    // being ignored.
    if (!rules.emplace(opcode, std::move(rule)).second)
        throw std::logic_error(request.name() + " has two practice rules");
}

// Works on a copy, since the message is const and may be encoded again with another echo.
std::string Rulebook::Encode(const Message& message, int echo) {
    const std::unique_ptr<Message> copy(message.New());
    copy->CopyFrom(message);
    SetNumber(*copy, "name", Hotfix::OpcodeOf(*message.GetDescriptor()));
    SetNumber(*copy, "echo", echo);
    return copy->SerializeAsString();
}

int Rulebook::CodeOf(const Message& reply) {
    return reply.GetReflection()->GetInt32(reply, reply.GetDescriptor()->FindFieldByName("code"));
}

// Reads only the first field, which must have the number 1, so the type is known before the
// message is parsed.
std::uint16_t Rulebook::OpcodeOf(std::string_view bytes) {
    Engine::WireReader reader(bytes);
    return static_cast<std::uint16_t>(reader.Next() && reader.Field() == 1 ? reader.Number() : 0);
}

std::string Rulebook::Answer(std::string_view bytes, const FindSender& findSender) const {
    const auto* const prototype = Hotfix::OpcodeRegistry::Instance().Prototype(OpcodeOf(bytes));
    if (!prototype) return {};
    const std::unique_ptr<Message> request(prototype->New());
    if (!request->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) return {};
    const auto reply = Answer(*request, findSender);
    if (!reply) return {};
    const auto* const echo = request->GetDescriptor()->FindFieldByName("echo");
    return Encode(*reply, request->GetReflection()->GetInt32(*request, echo));
}

std::unique_ptr<Rulebook::Message> Rulebook::Answer(const Message& request,
                                                    const FindSender& findSender) const {
    auto reply = ReplyTo(Hotfix::OpcodeOf(*request.GetDescriptor()));
    // Set before the rule runs, so a rule can still replace it with its own code.
    if (reply) SetNumber(*reply, "code", success);
    try {
        // For codes other than 200 and 0, an entry in refusals has already made Apply throw, so
        // the lookup below changes the code only in these two cases.
        Apply(request, reply.get(), findSender);
        // The code 0 refuses nothing, but is sent instead of 200.
        const auto refusal = refusals.find(Hotfix::OpcodeOf(*request.GetDescriptor()));
        if (reply && refusal != refusals.end()) SetNumber(*reply, "code", refusal->second);
    } catch (const Refusal& refusal) {
        if (!reply) return nullptr;
        // Drops what the rule has filled in so far. Changes to the player are not undone here,
        // which is why rules check first.
        reply->Clear();
        SetNumber(*reply, "code", refusal.code);
    }
    return reply;
}

void Rulebook::Apply(const Message& request, Message* reply, const FindSender& findSender) const {
    const std::string& name = request.GetDescriptor()->name();
    const std::uint16_t opcode = Hotfix::OpcodeOf(*request.GetDescriptor());
    const auto refusal = refusals.find(opcode);
    const bool isRefused = refusal != refusals.end() && refusal->second != success && refusal->second != 0;
    // Qualified, because the member Refuse(opcode, code) hides the free function. This comes
    // before findSender and the rule, so a refused request has no effects.
    if (isRefused) Practice::Refuse(refusal->second);
    Player* const player = findSender ? findSender(request) : nullptr;
    const auto rule = rules.find(opcode);
    if (rule == rules.end()) {
        Engine::WriteLog(Engine::LogLevel::Warning, "The practice server has no rule for " + name);
        Practice::Refuse(Refusal::NoRule);
    }
    try {
        // player is null if there is no findSender or it returns null. Rules that take a Player
        // then refuse with NotSignedIn.
        rule->second(player, request, reply);
    } catch (const Refusal&) {
        // Keeps the rule's own code. Without this clause, the next one would turn it into
        // NotPossible.
        throw;
    } catch (...) {
        Engine::LogCaught("The practice server's rule for " + name + " failed");
        Practice::Refuse();
    }
}

}  // namespace Practice
