/*
 * Converts records to JSON text and back by way of a tree of JsonValue nodes. For writing, Write
 * recurses through the listed members, vectors and maps to build the tree, and WriteJson turns it
 * into text. For reading, ParseJson builds the tree, then Read walks the target's type and looks
 * up what it needs, so the type decides which values are accepted. The keys come from the member
 * pointers in JsonFields, so renaming a listed member in C++ also changes its key.
 */
#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "Model/Core/Containers.h"
#include "Model/Core/MemberName.h"

// Conversion between structs and JSON. A struct lists the members that are converted:
//
//     struct GlobalProto {
//         std::string buildType, cdnUrl;
//         using json = JsonFields<&GlobalProto::buildType, &GlobalProto::cdnUrl>;
//     };
namespace Model {

// Declared first because the two containers below hold values of this type while it is still
// incomplete.
struct JsonValue;
using JsonList = std::vector<JsonValue>;
using JsonObject = std::vector<std::pair<std::string, JsonValue>>;  // in the order of the text
// Null is the first alternative, so a default-constructed value is null.
struct JsonValue
    : std::variant<std::nullptr_t, bool, std::int64_t, double, std::string, JsonList, JsonObject> {
    using variant::variant;
};

// Throws std::runtime_error if the text isn't valid JSON, or is nested more than 64 levels deep.
JsonValue ParseJson(std::string_view text);
std::string WriteJson(const JsonValue& value);

template <auto... Members>
struct JsonFields {
    // The fold over the comma operator visits the members from left to right, so the order in the
    // JsonFields list is the order in the written text.
    template <class Record, class Visit>
    static void ForEach(Record& record, Visit&& visit) {
        (visit(MemberName<Members>(), record.*Members), ...);
    }
};

class JsonHelper {
public:
    template <class T>
    static std::string ToJson(const T& record) {
        return WriteJson(Write(record));
    }
    // Members that are null or missing in the text keep their initial values, and unknown ones are ignored.
    // Throws std::runtime_error if a member has another type. Finally calls record.EndInit(), if it exists.
    template <class T>
    static T FromJson(std::string_view text) {
        T record{};
        Read(ParseJson(text), record);
        // Only the outermost record gets this call. Read doesn't make it for records nested in
        // members, lists or maps.
        if constexpr (requires { record.EndInit(); }) record.EndInit();
        return record;
    }
    // Copies only the members that are listed in T::json.
    template <class T>
    static T Clone(const T& record) {
        // The copy goes through FromJson, so EndInit runs on it too.
        return FromJson<T>(ToJson(record));
    }

private:
    static const JsonValue* Find(const JsonObject& object, std::string_view member);
    [[noreturn]] static void FailType(std::string_view expected);
    template <class Type>
    static const Type& As(const JsonValue& value, std::string_view expected) {
        if (const Type* typed = std::get_if<Type>(&value)) return *typed;
        FailType(expected);
    }

    // Picks the conversion at compile time from the type of the target and recurses for members
    // and elements.
    template <class T>
    static void Read(const JsonValue& json, T& value) {
        if (std::holds_alternative<std::nullptr_t>(json)) return;
        // Must come before the integral branch, because std::integral is also true for bool.
        if constexpr (std::same_as<T, bool>) {
            value = As<bool>(json, "true or false");
        } else if constexpr (std::same_as<T, std::string>) {
            value = As<std::string>(json, "a string");
        } else if constexpr (std::integral<T>) {
            const std::int64_t number = As<std::int64_t>(json, "an integer");
            // Rejects what the member can't hold instead of truncating it: 300 fails for a
            // std::uint8_t, and so does -1.
            if (!std::in_range<T>(number)) FailType("a smaller integer");
            value = static_cast<T>(number);
        } else if constexpr (std::floating_point<T>) {
            const auto* whole = std::get_if<std::int64_t>(&json);
            // A number without a fraction may be held as an integer, so 3 is accepted for a
            // floating-point member as well as 3.5.
            value = static_cast<T>(whole ? static_cast<double>(*whole) : As<double>(json, "a number"));
        } else if constexpr (requires { typename T::json; }) {
            const auto& object = As<JsonObject>(json, "an object");
            T::json::ForEach(value, [&](std::string_view name, auto& member) {
                if (const JsonValue* found = Find(object, name)) Read(*found, member);
            });
        } else {
            // Any other type needs a ReadMany overload, or the code doesn't compile.
            ReadMany(json, value);
        }
    }
    template <class T>
    static void ReadMany(const JsonValue& json, std::vector<T>& list) {
        // The element is added before it is read, so a null in the array still yields a default
        // element and later positions don't shift.
        for (const JsonValue& element : As<JsonList>(json, "an array")) Read(element, list.emplace_back());
    }
    template <class T>
    static void ReadMany(const JsonValue& json, ListMap<std::string, T>& map) {
        for (const auto& [key, element] : As<JsonObject>(json, "an object")) {
            // A null leaves this default value in place, and the key is stored all the same.
            T value{};
            Read(element, value);
            map.Set(key, std::move(value));
        }
    }

    template <class T>
    static JsonValue Write(const T& value) {
        // As in Read, bool has to be handled before the integral types, or it would be written as
        // a number.
        if constexpr (std::same_as<T, bool> || std::same_as<T, std::string>) {
            return value;
        } else if constexpr (std::integral<T>) {
            return static_cast<std::int64_t>(value);
        } else if constexpr (std::floating_point<T>) {
            return static_cast<double>(value);
        } else {
            JsonObject object;
            T::json::ForEach(value, [&](std::string_view name, const auto& member) {
                object.emplace_back(name, Write(member));
            });
            return object;
        }
    }
    // More specialized than the general template, so overload resolution prefers it for vectors,
    // which have no json list of their own.
    template <class T>
    static JsonValue Write(const std::vector<T>& list) {
        JsonList written;
        for (const T& element : list) written.push_back(Write(element));
        return written;
    }
    template <class T>
    static JsonValue Write(const ListMap<std::string, T>& map) {
        JsonObject object;
        // Keys() and Values() run in parallel: the same index gives a key and its value.
        for (std::size_t i = 0; i < map.Keys().size(); ++i) {
            object.emplace_back(map.Keys()[i], Write(map.Values()[i]));
        }
        return object;
    }
};

}  // namespace Model
