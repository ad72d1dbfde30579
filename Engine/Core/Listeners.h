#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "Engine/Core/Log.h"

namespace Engine {

// What to call when something happens, in the order of adding. An action added twice runs twice. What one
// throws is logged, and the next one runs. Actions may add and remove others, and destroy the engine object
// that owns the list: an added one is first called next time, a removed one no more.
template <class... Arguments>
class Listeners {
public:
    using Action = std::function<void(Arguments...)>;
    using Id = std::uint32_t;

    Id Add(Action action) {
        entries.push_back(std::make_shared<Entry>(++lastId, std::move(action)));
        return lastId;
    }
    void Remove(Id id) {
        for (auto& entry : entries) {
            if (entry && entry->id == id) entry = nullptr;
        }
        Tidy();
    }
    void RemoveAll() {
        for (auto& entry : entries) entry = nullptr;
        Tidy();
    }
    bool IsEmpty() const { return entries.empty(); }

    void Raise(Arguments... arguments) {
        ++raising;
        // By position: what is added meanwhile joins at the end, what is removed leaves its place empty.
        const std::size_t count = entries.size();
        for (std::size_t i = 0; i < count; ++i) {
            const std::shared_ptr<Entry> entry = entries[i];
            if (!entry) continue;
            try {
                entry->action(arguments...);
            } catch (...) {
                LogCaught("A listener failed");
            }
        }
        --raising;
        Tidy();
    }

private:
    struct Entry {
        Entry(Id id, Action action) : id(id), action(std::move(action)) {}
        Id id;
        Action action;
    };
    void Tidy() {
        if (raising == 0) std::erase(entries, nullptr);
    }

    std::vector<std::shared_ptr<Entry>> entries;
    Id lastId = 0;
    int raising = 0;
};

}  // namespace Engine
