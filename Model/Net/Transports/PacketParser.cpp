/*
 * Cuts a byte stream into packets: Write appends bytes, and Parse is called until it returns
 * nothing.
 */
#include "Model/Net/Transports/PacketParser.h"

#include <stdexcept>

namespace Model {

std::optional<Packet> PacketParser::Parse() {
    const std::string_view rest = std::string_view(buffer).substr(next);
    // Without both size bytes, the smallest size stands in: it passes the range check, and the
    // next check returns nothing. The bytes 05 00 give 5, for flag, opcode and a body of 2.
    const std::size_t size = rest.size() < 2 ? Packet::MinSize
                                             : static_cast<std::uint8_t>(rest[0]) |
                                                   std::size_t{static_cast<std::uint8_t>(rest[1])} << 8;
    if (size < Packet::MinSize || size > Packet::MaxSize)
        throw std::length_error("packet size error: " + std::to_string(size));
    if (rest.size() < 2 + size) {
        // Parsed bytes are removed only here, once for several messages instead of after each.
        buffer.erase(0, std::exchange(next, 0));
        return std::nullopt;
    }
    next += 2 + size;
    return Packet::FromBytes(rest.substr(2, size));
}

std::string PacketParser::Framed(const Packet& message) {
    const std::string bytes = message.ToBytes();
    return std::string{static_cast<char>(bytes.size() & 0xff), static_cast<char>(bytes.size() >> 8)} + bytes;
}

}  // namespace Model
