#pragma once

#include <map>
#include <memory>
#include <typeindex>

#include "Practice/Servers/Serialization.h"

namespace Practice {

// Holds one object of each type that is requested, created on first use. So each feature has its state in a
// struct of its own, which no other feature needs to know.
//
// All of them are saved under the names of the structs and their members (Serialization.h): renaming one
// resets it.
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
            entry = Create(typeid(State), kind, __PRETTY_FUNCTION__);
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

    // Creates a state or loads the saved one. `function` is the caller's __PRETTY_FUNCTION__.
    Entries::iterator Create(std::type_index type, const Kind& kind, std::string_view function);

    Entries entries;
    // Saved states that haven't been requested since, as JSON. They are saved again.
    std::map<std::string, std::string> unread;
};

}  // namespace Practice
