/*
 * Converts texts between UTF-8 and UTF-16 one character at a time, by way of its code point. Next
 * reads and checks a character of UTF-8, Append writes one. Whatever can't be decoded becomes
 * U+FFFD and the conversion goes on behind it.
 */
#include "Engine/Core/Utf16.h"

namespace Engine {
namespace {

constexpr char32_t Unreadable = 0xfffd;

// Removes the first character of the text and returns it.
char32_t Next(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (lead < 0x80) return lead;
    // Serves as the shift of the mask and the index into `smallest`, too: the lead byte 0xe2 has 2
    // bytes to follow, and 0x3f >> 2 keeps its low 4 bits.
    const int more = lead >= 0xf0 ? 3 : lead >= 0xe0 ? 2 : 1;
    if (lead < 0xc2 || lead > 0xf4) return Unreadable;
    char32_t character = lead & (0x3f >> more);
    int taken = 0;
    for (; taken < more && static_cast<std::size_t>(taken) < text.size(); ++taken) {
        const auto next = static_cast<unsigned char>(text[static_cast<std::size_t>(taken)]);
        // This byte stays in the text for the next call, so that a cut-off sequence doesn't
        // swallow the character after it.
        if ((next & 0xc0) != 0x80) break;
        character = character << 6 | (next & 0x3f);
    }
    text.remove_prefix(static_cast<std::size_t>(taken));
    // Refuses characters written with more bytes than they need: 0xe0 0x80 0x80 yields 0, which is
    // less than 0x800.
    static constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    const bool surrogate = character >= 0xd800 && character < 0xe000;
    return taken < more || character < smallest[more] || character > 0x10ffff || surrogate ? Unreadable
                                                                                           : character;
}

void Append(std::string& text, char32_t c) {
    const auto tail = [&](int shift) { text += static_cast<char>(0x80 | (c >> shift & 0x3f)); };
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += static_cast<char>(0xc0 | c >> 6);
        tail(0);
    } else if (c < 0x10000) {
        text += static_cast<char>(0xe0 | c >> 12);
        tail(6);
        tail(0);
    } else {
        text += static_cast<char>(0xf0 | c >> 18);
        tail(12);
        tail(6);
        tail(0);
    }
}

}  // namespace

std::u16string ToUtf16(std::string_view utf8) {
    std::u16string text;
    ToUtf16(utf8, text);
    return text;
}

void ToUtf16(std::string_view utf8, std::u16string& text) {
    text.clear();
    // Enough for any input, as no character takes more units than it had bytes.
    text.reserve(utf8.size());
    while (!utf8.empty()) {
        const char32_t c = Next(utf8);
        if (c < 0x10000) {
            text += static_cast<char16_t>(c);
        } else {
            // U+1F600 leaves 0xf600, which splits into 0x3d and 0x200: the pair is 0xd83d, 0xde00.
            text += static_cast<char16_t>(0xd800 + ((c - 0x10000) >> 10));
            text += static_cast<char16_t>(0xdc00 + ((c - 0x10000) & 0x3ff));
        }
    }
}

std::string ToUtf8(std::u16string_view utf16) {
    std::string text;
    text.reserve(utf16.size());
    for (std::size_t i = 0; i < utf16.size(); ++i) {
        char32_t c = utf16[i];
        if (c >= 0xd800 && c < 0xe000) {
            // 0 isn't a low surrogate, so a high one at the end of the text becomes U+FFFD.
            const char32_t low = i + 1 < utf16.size() ? utf16[i + 1] : 0;
            if (c < 0xdc00 && low >= 0xdc00 && low < 0xe000) {
                c = 0x10000 + ((c - 0xd800) << 10) + (low - 0xdc00);
                ++i;
            } else {
                c = Unreadable;
            }
        }
        Append(text, c);
    }
    return text;
}

}  // namespace Engine
