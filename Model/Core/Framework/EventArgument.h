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

// A dynamically typed argument of an event. It refers to the caller's value, so it is valid during the call
// only. As<T> requires the exact type, even for integers; only pointers to objects can also be read as
// pointers to a base class. Strings, pointers and callbacks may be nullptr.
class EventArgument {
public:
    EventArgument(std::nullptr_t) {}
    template <class T>
    requires(!std::is_same_v<T, EventArgument>) EventArgument(const T& value)
        : type(&typeid(T)), value(&value) {
        static_assert(std::is_same_v<T, std::string> || !std::is_convertible_v<const T&, std::string_view>,
                      "pass texts as std::string");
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

// An event's name and the types of its arguments. The compiler checks that `Run` and all handlers match them.
template <class... A>
struct Event {
    std::string_view id;
};
// The same for the event bus of the windows (Model/UI/UIEventComponent.h).
template <class... A>
struct WindowEvent {
    std::string_view id;
};

// Either kind of event, for listeners that don't need the arguments.
struct AnyEvent {
    template <class... A>
    AnyEvent(const Event<A...>& event) : id(event.id), ofWindows(false) {}
    template <class... A>
    AnyEvent(const WindowEvent<A...>& event) : id(event.id), ofWindows(true) {}
    std::string_view id;
    bool ofWindows;
};

namespace Detail {
// Converts an argument to the event's type. String views and literals become std::string.
template <class A, class B>
decltype(auto) AsArgument(const B& value) {
    if constexpr (std::is_same_v<A, B>) {
        return (value);
    } else if constexpr (std::is_same_v<A, std::string>) {
        return std::string(std::string_view(value));
    } else {
        static_assert(std::is_convertible_v<const B&, A>, "the argument's type doesn't match the event");
        return static_cast<A>(value);
    }
}
}  // namespace Detail

// Handles a named event. There is only one instance, so it may keep state between events.
class IEvent {
public:
    virtual ~IEvent() = default;
    // Throws if the number or the types of the arguments don't match the handler.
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

// A handler that ignores the arguments.
struct Notified final : IEvent {
    explicit Notified(std::function<void()> action) : action(std::move(action)) {}
    void Handle(EventArguments) override { action(); }
    std::function<void()> action;
};

}  // namespace Framework
