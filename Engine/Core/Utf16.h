#pragma once

#include <string>
#include <string_view>

// Texts are UTF-8. Where the rules count characters (limits, widths, vertices of a text) they mean UTF-16
// units: a character beyond the first 65,536 counts as two.
namespace Engine {

// What is no valid UTF-8 or UTF-16 becomes U+FFFD, so that texts from outside never fail.
std::u16string ToUtf16(std::string_view utf8);
void ToUtf16(std::string_view utf8, std::u16string& text);  // keeps the memory of what was there
std::string ToUtf8(std::u16string_view utf16);

// Soft hyphens, joiners, marks of direction, and what chooses a variant of the letter before: they take no
// room and show nothing, whatever a font has for them.
constexpr bool HasNoWidth(char32_t c) {
    return c == 0xad || (c >= 0x200b && c <= 0x200f) || (c >= 0x202a && c <= 0x202e) ||
           (c >= 0x2060 && c <= 0x206f) || (c >= 0xfe00 && c <= 0xfe0f) || c == 0xfeff ||
           (c >= 0xe0000 && c <= 0xe0fff);
}

}  // namespace Engine
