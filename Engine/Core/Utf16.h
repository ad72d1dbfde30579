#pragma once

#include <string>
#include <string_view>

// Texts are UTF-8. Wherever characters are counted (limits, widths, vertices of a text), they are UTF-16 code
// units: a character above U+FFFF counts as two.
namespace Engine {

// Invalid UTF-8 or UTF-16 becomes U+FFFD, so that texts from outside never fail.
std::u16string ToUtf16(std::string_view utf8);
void ToUtf16(std::string_view utf8, std::u16string& text);  // reuses the memory of `text`
std::string ToUtf8(std::u16string_view utf16);

// Returns true for soft hyphens, joiners, direction marks and variation selectors. They are invisible and
// take no space, even if a font has glyphs for them.
constexpr bool HasNoWidth(char32_t c) {
    return c == 0xad || (c >= 0x200b && c <= 0x200f) || (c >= 0x202a && c <= 0x202e) ||
           (c >= 0x2060 && c <= 0x206f) || (c >= 0xfe00 && c <= 0xfe0f) || c == 0xfeff ||
           (c >= 0xe0000 && c <= 0xe0fff);
}

}  // namespace Engine
