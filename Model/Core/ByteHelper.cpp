/*
 * Converts between bytes and hexadecimal text, and stores 32-bit numbers as bytes. The conversions
 * don't share any state.
 */
#include "Model/Core/ByteHelper.h"

#include <charconv>
#include <stdexcept>

namespace Model {

std::string ByteHelper::ToHex(std::string_view bytes, Digits digits) {
    const char* const all = digits == Digits::Upper ? "0123456789ABCDEF" : "0123456789abcdef";
    std::string text;
    text.reserve(2 * bytes.size());
    for (const char byte : bytes) {
        // Where char is signed, bytes from 0x80 up would be negative and give a negative index.
        // 0xAB becomes 10 and 11, thus "AB".
        const auto value = static_cast<unsigned char>(byte);
        text += all[value >> 4];
        text += all[value & 15];
    }
    return text;
}

void ByteHelper::WriteTo(std::span<std::uint8_t> bytes, std::size_t offset, std::uint32_t number) {
    // The span must have at least four bytes from the offset on. The lowest byte goes first:
    // 0x12345678 is stored as 78 56 34 12.
    for (std::uint8_t& byte : bytes.subspan(offset).first(4)) {
        byte = static_cast<std::uint8_t>(number);
        number >>= 8;
    }
}

std::string StringHelper::HexToBytes(std::string_view hexString) {
    if (hexString.size() % 2 != 0) {
        throw std::invalid_argument("The binary key cannot have an odd number of digits: " +
                                    std::string(hexString));
    }
    std::string bytes;
    for (const char* pair = hexString.data(); pair != hexString.data() + hexString.size(); pair += 2) {
        unsigned value = 0;
        // Parsing must consume both digits: "4A" gives 74, but "4G" stops after the 4 and is
        // rejected, as is a "0x" prefix. Both letter cases are accepted.
        if (std::from_chars(pair, pair + 2, value, 16).ptr != pair + 2) {
            throw std::invalid_argument("not a hexadecimal number: " + std::string(pair, 2));
        }
        bytes += static_cast<char>(value);
    }
    return bytes;
}

}  // namespace Model
