#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace Model {

// Texts and bytes are both std::string, the texts in UTF-8.
class ByteHelper {
public:
    enum class Digits { Lower, Upper };
    // Two hexadecimal digits a byte.
    static std::string ToHex(std::string_view bytes, Digits digits = Digits::Upper);
    // Least significant byte first.
    static void WriteTo(std::span<std::uint8_t> bytes, std::size_t offset, std::uint32_t number);
};

class StringHelper {
public:
    // Throws std::invalid_argument where the text isn't made of pairs of hexadecimal digits.
    static std::string HexToBytes(std::string_view hexString);
};

}  // namespace Model
