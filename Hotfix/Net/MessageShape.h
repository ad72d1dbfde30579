#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace google::protobuf {
class Descriptor;
class Message;
}  // namespace google::protobuf

namespace Hotfix {

// Decodes a received message. Returns false if it is malformed. Strings with invalid UTF-8, such as a name
// that was cut in the middle of a character, are repaired: the Protocol Buffers runtime would reject the
// whole message.
bool ReadMessage(google::protobuf::Message& message, std::string_view bytes);

// The structure of a message type. It is used to check encoded messages before they are decoded.
class MessageShape {
public:
    // Created on first use and kept. Thread-safe.
    static const MessageShape& Of(const google::protobuf::Descriptor& message);

    // Returns true if the message has at most that many strings and nested messages, at all levels: they take
    // far more memory than their encoded bytes. Malformed messages are counted as far as they can be read.
    bool HasAtMost(size_t entries, std::string_view message) const { return Count(message, entries); }

    // Returns the message with a question mark in place of each byte that isn't valid UTF-8.
    std::string WithMendedTexts(std::string message) const;

private:
    struct Field {
        const MessageShape* record = nullptr;
        bool isText = false;
    };
    const Field& At(uint32_t number) const;
    bool Count(std::string_view message, size_t& entriesLeft) const;
    void MendTexts(std::string_view part, std::string& message) const;

    std::vector<Field> fields;  // strings and nested messages by field number; the others are empty
};

}  // namespace Hotfix
