/*
 * Converts strings, integers and protobuf messages to JSON and back; the templates of the header
 * build on these functions. Messages go through reflection: writing walks the fields of the
 * descriptor, while reading walks the members of the JSON and looks up fields by name. WriteOne
 * and ReadOne handle one value each and call Write and Read again for nested messages. Both switch
 * over the same field types, so support for another type has to be added to both.
 */
#include "Practice/Servers/Serialization.h"

#include <charconv>

namespace Practice {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using Model::JsonValue;

namespace {

// The result refers into the JSON value, so it is valid only as long as that value is.
template <class Kind>
const Kind& As(const JsonValue& json, const char* wanted) {
    if (const Kind* kind = std::get_if<Kind>(&json)) return *kind;
    throw std::runtime_error(std::string("expected ") + wanted);
}

// The index counts only for repeated fields; for others the caller passes 0.
void WriteOne(std::string& text, const Message& message, const FieldDescriptor& field, int index) {
    const auto& reflection = *message.GetReflection();
    const bool isOneOfMany = field.is_repeated();
    switch (field.cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
            return Write(text, isOneOfMany ? reflection.GetRepeatedMessage(message, &field, index)
                                           : reflection.GetMessage(message, &field));
        case FieldDescriptor::CPPTYPE_STRING: {
            // Space that reflection may use if it has no string to refer to, so it has to live
            // until Write has copied the text.
            std::string unused;
            return Write(text, isOneOfMany
                                   ? reflection.GetRepeatedStringReference(message, &field, index, &unused)
                                   : reflection.GetStringReference(message, &field, &unused));
        }
        case FieldDescriptor::CPPTYPE_INT32:
            return Write(text, isOneOfMany ? reflection.GetRepeatedInt32(message, &field, index)
                                           : reflection.GetInt32(message, &field));
        case FieldDescriptor::CPPTYPE_UINT32:
            return Write(text, isOneOfMany ? reflection.GetRepeatedUInt32(message, &field, index)
                                           : reflection.GetUInt32(message, &field));
        case FieldDescriptor::CPPTYPE_INT64:
            return Write(text, isOneOfMany ? reflection.GetRepeatedInt64(message, &field, index)
                                           : reflection.GetInt64(message, &field));
        case FieldDescriptor::CPPTYPE_BOOL:
            return Write(text, isOneOfMany ? reflection.GetRepeatedBool(message, &field, index)
                                           : reflection.GetBool(message, &field));
        // Enums, floating-point numbers and uint64 end here. Throwing while saving shows the gap
        // at once, where skipping the field would lose its value silently.
        default:
            throw std::logic_error(field.full_name() + " has a type that can't be saved yet");
    }
}

// Goes through the Read overloads, so a number outside the range of T throws instead of being cut
// off.
template <class T>
T As(const JsonValue& json) {
    T value{};
    Read(json, value);
    return value;
}

// Each call adds one element to a repeated field, or overwrites a single one.
void ReadOne(const JsonValue& json, Message& message, const FieldDescriptor& field) {
    const auto& reflection = *message.GetReflection();
    const bool isOneOfMany = field.is_repeated();
    // Both functions take the same arguments.
    const auto put = [&](auto add, auto set, auto value) {
        (reflection.*(isOneOfMany ? add : set))(&message, &field, std::move(value));
    };
    using Reflection = google::protobuf::Reflection;
    switch (field.cpp_type()) {
        case FieldDescriptor::CPPTYPE_MESSAGE:
            // The nested message is created inside its parent first and then filled in place.
            return Read(json, isOneOfMany ? *reflection.AddMessage(&message, &field)
                                          : *reflection.MutableMessage(&message, &field));
        case FieldDescriptor::CPPTYPE_STRING:
            return put(&Reflection::AddString, &Reflection::SetString, As<std::string>(json));
        case FieldDescriptor::CPPTYPE_INT32:
            return put(&Reflection::AddInt32, &Reflection::SetInt32, As<std::int32_t>(json));
        case FieldDescriptor::CPPTYPE_UINT32:
            return put(&Reflection::AddUInt32, &Reflection::SetUInt32, As<std::uint32_t>(json));
        case FieldDescriptor::CPPTYPE_INT64:
            return put(&Reflection::AddInt64, &Reflection::SetInt64, As<std::int64_t>(json));
        case FieldDescriptor::CPPTYPE_BOOL:
            return put(&Reflection::AddBool, &Reflection::SetBool, As<bool>(json));
        default:
            return;  // never written
    }
}

}  // namespace

void Write(std::string& text, std::string_view value) {
    // Bytes of UTF-8 characters fail this test whether char is signed or not: they are either
    // negative, and so below the space, or above the tilde.
    const auto isPlain = [](char each) { return each >= ' ' && each <= '~' && each != '"' && each != '\\'; };
    if (std::ranges::all_of(value, isPlain)) {
        text.append(1, '"').append(value).append(1, '"');
    } else {
        // Control characters, quotes, backslashes and text beyond ASCII need the full JSON writer.
        // The branch above spares other strings that detour.
        text += Model::WriteJson(std::string(value));
    }
}

void Write(std::string& text, std::int64_t value) {
    // The longest value, -9223372036854775808, has 20 characters, so to_chars can't run out of
    // space.
    std::array<char, 24> digits;
    text.append(digits.data(), std::to_chars(digits.data(), digits.data() + digits.size(), value).ptr);
}

void Write(std::string& text, const Message& message) {
    const auto& descriptor = *message.GetDescriptor();
    const auto& reflection = *message.GetReflection();
    JsonWriter members(text, '{', '}');
    for (int i = 0; i < descriptor.field_count(); ++i) {
        const FieldDescriptor& field = *descriptor.field(i);
        if (!field.is_repeated()) {
            // Unset fields are left out and have their default again after reading.
            if (reflection.HasField(message, &field)) WriteOne(members.Next(field.name()), message, field, 0);
            continue;
        }
        const int size = reflection.FieldSize(message, &field);
        if (size == 0) continue;
        // This writer ends with the loop's pass, which puts the closing bracket before the comma
        // of the next member.
        JsonWriter elements(members.Next(field.name()), '[', ']');
        for (int index = 0; index < size; ++index) WriteOne(elements.Next(), message, field, index);
    }
}

void Read(const JsonValue& json, std::string& value) { value = As<std::string>(json, "a string"); }

// Merges into the message: single fields are overwritten, list elements are added to those already
// there, and fields that the JSON doesn't name stay as they are. So a full restore needs an empty
// message.
void Read(const JsonValue& json, Message& message) {
    for (const auto& [name, value] : ReadObject(json)) {
        const FieldDescriptor* const field = message.GetDescriptor()->FindFieldByName(name);
        // A field that was removed or renamed since the save is skipped.
        if (!field) continue;
        if (!field->is_repeated()) {
            ReadOne(value, message, *field);
            continue;
        }
        for (const JsonValue& each : ReadList(value)) ReadOne(each, message, *field);
    }
}

std::int64_t ReadNumber(const JsonValue& json) { return As<std::int64_t>(json, "an integer"); }

// The whole key has to be a number: "12" gives 12, but "12a", " 12" and an empty key throw, as
// does a number that doesn't fit into 64 bits.
std::int64_t ReadKey(std::string_view key) {
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), number);
    if (error != std::errc() || end != key.data() + key.size()) FailNumber();
    return number;
}

const Model::JsonList& ReadList(const JsonValue& json) { return As<Model::JsonList>(json, "a list"); }
const Model::JsonObject& ReadObject(const JsonValue& json) {
    return As<Model::JsonObject>(json, "an object");
}

void FailNumber() { throw std::runtime_error("a number is invalid or out of range"); }

}  // namespace Practice
