/*
 * Converts between JSON text and JsonValue trees with the nlohmann library. On reading, the
 * parser's events go to Builder, which keeps unfinished lists and objects on a stack and hands
 * each finished one to its parent, so no library tree is built. On writing, ToLibrary copies the
 * tree into library values, which are then dumped.
 */
#include "Model/Core/JsonHelper.h"

#include <nlohmann/json.hpp>

namespace Model {
namespace {

using Json = nlohmann::ordered_json;

// Builds a JsonValue from the parser's events.
class Builder : public nlohmann::json_sax<Json> {
public:
    JsonValue result;

    bool null() override { return Add(nullptr); }
    bool boolean(bool value) override { return Add(value); }
    bool number_integer(std::int64_t value) override { return Add(value); }
    bool number_unsigned(std::uint64_t value) override {
        // 42 stays an integer, but 9223372036854775808, one above the largest int64, becomes a
        // double, which can lose digits.
        if (std::in_range<std::int64_t>(value)) return Add(static_cast<std::int64_t>(value));
        return Add(static_cast<double>(value));
    }
    bool number_float(double value, const std::string&) override { return Add(value); }
    bool string(std::string& value) override { return Add(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(JsonObject()); }
    bool start_array(std::size_t) override { return Open(JsonList()); }
    bool key(std::string& value) override {
        // The null holds the place until Add fills in the value that follows. Repeated names are
        // all kept: for {"a":1,"a":2}, Find returns 1, while WriteJson gives {"a":2} because
        // ToLibrary overwrites.
        std::get<JsonObject>(open.back()).emplace_back(std::move(value), nullptr);
        return true;
    }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t position, const std::string&, const nlohmann::detail::exception&) override {
        // Throwing here keeps ParseJson from returning a partial result.
        throw std::runtime_error("invalid JSON at byte " + std::to_string(position));
    }

private:
    static constexpr std::size_t MostLevels = 64;

    bool Add(JsonValue value) {
        if (open.empty()) {
            result = std::move(value);
        } else if (auto* list = std::get_if<JsonList>(&open.back())) {
            list->push_back(std::move(value));
        } else {
            std::get<JsonObject>(open.back()).back().second = std::move(value);
        }
        return true;
    }
    bool Open(JsonValue value) {
        // The 64th level still opens, the 65th throws. This also bounds the recursion of ToLibrary
        // for parsed values.
        if (open.size() == MostLevels) throw std::runtime_error("the JSON is nested too deeply");
        open.push_back(std::move(value));
        return true;
    }
    bool Close() {
        // Taken off the stack before Add, which must see the parent on top. In [1,[2]], the inner
        // list is appended to the outer one; the outer one then finds the stack empty and becomes
        // the result.
        JsonValue closed = std::move(open.back());
        open.pop_back();
        return Add(std::move(closed));
    }

    std::vector<JsonValue> open;
};

Json ToLibrary(const JsonValue& value) {
    return std::visit(
        []<class T>(const T& content) -> Json {
            if constexpr (std::same_as<T, JsonList>) {
                // An explicit array keeps an empty list as [] instead of null.
                Json list = Json::array();
                for (const JsonValue& element : content) list.push_back(ToLibrary(element));
                return list;
            } else if constexpr (std::same_as<T, JsonObject>) {
                Json object = Json::object();
                for (const auto& [name, member] : content) object[name] = ToLibrary(member);
                return object;
            } else {
                return content;
            }
        },
        static_cast<const std::variant<std::nullptr_t, bool, std::int64_t, double, std::string, JsonList,
                                       JsonObject>&>(value));
}

}  // namespace

JsonValue ParseJson(std::string_view text) {
    Builder builder;
    Json::sax_parse(text, &builder);
    return std::move(builder.result);
}

std::string WriteJson(const JsonValue& value) {
    // Writes a single line without indentation. Invalid UTF-8 becomes the replacement character
    // instead of causing an exception.
    return ToLibrary(value).dump(-1, ' ', false, Json::error_handler_t::replace);
}

const JsonValue* JsonHelper::Find(const JsonObject& object, std::string_view member) {
    // A member whose value is null still gives a pointer; nullptr means that the name is absent.
    const auto found = std::ranges::find(object, member, &JsonObject::value_type::first);
    return found == object.end() ? nullptr : &found->second;
}

void JsonHelper::FailType(std::string_view expected) {
    throw std::runtime_error("JSON: expected " + std::string(expected));
}

}  // namespace Model
