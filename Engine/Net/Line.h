#pragma once

#include "Engine/Net/Asio.h"

// Only for source files of the network.
namespace Engine::Net {

// One end of a websocket, the client's or the server's, on the thread that runs its io_context. It lives
// until the connection has ended. Binary frames, one a message; no sub-protocol, no compression.
//
// Whatever is sent while nothing else is on its way sets out at once, before the next thing is read: the
// answer to a ping can't overtake it.
class Line {
public:
    enum class Item {
        Message,
        Ping,
        Raw,    // bytes that bypass the websocket
        Close,  // says goodbye and waits a second for the answer; gives up when it isn't open yet
        Cut     // ends the connection
    };
    struct Events {
        std::function<void()> opened;
        std::function<void(std::string_view bytes)> message;
        std::function<void(std::string_view payload)> ping, pong;
        // Once, also when it never opened. A farewell is no problem.
        std::function<void(const std::string& problem)> ended;
    };

    virtual ~Line() = default;
    // To a ws:// address, or a wss:// one, whose certificate is verified.
    static std::shared_ptr<Line> ToServer(asio::io_context& io, std::string address, Events events);
    static std::shared_ptr<Line> ToClient(tcp::socket socket, Events events);

    // Does nothing once the connection has failed.
    virtual void Send(Item item, std::string bytes = {}) = 0;
};

}  // namespace Engine::Net
