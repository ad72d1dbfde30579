/*
 * Turns frames into messages that live in reusable slots, sorted by opcode onto shelves. Decode
 * finds the shelf, checks the limits, takes a slot and parses into it. The shared_ptr it returns
 * keeps its control block in that same slot, and freeing this block is what calls PutBack. The
 * shelves are filled in the constructor and don't change afterwards, so the spin lock guards only
 * their free lists.
 */
#include "Hotfix/Net/MessagePool.h"

#include <google/protobuf/message.h>

#include <mutex>

#include "Engine/Core/Log.h"
#include "Engine/Net/WireReader.h"
#include "Hotfix/Net/MessageShape.h"
#include "Hotfix/Net/OpcodeRegistry.h"

namespace Hotfix {
namespace {

using Engine::WireReader;

void WriteRuntimeLog(google::protobuf::LogLevel level, const char*, int, const std::string& text) {
    using Engine::LogLevel;
    const LogLevel ours = level == google::protobuf::LOGLEVEL_INFO      ? LogLevel::Information
                          : level == google::protobuf::LOGLEVEL_WARNING ? LogLevel::Warning
                                                                        : LogLevel::Error;
    Engine::WriteLog(ours, "protocol buffers: " + text);
}

// Finds the opcode without decoding the message, so that the type can be chosen first. Returns 0
// if no numeric field 1 can be read.
uint16_t OpcodeIn(std::string_view frame) {
    constexpr uint32_t name = 1;
    for (WireReader reader(frame); reader.Next();) {
        if (reader.Field() == name && reader.IsNumber()) return static_cast<uint16_t>(reader.Number());
    }
    return 0;
}

}  // namespace

// A message with room for the control block of its shared_ptr, so that handing it out allocates nothing.
struct MessagePool::Slot {
    Shelf& shelf;
    std::unique_ptr<google::protobuf::Message> message;
    Slot* next = nullptr;
    alignas(std::max_align_t) std::byte count[64];
};

// All messages of one type, with a free list of the unused ones.
struct MessagePool::Shelf {
    const google::protobuf::Message& prototype;
    const MessageShape& shape;
    Slot* first = nullptr;
    Slot* last = nullptr;
};

// An allocator that puts the control block of shared_ptr into the slot. shared_ptr frees it together with the
// last reference, weak ones included: only then can the message be reused.
template <class T>
struct MessagePool::CountInSlot {
    using value_type = T;

    CountInSlot(MessagePool& pool, Slot& slot) : pool(&pool), slot(&slot) {}
    // Needed because shared_ptr converts the allocator to one for its own control block type.
    template <class U>
    CountInSlot(const CountInSlot<U>& other) : pool(other.pool), slot(other.slot) {}

    // Hands out the slot's buffer whatever the count, as shared_ptr asks for a single control
    // block. The assertion stops the build if that block outgrows the buffer.
    T* allocate(size_t) {
        static_assert(sizeof(T) <= sizeof(Slot::count));
        return reinterpret_cast<T*>(slot->count);
    }
    void deallocate(T*, size_t) { pool->PutBack(*slot); }
    bool operator==(const CountInSlot& other) const { return slot == other.slot; }

    MessagePool* pool;
    Slot* slot;
};

std::string Received::Describe() const {
    const std::string name =
        std::string(OpcodeRegistry::Instance().Name(opcode)) + " (" + std::to_string(opcode) + ")";
    switch (fault) {
        case Fault::None:
            return name;
        case Fault::UnknownOpcode:
            return "message with the unknown opcode " + std::to_string(opcode);
        case Fault::TooLarge:
            return name + " is larger than any message should be";
        case Fault::Malformed:
            return opcode == 0 ? "message without an opcode" : name + " can't be decoded";
    }
    return name;
}

// Never destroyed: messages may be held until the process ends.
MessagePool& MessagePool::Instance() {
    static auto* pool = new MessagePool;
    return *pool;
}

// Opcode 0 marks types that are only nested, so they get no shelf. The prototype can be
// dereferenced because the registry was built from the same list of messages.
MessagePool::MessagePool() {
    google::protobuf::SetLogHandler(WriteRuntimeLog);
    for (const google::protobuf::Descriptor* message : AllMessages()) {
        const uint16_t opcode = OpcodeOf(*message);
        if (opcode == 0) continue;
        if (opcode >= shelves.size()) shelves.resize(opcode + 1);
        shelves[opcode].reset(
            new Shelf{*OpcodeRegistry::Instance().Prototype(opcode), MessageShape::Of(*message)});
    }
}

// Checks run from cheap to expensive, and a slot is taken only after all of them. With the default
// limit of 262144 entries, frames below 524290 bytes skip the counting.
Received MessagePool::Decode(std::string_view frame, const Limits& limits) {
    using enum Received::Fault;
    const uint16_t opcode = OpcodeIn(frame);
    if (opcode == 0) return {nullptr, Malformed, 0};
    Shelf* shelf = opcode < shelves.size() ? shelves[opcode].get() : nullptr;
    if (!shelf) return {nullptr, UnknownOpcode, opcode};
    if (frame.size() > limits.bytes) return {nullptr, TooLarge, opcode};
    // Entries take at least two bytes, so only large messages need to be counted.
    if (frame.size() / 2 > limits.entries && !shelf->shape.HasAtMost(limits.entries, frame)) {
        return {nullptr, TooLarge, opcode};
    }

    Slot& slot = Take(*shelf);
    // The deleter does nothing because the slot keeps owning the message. If decoding fails, this
    // pointer goes out of scope and the slot returns to its shelf.
    std::shared_ptr<google::protobuf::Message> message(
        slot.message.get(), [](auto*) {}, CountInSlot<Slot>(*this, slot));
    if (!ReadMessage(*message, frame)) return {nullptr, Malformed, opcode};
    return {std::move(message), None, opcode};
}

// Only the list is locked, not the allocation of a new slot. Slots are added when a shelf has no
// idle one, so their number follows the peak of messages held at once.
MessagePool::Slot& MessagePool::Take(Shelf& shelf) {
    {
        std::lock_guard guard(idleSlots);
        if (Slot* slot = shelf.first) {
            shelf.first = slot->next;
            return *slot;
        }
    }
    return *new Slot{shelf, std::unique_ptr<google::protobuf::Message>(shelf.prototype.New())};
}

void MessagePool::PutBack(Slot& slot) {
    std::lock_guard guard(idleSlots);
    // Take leaves the old link in the slot, so it must be cleared before the slot becomes the end
    // of the list.
    slot.next = nullptr;
    (slot.shelf.first ? slot.shelf.last->next : slot.shelf.first) = &slot;
    // Take doesn't reset this pointer when it empties the list. PutBack therefore tests the first
    // slot and reads the last only if there is a first.
    slot.shelf.last = &slot;
}

}  // namespace Hotfix
