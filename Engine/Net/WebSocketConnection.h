#pragma once

#include "Engine/Net/Asio.h"

// Include this in the network's source files only.
namespace Engine::Net {

// Either end of a WebSocket. Use it on the thread that runs its io_context. It stays alive until the
// connection has ended. Binary messages, one frame each; no subprotocol, no compression.
//
// If nothing else is being sent, Send starts to write immediately, before the next message is read: a pong
// can't overtake it.
class WebSocketConnection {
public:
    enum class Item {
        Message,
        Ping,
        Raw,    // bytes that bypass the WebSocket protocol
        Close,  // closing handshake with a timeout of one second; aborts if the connection isn't open yet
        Cut     // closes the connection without a handshake
    };
    struct Events {
        std::function<void()> opened;
        std::function<void(std::string_view bytes)> message;
        std::function<void(std::string_view payload)> ping, pong;
        // Called once, also if the connection never opened. `problem` is empty after a regular close.
        std::function<void(const std::string& problem)> ended;
    };

    // Whose time a server goes by. A server that follows the clock of a client in stepped time says so in its
    // handshake, and gets that time with the client's pings ("frame MILLISECONDS").
    enum class ServerClock { Own, OfClient };

    virtual ~WebSocketConnection() = default;
    // Connects to a ws:// or wss:// address. Verifies the certificates of wss servers.
    static std::shared_ptr<WebSocketConnection> ToServer(asio::io_context& io, std::string address,
                                                         Events events);
    static std::shared_ptr<WebSocketConnection> ToClient(tcp::socket socket, Events events,
                                                         ServerClock clock);
    // For connections to servers: valid once open.
    virtual ServerClock Clock() const = 0;

    // Does nothing once the connection has failed.
    virtual void Send(Item item, std::string bytes = {}) = 0;
};

}  // namespace Engine::Net
