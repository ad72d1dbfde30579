#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace Model {

// Strings hold either bytes or UTF-8 text.
class ByteHelper {
public:
    enum class Digits { Lower, Upper };
    // Returns two hexadecimal digits for each byte.
    static std::string ToHex(std::string_view bytes, Digits digits = Digits::Upper);
    // In little-endian order.
    static void WriteTo(std::span<std::uint8_t> bytes, std::size_t offset, std::uint32_t number);
};

class StringHelper {
public:
    // Throws std::invalid_argument if the string isn't a sequence of two-digit hexadecimal numbers.
    static std::string HexToBytes(std::string_view hexString);
};

}  // namespace Model
