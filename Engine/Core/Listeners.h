#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "Engine/Core/Log.h"

namespace Engine {

// A list of callbacks. They are called in the order in which they were added, as often as they were added.
// Exceptions are logged, and the next callback is called. Callbacks may add others, which are first called
// next time, remove others, which aren't called any more, and destroy the engine object that owns the list.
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
        // Iterate by index: during the loop, new entries are appended, and removed ones become null.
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
