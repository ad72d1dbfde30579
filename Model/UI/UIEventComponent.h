#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// Notifies windows of changes. It is independent of the event systems of both layers:
//
//     listener = UIEventComponent::Instance().AddListener(EventIdType::CURRENCY_DATA_CHANGE,
//                                                         [this](int tid, std::int64_t count) { … });
//     UIEventComponent::Instance().RemoveListener(listener);
//
// Listeners are called in the order in which they were added, including those that are added meanwhile.
// Exceptions are logged, and the next listener is called.
class UIEventComponent : public Component, public Singleton<UIEventComponent> {
public:
    using Listener = std::uint32_t;  // 0: no listener

    template <class... A>
    Listener AddListener(const WindowEvent<A...>& event,
                         std::function<void(std::type_identity_t<A>...)> callback) {
        return Add(event.id, std::make_shared<Calls<A...>>(std::move(callback)));
    }
    // For callbacks that ignore the event's arguments.
    Listener AddListener(const Framework::AnyEvent& event, std::function<void()> callback) {
        return Add(event.id, std::make_shared<Framework::Notified>(std::move(callback)));
    }
    void RemoveListener(Listener listener);
    void RemoveAllListener(std::string_view key);

    template <class... A, class... B>
    requires(sizeof...(A) == sizeof...(B)) void Invoke(const WindowEvent<A...>& event,
                                                       const B&... arguments) {
        InvokeNamed(event.id, Framework::Detail::AsArgument<A>(arguments)...);
    }

    void Dispose() override;

private:
    template <class... A>
    void InvokeNamed(std::string_view key, const A&... arguments) {
        const std::array<Framework::EventArgument, sizeof...(A)> all{Framework::EventArgument(arguments)...};
        Raise(key, all);
    }
    struct Entry {
        Listener id;
        std::shared_ptr<Framework::IEvent> callback;  // null once removed
    };
    template <class... A>
    struct Calls final : AEvent<A...> {
        explicit Calls(std::function<void(A...)> callback) : callback(std::move(callback)) {}
        void Run(A... arguments) override { callback(std::move(arguments)...); }
        std::function<void(A...)> callback;
    };

    Listener Add(std::string_view key, std::shared_ptr<Framework::IEvent> callback);
    void Raise(std::string_view key, Framework::EventArguments arguments);
    template <class Condition>
    void Remove(const Condition& condition);

    std::map<std::string, std::vector<Entry>, std::less<>> listeners;
    Listener lastListener = 0;
    int raising = 0;
    bool hasRemoved = false;  // during a call, which iterates by index
};

}  // namespace Model
