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

// The result of decoding: a message, or the reason why there is none.
struct Received {
    enum class Fault { None, UnknownOpcode, TooLarge, Malformed };

    std::shared_ptr<const google::protobuf::Message> message;
    Fault fault = Fault::None;
    uint16_t opcode = 0;

    std::string Describe() const;  // for the log: names the message, never its content
};

// Decodes received messages into reused objects, so that steady traffic allocates no memory. A message
// returns to the pool when its last shared_ptr is destroyed. Thread-safe.
class MessagePool {
public:
    // Checked before memory is allocated for the message.
    struct Limits {
        size_t bytes = Engine::WebSocket::LargestMessage;
        size_t entries = 1 << 18;  // strings and nested messages, at all levels
    };

    static MessagePool& Instance();

    // `frame` is one complete message, which includes its opcode.
    Received Decode(std::string_view frame) { return Decode(frame, Limits()); }
    Received Decode(std::string_view frame, const Limits& limits);

private:
    struct Slot;
    struct Shelf;
    // It is held for a few instructions only, so that spinning is cheaper than a mutex.
    class SpinLock {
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
    SpinLock idleSlots;
};

}  // namespace Hotfix
