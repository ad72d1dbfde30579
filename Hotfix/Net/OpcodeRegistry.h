#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

namespace Hotfix {

// The number that a message travels under, as its .proto file says. 0 for records, which only travel inside
// others.
uint16_t OpcodeOf(const google::protobuf::Descriptor& message);

template <class Message>
uint16_t OpcodeOf() {
    static const uint16_t opcode = OpcodeOf(*Message::descriptor());
    return opcode;
}

// Every message and record of the .proto files, in their order.
std::vector<const google::protobuf::Descriptor*> AllMessages();

// From opcode to message, built from the .proto files on first use. Never changes, so every thread may read
// it.
class OpcodeRegistry {
public:
    static const OpcodeRegistry& Instance();

    // An empty message of that opcode, to make others from; null when the opcode is unknown.
    const google::protobuf::Message* Prototype(uint16_t opcode) const {
        return opcode < prototypes.size() ? prototypes[opcode] : nullptr;
    }

    // For the log: "login_c2s", or "?" when the opcode is unknown.
    std::string_view Name(uint16_t opcode) const;

private:
    OpcodeRegistry();
    std::vector<const google::protobuf::Message*> prototypes;  // by opcode
};

}  // namespace Hotfix
