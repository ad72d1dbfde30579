/*
 * Keeps listeners by event name and calls them when the event is raised. Listeners may add or
 * remove others, or raise events, while they are being called. Removal therefore only clears
 * entries while a call is running, and the outermost Raise erases them at its end.
 */
#include "Model/UI/UIEventComponent.h"

#include "Engine/Core/Log.h"

namespace Model {

UIEventComponent::Listener UIEventComponent::Add(std::string_view key,
                                                 std::shared_ptr<Framework::IEvent> callback) {
    // Counting up before use makes the first id 1, which leaves 0 free to mean no listener.
    listeners[std::string(key)].push_back({++lastListener, std::move(callback)});
    return lastListener;
}

void UIEventComponent::Raise(std::string_view key, Framework::EventArguments arguments) {
    const auto found = listeners.find(key);
    if (found == listeners.end()) return;
    ++raising;
    // Iterates by index and reads the size each time, because a listener that adds another can
    // make the vector reallocate.
    for (std::size_t i = 0; i < found->second.size(); ++i) {
        // The copy keeps the callback alive if it removes itself while running.
        const auto callback = found->second[i].callback;
        if (!callback) continue;
        try {
            callback->Handle(arguments);
        } catch (...) {
            Engine::LogCaught("A listener of " + std::string(key) + " failed");
        }
    }
    // Calls can nest: with two running, the inner one lowers the count from 2 to 1 and erases
    // nothing, since the outer loop still depends on its index.
    if (--raising == 0 && std::exchange(hasRemoved, false)) {
        Remove([](const std::string&, const Entry& entry) { return !entry.callback; });
    }
}

template <class Condition>
void UIEventComponent::Remove(const Condition& condition) {
    for (auto& [key, entries] : listeners) {
        const auto leaves = [&key = key, &condition](const Entry& entry) { return condition(key, entry); };
        if (raising == 0) {
            std::erase_if(entries, leaves);
        } else {
            for (Entry& entry : entries) {
                // Leaves the entry in place, so the indices of running loops stay right; Raise
                // skips it from now on.
                if (leaves(entry)) entry.callback = nullptr;
            }
            hasRemoved = true;
        }
    }
}

void UIEventComponent::RemoveListener(Listener listener) {
    Remove([listener](const std::string&, const Entry& entry) { return entry.id == listener; });
}

void UIEventComponent::RemoveAllListener(std::string_view key) {
    Remove([key](const std::string& of, const Entry&) { return of == key; });
}

void UIEventComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // When called by a listener, this clears the entries, so the remaining listeners of the
    // running event are skipped.
    Remove([](const std::string&, const Entry&) { return true; });
}

}  // namespace Model
