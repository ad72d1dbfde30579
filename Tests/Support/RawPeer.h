#pragma once

#include "Engine/Net/Asio.h"

// Sends raw bytes to a server that runs on this thread, in `update`. Include this before any other Boost
// header.
class RawPeer {
public:
    // Sends `bytes`, then shuts down its side of the connection. Returns everything that the server sends
    // until it disconnects. Throws std::runtime_error if it doesn't.
    template <class Update>
    static std::string Ask(int port, std::string_view bytes, const Update& update) {
        using namespace Engine::Net;
        asio::io_context io;
        tcp::socket socket(io);
        const tcp::endpoint server(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port));
        error_code error;
        do {  // the fuzzer's timer may interrupt it
            socket = tcp::socket(io);
            socket.connect(server, error);
        } while (error == asio::error::interrupted);
        if (error) throw boost::system::system_error(error);
        socket.set_option(asio::socket_base::linger(true, 0));  // frees the port immediately
        asio::write(socket, asio::buffer(bytes), error);
        if (!error) socket.shutdown(tcp::socket::shutdown_send, error);
        socket.non_blocking(true);
        std::string answer;
        std::array<char, 4096> piece;
        for (int i = 0; i < 100'000; ++i) {
            update();
            const std::size_t size = socket.read_some(asio::buffer(piece), error);
            answer.append(piece.data(), size);
            if (error && error != asio::error::would_block) return answer;
        }
        throw std::runtime_error("the server doesn't disconnect");
    }
};

// Sends and receives datagrams (UDP) on its own port.
class RawUdpPeer {
public:
    explicit RawUdpPeer(int serverPort)
        : server(boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(serverPort)) {
        socket.non_blocking(true);
    }
    void Send(std::string_view datagram) { socket.send_to(boost::asio::buffer(datagram), server); }
    // Returns the oldest unread datagram, or an empty string.
    std::string Read() {
        std::array<char, 4096> bytes;
        boost::system::error_code error;
        return {bytes.data(), socket.receive(boost::asio::buffer(bytes), 0, error)};
    }
    std::string Address() const { return "127.0.0.1:" + std::to_string(socket.local_endpoint().port()); }

    // Encodes 32-bit numbers, little-endian.
    static std::string Words(std::initializer_list<std::uint32_t> numbers) {
        std::string bytes;
        for (const std::uint32_t number : numbers) {
            for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift & 0xff);
        }
        return bytes;
    }

private:
    boost::asio::io_context io;
    boost::asio::ip::udp::socket socket{io, {boost::asio::ip::address_v4::loopback(), 0}};
    boost::asio::ip::udp::endpoint server;
};
