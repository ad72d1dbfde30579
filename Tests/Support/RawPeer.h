#pragma once

#include "Engine/Net/Asio.h"

// Somebody who sends a server bytes as they are. The server lives in this thread and goes on in `update`.
// Only for source files that include nothing of Boost before it.
class RawPeer {
public:
    // Says `bytes`, and then nothing more; gives all that the server answers until it hangs up. Throws when
    // it doesn't.
    template <class Update>
    static std::string Ask(int port, std::string_view bytes, const Update& update) {
        using namespace Engine::Net;
        asio::io_context io;
        tcp::socket socket(io);
        const tcp::endpoint server(asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(port));
        error_code error;
        do {  // the fuzzer's timer may come in between
            socket = tcp::socket(io);
            socket.connect(server, error);
        } while (error == asio::error::interrupted);
        if (error) throw boost::system::system_error(error);
        socket.set_option(asio::socket_base::linger(true, 0));  // its port is free at once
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
        throw std::runtime_error("the server neither answers nor hangs up");
    }
};

// The same over UDP, from a port of its own.
class RawUdpPeer {
public:
    explicit RawUdpPeer(int serverPort)
        : server(boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(serverPort)) {
        socket.non_blocking(true);
    }
    void Send(std::string_view datagram) { socket.send_to(boost::asio::buffer(datagram), server); }
    // The oldest datagram that came, or an empty one.
    std::string Read() {
        std::array<char, 4096> bytes;
        boost::system::error_code error;
        return {bytes.data(), socket.receive(boost::asio::buffer(bytes), 0, error)};
    }
    std::string Address() const { return "127.0.0.1:" + std::to_string(socket.local_endpoint().port()); }

    // Numbers of 32 bits, the lowest byte first.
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
