#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace Practice {

// A websocket server on a free port of the loopback that can be told to fail. Everything that it calls runs
// on its one thread, so the rules behind it need no locks; others reach them through `Do`.
//
// Its time is the client's: a client in stepped time sends its clock along (Engine/Net/WebSocket.h), and what
// is delayed for it waits for that clock. For all others it is the machine's time.
class WebSocketServer {
public:
    // One client's connection. Only on the server's thread.
    class Link {
    public:
        virtual ~Link() = default;
        virtual void Send(std::string bytes) = 0;  // one binary frame
        // Bytes that bypass the websocket: half a frame, garbage.
        virtual void SendRaw(std::string bytes) = 0;
        virtual void Close() = 0;  // says goodbye
        virtual void Cut() = 0;    // doesn't
        // Milliseconds since 1970.
        virtual std::int64_t Now() const = 0;
        // Dropped when the connection ends before.
        virtual void Later(std::chrono::milliseconds delay, std::function<void()> action) = 0;
    };
    using LinkPointer = std::shared_ptr<Link>;
    struct Events {
        std::function<void(const LinkPointer&)> opened;
        std::function<void(const LinkPointer&, std::string_view)> message;
        std::function<void(const LinkPointer&)> closed;  // once for each that was opened
    };

    enum class Fault {
        // A connection
        Refuse,     // ended at once
        NeverOpen,  // accepted, then silence
        OwnClock,   // opens, but doesn't follow the client's time: no fault of servers other than this one
        // A message from the client; the rules don't see it, but for the last two
        Ignore,
        Close,     // goodbye instead of an answer
        Cut,       // the line goes dead instead
        Garbage,   // a frame of nonsense comes back
        Truncate,  // half a frame comes back, then the line goes dead
        Delay,     // the rules get it later
        CutAfter,  // the rules get it, their answer leaves, then the line goes dead
    };
    // From now on, leave so many connections or messages alone and fail at the next ones.
    struct InjectedFault {
        Fault fault = Fault::Refuse;
        int times = 1;
        int after = 0;
        std::chrono::milliseconds delay{600};
    };

    explicit WebSocketServer(Events events);
    ~WebSocketServer();

    std::string Address() const;  // "ws://127.0.0.1:" and the port
    void Add(InjectedFault trouble);
    // Runs the action on the server's thread and returns when it is done.
    void Do(const std::function<void()>& action);
    // Keep-alive pings received so far.
    int Pings() const;

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

}  // namespace Practice
