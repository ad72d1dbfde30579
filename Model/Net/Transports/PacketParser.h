#pragma once

#include "Model/Net/Transports/Packet.h"

namespace Model {

// Finds the messages in a stream of bytes, in whatever pieces they come: each stands behind its size in two
// bytes, the lower one first.
class PacketParser {
public:
    void Write(std::string_view bytes) { buffer += bytes; }
    // The next one that is whole. Throws std::length_error for a size that no message has; nothing in the
    // stream makes sense any more then.
    std::optional<Packet> Parse();

    // A message as it stands in the stream.
    static std::string Framed(const Packet& message);

private:
    std::string buffer;
    std::size_t next = 0;  // what stands before it is used up
};

}  // namespace Model
