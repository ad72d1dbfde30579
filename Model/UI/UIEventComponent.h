#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// The bus on which windows hear that something changed, apart from the named events of both layers:
//
//     listener = UIEventComponent::Instance().AddListener(EventIdType::CURRENCY_DATA_CHANGE,
//                                                         [this](int tid, std::int64_t count) { … });
//     UIEventComponent::Instance().RemoveListener(listener);
//
// A key's listeners run in the order in which they were added; one that is added meanwhile joins in. What one
// throws is logged, and the next one runs. Arguments must have exactly the listener's types.
class UIEventComponent : public Component, public Singleton<UIEventComponent> {
public:
    using Listener = std::uint32_t;  // 0 is none

    template <class Callback>
    Listener AddListener(std::string_view key, Callback callback) {
        return Add(key, std::function(std::move(callback)));
    }
    void RemoveListener(Listener listener);
    void RemoveAllListener(std::string_view key);

    template <class... A>
    void Invoke(std::string_view key, const A&... arguments) {
        const std::array<Framework::EventArgument, sizeof...(A)> all{Framework::EventArgument(arguments)...};
        Raise(key, all);
    }

    void Dispose() override;

private:
    struct Entry {
        Listener id;
        std::shared_ptr<Framework::IEvent> callback;  // none once removed
    };
    template <class... A>
    struct Calls final : AEvent<A...> {
        explicit Calls(std::function<void(A...)> callback) : callback(std::move(callback)) {}
        void Run(A... arguments) override { callback(std::move(arguments)...); }
        std::function<void(A...)> callback;
    };

    template <class Result, class... A>
    Listener Add(std::string_view key, std::function<Result(A...)> callback) {
        return Add(key, std::make_shared<Calls<std::remove_cvref_t<A>...>>(std::move(callback)));
    }
    Listener Add(std::string_view key, std::shared_ptr<Framework::IEvent> callback);
    void Raise(std::string_view key, Framework::EventArguments arguments);
    template <class Condition>
    void Remove(const Condition& condition);

    std::map<std::string, std::vector<Entry>, std::less<>> listeners;
    Listener lastListener = 0;
    int raising = 0;
    bool hasRemoved = false;  // during a raise, which goes through its list by position
};

}  // namespace Model
