#pragma once

#include "Model/Net/Transports/Packet.h"

namespace Model {

// Extracts messages from a byte stream that arrives in pieces of any size. Each message follows its size, a
// 16-bit little-endian number.
class PacketParser {
public:
    void Write(std::string_view bytes) { buffer += bytes; }
    // Returns the next complete message, if there is one. Throws std::length_error if its size is invalid.
    // The rest of the stream is unusable then.
    std::optional<Packet> Parse();

    // Returns the message's bytes with its size in front of them.
    static std::string Framed(const Packet& message);

private:
    std::string buffer;
    std::size_t next = 0;  // the bytes before it have been parsed
};

}  // namespace Model
