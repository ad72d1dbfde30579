#pragma once

#include <any>
#include <tuple>
#include <typeindex>

#include "Model/Core/Framework/EventArgument.h"
#include "Model/Core/Framework/Hooks.h"

namespace Framework {

// Everything that a layer registers: hooks, event handlers, message handlers, windows. Their order affects
// behaviour, so the layer's Register functions are always called in the same order. `All` returns the records
// of one kind.
class Registry {
public:
    // registry.Add<HeroAwakeSystem>();                        a hook
    // registry.Add<MailLoginEvent>(EventIdType::AfterLogin);  an event's handler
    template <class T, class... A>
    void Add(A&&... arguments) {
        if constexpr (std::is_base_of_v<IHook, T>) {
            static_assert(sizeof...(A) == 0);
            Put(HookEntry{[]() -> std::unique_ptr<IHook> { return std::make_unique<T>(); }});
        } else if constexpr (std::is_base_of_v<IEvent, T>) {
            static_assert(std::is_same_v<std::tuple<std::remove_cvref_t<A>...>, std::tuple<typename T::Of>>,
                          "the handler's arguments don't match the event");
            Put(EventEntry{std::string(arguments.id)...,
                           []() -> std::unique_ptr<IEvent> { return std::make_unique<T>(); }});
        } else {
            // For all other kinds, T's base class defines how to register it.
            T::template Enter<T>(*this, std::forward<A>(arguments)...);
        }
    }

    template <class Record>
    void Put(Record record) {
        List<Record>().push_back(std::move(record));
    }
    template <class Record>
    const std::vector<Record>& All() const {
        return const_cast<Registry*>(this)->List<Record>();
    }

    struct HookEntry {
        std::unique_ptr<IHook> (*make)();
    };
    struct EventEntry {
        std::string id;
        std::unique_ptr<IEvent> (*make)();
    };

private:
    template <class Record>
    std::vector<Record>& List() {
        std::any& list = lists[typeid(Record)];
        if (!list.has_value()) list = std::vector<Record>();
        return *std::any_cast<std::vector<Record>>(&list);
    }

    std::unordered_map<std::type_index, std::any> lists;
};

}  // namespace Framework
