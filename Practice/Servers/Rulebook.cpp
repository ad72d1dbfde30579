#include "Practice/Servers/Rulebook.h"

#include <iostream>

#include "Engine/Net/WireReader.h"

namespace Practice {
namespace {

void SetNumber(google::protobuf::Message& message, const char* field, int value) {
    message.GetReflection()->SetInt32(&message, message.GetDescriptor()->FindFieldByName(field), value);
}

}  // namespace

std::string Rulebook::Encode(const Message& message, int echo) {
    const std::unique_ptr<Message> copy(message.New());
    copy->CopyFrom(message);
    SetNumber(*copy, "name", Hotfix::OpcodeOf(*message.GetDescriptor()));
    SetNumber(*copy, "echo", echo);
    return copy->SerializeAsString();
}

std::string Rulebook::Answer(std::string_view bytes) const {
    Engine::WireReader reader(bytes);
    const auto opcode =
        static_cast<std::uint16_t>(reader.Next() && reader.Field() == 1 ? reader.Number() : 0);
    const Message* const prototype = Hotfix::OpcodeRegistry::Instance().Prototype(opcode);
    const auto rule = rules.find(opcode);
    if (!prototype || rule == rules.end()) {
        std::cerr << "practice: no rule for " << Hotfix::OpcodeRegistry::Instance().Name(opcode) << " ("
                  << opcode << ")\n";
        return {};
    }
    const std::unique_ptr<Message> request(prototype->New());
    if (!request->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()))) return {};
    const auto* const echo = request->GetDescriptor()->FindFieldByName("echo");
    const int number = request->GetReflection()->GetInt32(*request, echo);

    const auto refusal = refusals.find(opcode);
    if (refusal != refusals.end() && refusal->second != 200) {
        // The reply's kind follows the request's number.
        const std::unique_ptr<Message> reply(
            Hotfix::OpcodeRegistry::Instance().Prototype(static_cast<std::uint16_t>(opcode + 1))->New());
        SetNumber(*reply, "code", refusal->second);
        return Encode(*reply, number);
    }
    return Encode(*rule->second(*request), number);
}

}  // namespace Practice
