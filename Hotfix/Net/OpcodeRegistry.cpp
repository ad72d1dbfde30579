/*
 * Reads opcodes from the options of the message types and builds a table from opcode to prototype.
 * The registry's constructor goes through AllMessages once, and later lookups only index the
 * table.
 */
#include "Hotfix/Net/OpcodeRegistry.h"

#include "Hotfix/Proto/all_families.pb.h"

namespace Hotfix {

uint16_t OpcodeOf(const google::protobuf::Descriptor& message) {
    return static_cast<uint16_t>(message.options().GetExtension(opcode));
}

// Covers the files that the file of all_families imports directly, and their top-level messages. A
// .proto file that isn't imported there stays unknown to the registry and the pool.
std::vector<const google::protobuf::Descriptor*> AllMessages() {
    std::vector<const google::protobuf::Descriptor*> messages;
    const google::protobuf::FileDescriptor& all = *all_families::descriptor()->file();
    for (int i = 0; i < all.dependency_count(); ++i) {
        const google::protobuf::FileDescriptor& family = *all.dependency(i);
        for (int j = 0; j < family.message_type_count(); ++j) messages.push_back(family.message_type(j));
    }
    return messages;
}

const OpcodeRegistry& OpcodeRegistry::Instance() {
    static const auto* registry = new OpcodeRegistry;
    return *registry;
}

OpcodeRegistry::OpcodeRegistry() {
    auto& factory = *google::protobuf::MessageFactory::generated_factory();
    for (const google::protobuf::Descriptor* message : AllMessages()) {
        const uint16_t number = OpcodeOf(*message);
        if (number == 0) continue;
        if (number >= prototypes.size()) prototypes.resize(number + 1);
        // Two types with one opcode couldn't be told apart on arrival, so this stops the
        // construction and names both.
        if (prototypes[number])
            throw std::logic_error("opcode " + std::to_string(number) + " is used by " +
                                   prototypes[number]->GetDescriptor()->name() + " and " + message->name());
        prototypes[number] = factory.GetPrototype(message);
    }
}

// The view points to the descriptor's own name, so nothing is copied.
std::string_view OpcodeRegistry::Name(uint16_t number) const {
    const google::protobuf::Message* prototype = Prototype(number);
    return prototype ? std::string_view(prototype->GetDescriptor()->name()) : "?";
}

}  // namespace Hotfix
