#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

namespace Hotfix {

// Decodes a received message; false when that can't be done. The runtime refuses all of a message for one
// text that is not UTF-8, such as a name that was cut in the middle of a character: here such a text is
// mended.
bool ReadMessage(google::protobuf::Message& message, std::string_view bytes);

// How a message class looks on the wire: what it takes to look over received bytes before they are decoded.
class MessageShape {
public:
    // Made on first use and kept. Any thread may ask.
    static const MessageShape& Of(const google::protobuf::Descriptor& message);

    // Whether the message holds at most that many texts and records, at all depths: they take far more memory
    // than their bytes on the wire. Bytes that are no message count as far as they can be read.
    bool HasAtMost(size_t entries, std::string_view message) const { return Count(message, entries); }

    // The same message with a question mark for each byte that is not UTF-8.
    std::string WithMendedTexts(std::string message) const;

private:
    struct Field {
        const MessageShape* record = nullptr;
        bool isText = false;
    };
    const Field& At(uint32_t number) const;
    bool Count(std::string_view message, size_t& entriesLeft) const;
    void MendTexts(std::string_view part, std::string& message) const;

    std::vector<Field> fields;  // texts and records by number; everything else is left empty
};

}  // namespace Hotfix
