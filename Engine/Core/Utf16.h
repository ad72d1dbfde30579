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

}  // namespace Engine
