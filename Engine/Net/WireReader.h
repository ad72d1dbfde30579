#pragma once

#include <cstdint>
#include <string_view>

namespace Engine {

// Iterates over the fields of an encoded Protocol Buffers message without decoding it into a class:
//     for (WireReader reader(message); reader.Next();)
//         if (reader.Field() == 4) token = reader.Text();
// Safe for untrusted data: stops at the end or at the first malformed field.
class WireReader {
public:
    explicit WireReader(std::string_view message) : at(message.data()), end(at + message.size()) {}

    bool Next() {
        if (at == end) return false;
        if (ReadKey() && (kind == group ? SkipGroup() : ReadValue())) return true;
        at = end;
        return false;
    }

    uint32_t Field() const { return field; }
    bool IsNumber() const { return kind == varint; }
    bool IsText() const { return kind == lengthDelimited; }  // also for nested messages and packed numbers
    uint64_t Number() const { return IsNumber() ? number : 0; }
    std::string_view Text() const { return IsText() ? text : std::string_view(); }

private:
    enum Kind : uint8_t { varint, fixed64, lengthDelimited, group, endOfGroup, fixed32 };

    bool ReadKey() {
        uint64_t key;
        if (!ReadVarint(key) || key > UINT32_MAX || key < 8) return false;
        field = static_cast<uint32_t>(key >> 3);
        kind = static_cast<Kind>(key & 7);
        return true;
    }

    bool ReadValue() {
        uint64_t length = 0;
        switch (kind) {
            case varint:
                return ReadVarint(number);
            case fixed64:
                length = 8;
                break;
            case fixed32:
                length = 4;
                break;
            case lengthDelimited:
                if (!ReadVarint(length)) return false;
                break;
            default:
                return false;
        }
        if (length > static_cast<size_t>(end - at)) return false;
        text = {at, static_cast<size_t>(length)};
        at += length;
        return true;
    }

    // Our messages have no groups, but unknown fields may.
    bool SkipGroup() {
        constexpr int deepest = 32;
        const uint32_t skipped = field;
        for (int open = 1; open > 0;) {
            if (!ReadKey()) return false;
            if (kind == group) {
                if (++open > deepest) return false;
            } else if (kind == endOfGroup) {
                --open;
            } else if (!ReadValue()) {
                return false;
            }
        }
        field = skipped;
        kind = group;
        return true;
    }

    bool ReadVarint(uint64_t& value) {
        value = 0;
        for (int shift = 0; shift < 70 && at != end; shift += 7) {
            const auto byte = static_cast<uint8_t>(*at++);
            value |= static_cast<uint64_t>(byte & 0x7f) << shift;
            if (byte < 0x80) return true;
        }
        return false;
    }

    const char* at;
    const char* end;
    uint32_t field = 0;
    Kind kind = varint;
    uint64_t number = 0;
    std::string_view text;
};

}  // namespace Engine
