/*
 * Holds the string writer, whose 16-bit length prefix limits a text's size, and the error for
 * reads past the end.
 */
#include "Model/Config/ByteArray.h"

#include <limits>

namespace Model {

void ByteArray::Write(const std::string& value) {
    // Without this check the cast below would wrap: 65536 bytes would get the length 0.
    if (value.size() > std::numeric_limits<std::uint16_t>::max())
        throw std::length_error("a text of " + std::to_string(value.size()) +
                                " bytes: a table holds up to 65535");
    Write(static_cast<std::uint16_t>(value.size()));
    bytes += value;
}

void ByteArray::FailOutOfData(std::size_t wanted) const {
    throw TableError(name, "bytesAvailable: " + std::to_string(BytesAvailable()) + " at byte " +
                               std::to_string(position) + ", but the next value takes " +
                               std::to_string(wanted));
}

}  // namespace Model
