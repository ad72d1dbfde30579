#pragma once

#include <map>
#include <memory>
#include <typeindex>

#include "Practice/Servers/Serialization.h"

namespace Practice {

// One object of each type that anybody asks for, made at the first look. So a feature keeps what it has to
// know in a struct of its own, and nobody else needs to see it.
//
// All of them last, by the names of the structs and of their members (Serialization.h): what is renamed begins
// anew.
class States {
public:
    template <class State>
    State& Of() {
        auto entry = entries.find(typeid(State));
        if (entry == entries.end()) {
            static constexpr Kind kind{
                [] { return std::shared_ptr<void>(std::make_shared<State>()); },
                [](std::string& text, const void* state) { Write(text, *static_cast<const State*>(state)); },
                [](const Model::JsonValue& json, void* state) { Read(json, *static_cast<State*>(state)); }};
            entry = Begin(typeid(State), kind, __PRETTY_FUNCTION__);
        }
        return *static_cast<State*>(entry->second.state.get());
    }

    void WriteTo(std::string& text) const;
    void ReadFrom(const Model::JsonValue& json);

private:
    struct Kind {
        std::shared_ptr<void> (*make)();
        void (*write)(std::string& text, const void* state);
        void (*read)(const Model::JsonValue& json, void* state);
    };
    struct Entry {
        std::string name;
        const Kind* kind = nullptr;
        std::shared_ptr<void> state;
    };

    using Entries = std::map<std::type_index, Entry>;

    // As it was written down, if it was. The function is the one that asks, as the compiler calls it.
    Entries::iterator Begin(std::type_index type, const Kind& kind, std::string_view function);

    Entries entries;
    // What was written down and nobody has asked for since, as text. It lasts, too.
    std::map<std::string, std::string> unread;
};

}  // namespace Practice
