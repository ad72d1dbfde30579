#include <cstdlib>
#include <stdexcept>

#include "Model/Net/Transports/KCP.h"
#include "Model/Net/Transports/PacketParser.h"

// Bytes from a peer, over TCP and over UDP (datagrams that begin with their length). A message that was found
// must be the same after being written to a stream and read again.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    Model::PacketParser parser;
    parser.Write(bytes);
    try {
        while (const auto packet = parser.Parse()) {
            Model::PacketParser again;
            again.Write(Model::PacketParser::Framed(*packet));
            if (again.Parse() != packet) std::abort();
        }
    } catch (const std::length_error&) {
    }

    Model::KCP kcp(1000, [](std::string_view datagram) {
        if (datagram.size() > Model::KCP::Mtu) std::abort();
    });
    kcp.Send("waits for an answer");
    std::uint32_t now = 0;
    for (std::string_view rest = bytes; !rest.empty();) {
        const std::size_t length = static_cast<std::uint8_t>(rest.front());
        rest.remove_prefix(1);
        kcp.Input(rest.substr(0, length));
        rest.remove_prefix(std::min(length, rest.size()));
        while (kcp.Recv()) {
        }
        kcp.Update(now += 33);
    }
    return 0;
}
