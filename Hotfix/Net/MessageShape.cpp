/*
 * Walks encoded messages with the help of a table of their string and nested fields, without
 * building objects. Of creates such a table once for each type, and Count and MendTexts follow it
 * down through nested messages. ReadMessage uses it only when normal parsing has failed.
 */
#include "Hotfix/Net/MessageShape.h"

#include <google/protobuf/message.h>
#include <google/protobuf/stubs/common.h>

#include <mutex>
#include <unordered_map>

#include "Engine/Net/WireReader.h"

namespace Hotfix {

using Engine::WireReader;

// The size must fit into an int. Valid input is parsed once and not copied. Parsing clears the
// message first, so nothing remains of a failed first attempt.
bool ReadMessage(google::protobuf::Message& message, std::string_view bytes) {
    const auto decode = [&](std::string_view from) {
        return message.ParseFromArray(from.data(), static_cast<int>(from.size()));
    };
    return decode(bytes) ||
           decode(MessageShape::Of(*message.GetDescriptor()).WithMendedTexts(std::string(bytes)));
}

const MessageShape& MessageShape::Of(const google::protobuf::Descriptor& message) {
    static auto* lock = new std::recursive_mutex;
    static auto* shapes = new std::unordered_map<const google::protobuf::Descriptor*, MessageShape>;
    // The mutex is recursive because Of calls itself for nested types. A type is entered before
    // its fields are read, so one that contains itself finds its own entry and the recursion ends.
    std::lock_guard guard(*lock);
    const auto [entry, isNew] = shapes->try_emplace(&message);
    MessageShape& shape = entry->second;  // stays valid when others are added
    if (!isNew) return shape;

    for (int i = 0; i < message.field_count(); ++i) {
        const google::protobuf::FieldDescriptor& field = *message.field(i);
        const google::protobuf::Descriptor* record = field.message_type();
        const bool isText = field.type() == google::protobuf::FieldDescriptor::TYPE_STRING;
        if (!record && !isText) continue;
        const size_t number = static_cast<size_t>(field.number());
        if (number >= shape.fields.size()) shape.fields.resize(number + 1);
        shape.fields[number] = {record ? &Of(*record) : nullptr, isText};
    }
    return shape;
}

const MessageShape::Field& MessageShape::At(uint32_t number) const {
    static const Field other;
    return number < fields.size() ? fields[number] : other;
}

bool MessageShape::Count(std::string_view message, size_t& entriesLeft) const {
    for (WireReader reader(message); reader.Next();) {
        if (!reader.IsText()) continue;
        // With 2 entries left, the third one finds 0 and ends the count. The counter is shared by
        // all levels, so nested entries use up the same allowance.
        if (entriesLeft-- == 0) return false;
        const MessageShape* record = At(reader.Field()).record;
        if (record && !record->Count(reader.Text(), entriesLeft)) return false;
    }
    return true;
}

std::string MessageShape::WithMendedTexts(std::string message) const {
    MendTexts(message, message);
    return message;
}

// The part must be a view into the message, which is changed in place. Each bad byte becomes one
// question mark, so lengths stay the same and the encoded length prefixes remain correct.
void MessageShape::MendTexts(std::string_view part, std::string& message) const {
    for (WireReader reader(part); reader.Next();) {
        if (!reader.IsText()) continue;
        const Field& field = At(reader.Field());
        const std::string_view value = reader.Text();
        if (field.record) field.record->MendTexts(value, message);
        if (!field.isText) continue;
        char* text = message.data() + (value.data() - message.data());
        google::protobuf::internal::UTF8CoerceToStructurallyValid({text, value.size()}, text, '?');
    }
}

}  // namespace Hotfix
