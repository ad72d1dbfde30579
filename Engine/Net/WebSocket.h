#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "Engine/Core/BackgroundWork.h"

namespace Engine {

// A client connection to a WebSocket server (ws:// or wss://). The constructor starts to connect; there are
// no retries. No call blocks. Binary messages only; no subprotocol, no compression. The certificates of wss
// servers are verified.
//
// Use it on the main thread. Callbacks run on the network thread, one at a time and in order; their
// exceptions are logged. The destructor waits for a running callback, and none is called after that: don't
// destroy the object while holding a lock that a callback takes.
//
// In stepped time every frame begins with a ping that carries the frame's time (see BackgroundWork): once its
// pong arrives, so has everything that the server sent before it. If the server doesn't follow that time, as
// servers other than the practice ones, frames last as long as in real time instead.
class WebSocket final : BackgroundWork {
public:
    struct Callbacks {
        std::function<void()> opened;
        std::function<void(std::string_view bytes)> message;  // `bytes` is valid during the call only
        std::function<void(std::string_view what)> failed;    // why the connection ends; `closed` follows
        std::function<void()> closed;                         // called once, also if connecting failed
    };
    // Maximum size of a received message. A longer one ends the connection before its memory is allocated.
    static constexpr std::size_t LargestMessage = 16 << 20;

    WebSocket(const std::string& address, Callbacks callbacks);
    ~WebSocket();  // closes

    bool IsOpen() const;
    // Number of messages and pongs received so far. If it doesn't grow for a while after a ping, the
    // connection is dead, even if TCP hasn't noticed.
    std::uint64_t ReceivedCount() const;
    // Queues a binary message. It is lost if the connection ends before it was sent. Throws std::logic_error
    // if the connection hasn't opened yet.
    void Send(std::string bytes);
    void Ping();
    // Performs the closing handshake, then closes. Gives up waiting for the server after one second.
    void Close();

private:
    class Connection;
    bool CatchUp(Moment deadline) override;

    std::shared_ptr<Connection> connection;  // shared with the network thread
};

}  // namespace Engine
