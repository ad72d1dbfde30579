#pragma once

#include <functional>
#include <memory>
#include <span>
#include <stdexcept>
#include <typeinfo>

#include "Engine/Core/Object.h"

namespace Framework {

namespace Detail {
template <class T>
constexpr bool IsObjectPointer =
    std::is_pointer_v<T>&& std::is_base_of_v<Engine::Polymorphic, std::remove_cv_t<std::remove_pointer_t<T>>>;
template <class T>
constexpr bool CanBeMissing = std::is_pointer_v<T> || std::is_same_v<T, std::string>;
template <class T>
constexpr bool CanBeMissing<std::shared_ptr<T>> = true;
template <class T>
constexpr bool CanBeMissing<std::function<T>> = true;
}  // namespace Detail

// One dynamically typed argument of an event. It refers to the raiser's value, which lives as long as the
// call. Read back, a value must have exactly its type, be it a wider integer; a pointer to an object may also
// be read as one to a base class; only texts, pointers and callbacks may be missing (nullptr).
class EventArgument {
public:
    EventArgument(std::nullptr_t) {}
    template <class T>
    requires(!std::is_same_v<T, EventArgument>) EventArgument(const T& value)
        : type(&typeid(T)), value(&value) {
        static_assert(std::is_same_v<T, std::string> || !std::is_convertible_v<const T&, std::string_view>,
                      "texts travel as std::string");
        if constexpr (Detail::IsObjectPointer<T>) object = value;
    }

    template <class T>
    T As() const {
        if constexpr (Detail::IsObjectPointer<T>) {
            if (object) {
                if (auto* found = dynamic_cast<T>(const_cast<Engine::Polymorphic*>(object))) return found;
                throw std::bad_cast();
            }
            if (!type || *type == typeid(T)) return nullptr;
            throw std::bad_cast();
        } else {
            if (type && *type == typeid(T)) return *static_cast<const T*>(value);
            if constexpr (Detail::CanBeMissing<T>) {
                if (!type) return T();
            }
            throw std::bad_cast();
        }
    }

private:
    const std::type_info* type = nullptr;
    const void* value = nullptr;
    const Engine::Polymorphic* object = nullptr;
};

using EventArguments = std::span<const EventArgument>;

// The name of an event and the types of its arguments. `Run` takes just these, and a handler of other types
// doesn't compile.
template <class... A>
struct Event {
    std::string_view id;
};
// The same on the bus of the windows (Model/UI/UIEventComponent.h).
template <class... A>
struct WindowEvent {
    std::string_view id;
};

// One of either kind, for whoever only wants to know that it happened.
struct AnyEvent {
    template <class... A>
    AnyEvent(const Event<A...>& event) : id(event.id), ofWindows(false) {}
    template <class... A>
    AnyEvent(const WindowEvent<A...>& event) : id(event.id), ofWindows(true) {}
    std::string_view id;
    bool ofWindows;
};

namespace Detail {
// What a raiser gives, as the event's type. Views and literals travel as std::string.
template <class A, class B>
decltype(auto) AsArgument(const B& value) {
    if constexpr (std::is_same_v<A, B>) {
        return (value);
    } else if constexpr (std::is_same_v<A, std::string>) {
        return std::string(std::string_view(value));
    } else {
        static_assert(std::is_convertible_v<const B&, A>, "the event has another type of argument");
        return static_cast<A>(value);
    }
}
}  // namespace Detail

// A handler of a named event. One instance serves every raise, so it may keep state between them.
class IEvent {
public:
    virtual ~IEvent() = default;
    // Throws when the number or the types of the arguments are not the handler's.
    virtual void Handle(EventArguments arguments) = 0;
};

template <class... A>
class AEvent : public IEvent {
public:
    using Of = Event<std::remove_cvref_t<A>...>;

    void Handle(EventArguments arguments) final {
        if (arguments.size() != sizeof...(A)) {
            throw std::invalid_argument("not implemented for " + std::to_string(arguments.size()) +
                                        " arguments");
        }
        Call(arguments, std::index_sequence_for<A...>{});
    }
    virtual void Run(A... arguments) = 0;

private:
    template <std::size_t... I>
    void Call([[maybe_unused]] EventArguments arguments, std::index_sequence<I...>) {
        Run(arguments[I].template As<std::remove_cvref_t<A>>()...);
    }
};

// Runs an action whatever the arguments are.
struct Notified final : IEvent {
    explicit Notified(std::function<void()> action) : action(std::move(action)) {}
    void Handle(EventArguments) override { action(); }
    std::function<void()> action;
};

}  // namespace Framework
