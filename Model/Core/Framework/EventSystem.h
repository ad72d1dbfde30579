#pragma once

#include <memory>

#include "Model/Core/Framework/Registry.h"

namespace Framework {

// A class' hooks, one list a kind, in the order of their registration.
struct ClassHooks {
    std::vector<IHook*> kinds[static_cast<int>(HookKind::Count)];
    const std::vector<IHook*>& Of(HookKind kind) const { return kinds[static_cast<int>(kind)]; }
};

// A layer's registry of hooks and named-event handlers, and the per-frame passes over its live components. A
// component keeps its place in the order for as long as it lives; one that is made during a pass joins it at
// the end, and is started at the beginning of the next frame.
template <class Layer>
class EventSystem {
public:
    // Makes one instance of every hook and handler.
    explicit EventSystem(const Registry& registry);

    void RegisterEvent(const std::string& id, std::shared_ptr<IEvent> handler);
    template <class F>
    void EachHandler(const F& visit) const {
        for (const auto& [id, handlers] : events) {
            for (const auto& handler : handlers) visit(id, handler);
        }
    }

    // Called by the pool and by Dispose. A second component under a live instance id throws.
    void Add(Component<Layer>& component);
    void Remove(std::int64_t instanceId) { components.erase(instanceId); }
    Component<Layer>* Get(std::int64_t instanceId) const;

    // Runs the awake hooks that take exactly these types.
    template <class... A>
    void Awake(Component<Layer>& component, const A&... arguments) {
        for (IHook* hook : HooksOf(component).Of(HookKind::Awake)) {
            auto* awake = static_cast<Detail::AnyAwakeHook*>(hook);
            if (awake->signature != &Detail::awakeSignature<A...>) continue;
            Guarded(
                [&] { static_cast<Detail::AwakeHook<Layer, A...>*>(awake)->Run(component, arguments...); });
        }
    }
    void Change(Component<Layer>& component) { RunPlain(component, HookKind::Change); }
    void Destroy(Component<Layer>& component) { RunPlain(component, HookKind::Destroy); }

    // The start hooks that are due, then the update pass.
    void Update();
    void LateUpdate();
    void Load();

    // Raises a named event. A text literal travels as std::string.
    template <class... A>
    void Run(std::string_view id, const A&... arguments) {
        const auto found = events.find(id);
        if (found == events.end()) return;
        RunHandlers(found->second, std::forward_as_tuple(AsValue(arguments)...),
                    std::index_sequence_for<A...>{});
    }

private:
    struct Entry {
        Component<Layer>* component;
        std::int64_t id;
        const std::vector<IHook*>* hooks;
        bool IsLive() const { return component->InstanceId() == id; }
    };
    // Where a pass stands. One that an exception ended goes on from here in the next frame.
    struct Pass {
        std::vector<Entry> entries;
        std::size_t next = 0, kept = 0;
    };
    struct TextHash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };
    using Handlers = std::vector<std::shared_ptr<IEvent>>;

    template <class T>
    static decltype(auto) AsValue(const T& value) {
        if constexpr (std::is_convertible_v<const T&, std::string_view> && !std::is_same_v<T, std::string> &&
                      !std::is_null_pointer_v<T>) {
            return std::string(value);
        } else {
            return (value);
        }
    }
    template <class Values, std::size_t... I>
    void RunHandlers(const Handlers& handlers, const Values& values, std::index_sequence<I...>) {
        const std::array<EventArgument, sizeof...(I)> arguments{EventArgument(std::get<I>(values))...};
        for (std::size_t i = 0; i < handlers.size(); ++i) Guarded([&] { handlers[i]->Handle(arguments); });
    }
    template <class F>
    static void Guarded(const F& call) {
        if constexpr (Layer::GuardsHooks) {
            try {
                call();
            } catch (...) {
                Layer::LogError();
            }
        } else {
            call();
        }
    }

    const ClassHooks& HooksOf(const Component<Layer>& component) const;
    void RunPlain(Component<Layer>& component, HookKind kind);
    enum class Afterwards { Stays, Leaves };
    template <class F>
    void RunPass(Pass& pass, Afterwards afterwards, const F& run);

    std::vector<std::unique_ptr<IHook>> hooks;
    std::vector<std::unique_ptr<ClassHooks>> classes;  // by the class' index
    std::unordered_map<std::string, Handlers, TextHash, std::equal_to<>> events;
    std::unordered_map<std::int64_t, Component<Layer>*> components;
    Pass starts, updates, lateUpdates, loads;
};

}  // namespace Framework
