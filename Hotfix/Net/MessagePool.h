#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "Engine/Net/WebSocket.h"

namespace google::protobuf {
class Message;
}

namespace Hotfix {

// What became of received bytes: a message, or the reason why there is none.
struct Received {
    enum class Fault { None, UnknownOpcode, TooLarge, Malformed };

    std::shared_ptr<const google::protobuf::Message> message;
    Fault fault = Fault::None;
    uint16_t opcode = 0;

    std::string Describe() const;  // for the log: names the message, never its content
};

// Decodes received messages into objects that were used before, so that steady traffic takes no new memory.
// A message may be kept and shared for as long as it is needed: it returns to the pool when its last holder
// lets go. Every thread may decode and let go.
class MessagePool {
public:
    // Checked before memory is taken for the message.
    struct Limits {
        size_t bytes = Engine::WebSocket::LargestMessage;
        size_t entries = 1 << 18;  // texts and records, at all depths
    };

    static MessagePool& Instance();

    // `frame` is one whole message, which says its opcode itself.
    Received Decode(std::string_view frame) { return Decode(frame, Limits()); }
    Received Decode(std::string_view frame, const Limits& limits);

private:
    struct Slot;
    struct Shelf;
    // Held for a few instructions only: trying again costs less than a mutex does each time.
    class BriefLock {
    public:
        void lock() {
            while (taken.test_and_set(std::memory_order_acquire)) std::this_thread::yield();
        }
        void unlock() { taken.clear(std::memory_order_release); }

    private:
        std::atomic_flag taken;
    };
    template <class T>
    struct CountInSlot;

    MessagePool();
    Slot& Take(Shelf& shelf);
    void PutBack(Slot& slot);

    std::vector<std::unique_ptr<Shelf>> shelves;  // by opcode
    BriefLock idleSlots;
};

}  // namespace Hotfix
