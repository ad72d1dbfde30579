#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "Engine/Core/OutsideWork.h"

namespace Engine {

// One attempt at a connection to a websocket server (ws:// or wss://), and the connection that comes of it.
// The attempt starts with the object. No call blocks. Binary frames only, no sub-protocol, no compression;
// certificates of wss servers are verified.
//
// The object belongs to the main thread. Its callbacks come on the network's, one at a time and in order;
// what they throw is logged. Destroying waits for the one that is running, and none comes after that: don't
// destroy it while holding a lock that a callback takes.
//
// In stepped time every frame begins with a ping that carries the frame's time (see OutsideWork): when its
// answer is there, so is everything that the server sent before.
class WebSocket final : OutsideWork {
public:
    struct Callbacks {
        std::function<void()> opened;
        std::function<void(std::string_view bytes)> message;  // the bytes live as long as the call
        std::function<void(std::string_view what)> failed;    // why it will close; the close follows
        std::function<void()> closed;                         // once, also after an attempt that failed
    };
    // What a server may send in one message. A longer one ends the connection before memory is taken for it.
    static constexpr std::size_t LargestMessage = 16 << 20;

    WebSocket(const std::string& address, Callbacks callbacks);
    ~WebSocket();  // closes

    bool IsOpen() const;
    // How often the server was heard: its messages, and its answers to pings. A server that can't be heard
    // for a while after a ping is gone, though the line may look open for long.
    std::uint64_t Heard() const;
    // Queues one binary frame, which is lost when the connection ends before it has left. Throws
    // std::logic_error before the connection has opened.
    void Send(std::string bytes);
    void Ping();
    // Takes leave of the server and then closes, after a second without its answer too.
    void Close();

private:
    class Connection;
    bool CatchUp(Moment deadline) override;

    std::shared_ptr<Connection> connection;  // shared with the network thread
};

}  // namespace Engine
