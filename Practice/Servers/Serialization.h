/*
 * Chooses at compile time how a value becomes JSON and how it is restored. Strings, integers and
 * protobuf messages have overloads of their own; other classes go to the Composite templates,
 * which try the class's own functions, then a Container, then its members one by one. Each level
 * calls Practice::Write or Practice::Read for the values inside it. Writing appends to one shared
 * string, while reading walks JSON that is already parsed. A failed read throws and can leave the
 * target half filled.
 */
#pragma once

#include <google/protobuf/message.h>

#include <array>
#include <concepts>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "Model/Core/JsonHelper.h"
#include "Practice/Servers/Members.h"

// Writes a server's state as JSON, and reads it: numbers, strings, protobuf messages, the usual containers,
// and structs of them. Struct members are saved under their names, so they may be added, removed and
// reordered at any time: missing ones keep their initial value, unknown ones are ignored.
//
// A class that doesn't save all members lists those that it does:
//     using json = Model::JsonFields<&Deeds::counts, &Deeds::day>;
// or it has WriteTo(std::string&) const and ReadFrom(const Model::JsonValue&).
namespace Practice {

void Write(std::string& text, std::string_view value);
// Smaller integers and bool convert to this overload. A bool is saved as 1 or 0, and the integral
// Read turns it back.
void Write(std::string& text, std::int64_t value);
void Write(std::string& text, const google::protobuf::Message& message);

// Throw std::runtime_error if the value has another type.
void Read(const Model::JsonValue& json, std::string& value);
void Read(const Model::JsonValue& json, google::protobuf::Message& message);
std::int64_t ReadNumber(const Model::JsonValue& json);
std::int64_t ReadKey(std::string_view key);
const Model::JsonList& ReadList(const Model::JsonValue& json);
const Model::JsonObject& ReadObject(const Model::JsonValue& json);
[[noreturn]] void FailNumber();

// Writes the members of an object or the elements of a list, with commas between them.
class JsonWriter {
public:
    // The opening bracket is written at once and the closing one by the destructor, so the scope
    // of a writer is the extent of its object or list. A nested writer has to end before the outer
    // one continues.
    JsonWriter(std::string& text, char begin, char end) : text(text), end(end) { text += begin; }
    ~JsonWriter() { text += end; }
    // A copy would write the closing bracket a second time.
    JsonWriter(const JsonWriter&) = delete;

    // Each call must be followed by exactly one value, appended to the returned text. The comma
    // comes before every element but the first, so the end needs no correction.
    std::string& Next() {
        if (!std::exchange(isFirst, false)) text += ',';
        return text;
    }
    std::string& Next(std::string_view name) {
        Write(Next(), name);
        return text += ':';
    }

private:
    std::string& text;
    const char end;
    bool isFirst = true;
};

// Strings and messages are excluded because they have overloads above. Standard containers do
// count as composite and are told apart later, by Container.
template <class T>
concept Composite = std::is_class_v<T> && !std::convertible_to<const T&, std::string_view> &&
                    !std::derived_from<T, google::protobuf::Message>;
template <class T>
concept WritesItself = requires(T& value, const T& same, std::string& text, const Model::JsonValue& json) {
    same.WriteTo(text);
    value.ReadFrom(json);
};

// Calls visit(name, member) for each saved member.
template <class Record, class Visit>
void ForEachMember(Record& record, Visit&& visit) {
    using Plain = std::remove_const_t<Record>;
    // A class with a json list decides itself what is saved; otherwise all members that Members
    // knows are visited.
    if constexpr (requires { typename Plain::json; }) {
        Plain::json::ForEach(record, visit);
    } else {
        // The index sequence pairs the name at each position with the member at the same position,
        // and the comma fold visits them in order.
        const auto members = Members<Plain>::Tie(record);
        [&]<std::size_t... Index>(std::index_sequence<Index...>) {
            (visit(Members<Plain>::template Name<Index>(), std::get<Index>(members)), ...);
        }
        (std::make_index_sequence<Members<Plain>::Count()>());
    }
}

// Declared ahead of the containers because these call Practice::Write and Practice::Read by
// qualified name, which finds only what is declared before them. Without this, a vector of structs
// wouldn't compile.
template <Composite T>
void Write(std::string& text, const T& value);
template <Composite T>
void Read(const Model::JsonValue& json, T& value);

template <std::integral T>
void Read(const Model::JsonValue& json, T& value) {
    const std::int64_t number = ReadNumber(json);
    // A bool is handled apart since std::in_range doesn't accept it. Any number but 0 is true.
    if constexpr (std::same_as<T, bool>) {
        value = number != 0;
    } else {
        // A saved 300 throws for an 8-bit member, and -1 for an unsigned one, instead of wrapping
        // around.
        if (!std::in_range<T>(number)) FailNumber();
        value = static_cast<T>(number);
    }
}

// Without a definition here, Container<T>::Write isn't a valid expression for an ordinary struct,
// and that is how the templates below recognize one.
template <class T>
struct Container;  // specialized for each type of container; all other classes are structs

template <class List>
struct ListContainer {
    static void Write(std::string& text, const List& list) {
        JsonWriter elements(text, '[', ']');
        // The namespace is needed: a plain Write would find this struct's own function and hide
        // the overloads.
        for (const auto& each : list) Practice::Write(elements.Next(), each);
    }
};
template <class T>
struct Container<std::vector<T>> : ListContainer<std::vector<T>> {
    static void Read(const Model::JsonValue& json, std::vector<T>& list) {
        list.clear();
        for (const auto& each : ReadList(json)) Practice::Read(each, list.emplace_back());
    }
};
template <class T>
struct Container<std::set<T>> : ListContainer<std::set<T>> {
    static void Read(const Model::JsonValue& json, std::set<T>& set) {
        set.clear();
        for (const auto& each : ReadList(json)) {
            // Elements of a set can't be changed in place, so each is read on its own and then
            // inserted. Duplicates collapse into one.
            T value{};
            Practice::Read(each, value);
            set.insert(std::move(value));
        }
    }
};
template <class T, std::size_t Size>
struct Container<std::array<T, Size>> : ListContainer<std::array<T, Size>> {
    static void Read(const Model::JsonValue& json, std::array<T, Size>& array) {
        const auto& list = ReadList(json);
        // The sizes may differ: three saved values fill the first three of five places and leave
        // the other two as they were, and of eight saved values the last three are ignored.
        for (std::size_t i = 0; i < std::min(Size, list.size()); ++i) Practice::Read(list[i], array[i]);
    }
};
template <class Key, class T>
struct Container<std::map<Key, T>> {
    static void Write(std::string& text, const std::map<Key, T>& map) {
        JsonWriter members(text, '{', '}');
        for (const auto& [key, value] : map) {
            // Names in JSON are strings, so an integer key is written as its digits and parsed
            // again by ReadKey.
            if constexpr (std::integral<Key>) {
                Practice::Write(members.Next(std::to_string(key)), value);
            } else {
                Practice::Write(members.Next(key), value);
            }
        }
    }
    static void Read(const Model::JsonValue& json, std::map<Key, T>& map) {
        map.clear();
        for (const auto& [name, value] : ReadObject(json)) {
            Key key{};
            if constexpr (std::integral<Key>) {
                const std::int64_t number = ReadKey(name);
                // ReadKey checks only for 64 bits; this refuses a key such as 70000 for a 16-bit
                // type.
                if (!std::in_range<Key>(number)) FailNumber();
                key = static_cast<Key>(number);
            } else {
                key = name;
            }
            // Creates the entry and reads directly into it.
            Practice::Read(value, map[key]);
        }
    }
};

template <Composite T>
void Write(std::string& text, const T& value) {
    // Comes first so that a class's own functions take precedence over the general treatment. Read
    // has to choose in the same order, or it would expect another form than the one written.
    if constexpr (WritesItself<T>) {
        value.WriteTo(text);
    } else if constexpr (requires { Container<T>::Write(text, value); }) {
        Container<T>::Write(text, value);
    } else {
        JsonWriter members(text, '{', '}');
        ForEachMember(value, [&](std::string_view name, const auto& member) {
            Practice::Write(members.Next(name), member);
        });
    }
}

template <Composite T>
void Read(const Model::JsonValue& json, T& value) {
    if constexpr (WritesItself<T>) {
        value.ReadFrom(json);
    } else if constexpr (requires { Container<T>::Read(json, value); }) {
        Container<T>::Read(json, value);
    } else {
        const auto& object = ReadObject(json);
        ForEachMember(value, [&](std::string_view name, auto& member) {
            // Members are looked up by name, so the order in the saved text doesn't matter.
            const auto found = std::ranges::find(object, name, &Model::JsonObject::value_type::first);
            if (found != object.end()) Practice::Read(found->second, member);
        });
    }
}

}  // namespace Practice
