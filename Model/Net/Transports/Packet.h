#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Model {

// A message. Its bytes start with the flag and the little-endian opcode.
struct Packet {
    static constexpr std::size_t MinSize = 3, MaxSize = 60000;  // including flag and opcode

    std::uint8_t Flag = 0;  // for applications
    std::uint16_t Opcode = 0;
    std::string Body;

    std::string ToBytes() const {
        std::string bytes{static_cast<char>(Flag), static_cast<char>(Opcode & 0xff),
                          static_cast<char>(Opcode >> 8)};
        return bytes += Body;
    }
    // Returns std::nullopt if there are too few bytes.
    static std::optional<Packet> FromBytes(std::string_view bytes) {
        if (bytes.size() < MinSize) return std::nullopt;
        const auto byte = [&](std::size_t i) { return static_cast<std::uint8_t>(bytes[i]); };
        return Packet{byte(0), static_cast<std::uint16_t>(byte(1) | byte(2) << 8),
                      std::string(bytes.substr(MinSize))};
    }
    bool operator==(const Packet&) const = default;
};

}  // namespace Model
