#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

namespace Hotfix {

// Returns a message's opcode, as its .proto file defines it, or 0 for types that are only nested in others.
uint16_t OpcodeOf(const google::protobuf::Descriptor& message);

template <class Message>
uint16_t OpcodeOf() {
    static const uint16_t opcode = OpcodeOf(*Message::descriptor());
    return opcode;
}

// Returns all message types of the .proto files, in their order.
std::vector<const google::protobuf::Descriptor*> AllMessages();

// Maps opcodes to message types. Built from the .proto files on first use. Never changes, so it is
// thread-safe.
class OpcodeRegistry {
public:
    static const OpcodeRegistry& Instance();

    // Returns the prototype of the message with this opcode, or null if the opcode is unknown.
    const google::protobuf::Message* Prototype(uint16_t opcode) const {
        return opcode < prototypes.size() ? prototypes[opcode] : nullptr;
    }

    // Returns the message's name for the log: "login_c2s", or "?" if the opcode is unknown.
    std::string_view Name(uint16_t opcode) const;

private:
    OpcodeRegistry();
    std::vector<const google::protobuf::Message*> prototypes;  // by opcode
};

}  // namespace Hotfix
