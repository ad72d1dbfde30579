#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Practice {

// A websocket server on a free loopback port that can simulate faults. It calls everything on its one thread,
// so that rules need no locks; other threads use `Do`.
//
// Clients in stepped time send their clock along (Engine/Net/WebSocket.h). The server uses it for their
// delays, and the machine's time for all others.
class WebSocketServer {
public:
    // A client's connection. Use it on the server's thread only.
    class Link {
    public:
        virtual ~Link() = default;
        virtual void Send(std::string bytes) = 0;  // one binary frame
        // Sends bytes without a websocket frame: half a frame, garbage.
        virtual void SendRaw(std::string bytes) = 0;
        virtual void Close() = 0;  // with a closing handshake
        virtual void Cut() = 0;    // without one
        // Milliseconds since 1970.
        virtual std::int64_t Now() const = 0;
        // Calls the action after the delay, unless the connection has ended.
        virtual void Later(std::chrono::milliseconds delay, std::function<void()> action) = 0;
    };
    using LinkPointer = std::shared_ptr<Link>;
    struct Events {
        std::function<void(const LinkPointer&)> opened;
        std::function<void(const LinkPointer&, std::string_view)> message;
        std::function<void(const LinkPointer&)> closed;  // once for each opened connection
    };

    enum class Fault {
        // Faults of a connection
        Refuse,     // resets it immediately
        NeverOpen,  // accepts it, but never answers the handshake
        OwnClock,   // ignores the client's stepped time, as other servers do
        // Faults of a message from the client. Only the last two pass it to the rules.
        Ignore,
        Close,     // sends a closing handshake instead of a reply
        Cut,       // closes the connection without one
        Garbage,   // replies with an invalid message
        Truncate,  // replies with half a frame, then closes the connection
        Delay,     // passes it to the rules after `delay`
        CutAfter,  // sends the reply, then closes the connection
    };
    // Accepts the next `after` connections or messages normally, then fails `times` times.
    struct InjectedFault {
        Fault fault = Fault::Refuse;
        int times = 1;
        int after = 0;
        std::chrono::milliseconds delay{600};
    };

    explicit WebSocketServer(Events events);
    ~WebSocketServer();

    std::string Address() const;  // "ws://127.0.0.1:" and the port
    void Add(InjectedFault fault);
    // Runs the action on the server's thread and returns when it is done.
    void Do(const std::function<void()>& action);
    // Number of keep-alive pings received so far.
    int Pings() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
