#pragma once

#include <memory>

#include "Engine/Core/Log.h"
#include "Model/Core/Framework/Registry.h"

namespace Framework {

// The hooks of a component class by kind, in the order of their registration.
struct ClassHooks {
    std::vector<IHook*> kinds[static_cast<int>(HookKind::Count)];
    const std::vector<IHook*>& Of(HookKind kind) const { return kinds[static_cast<int>(kind)]; }
};

// Calls a layer's hooks and event handlers, and updates its components each frame, in the order of their
// creation. A component that is created during an update is updated last in the same frame; its start hooks
// run at the beginning of the next frame.
template <class Layer>
class EventSystem {
public:
    // Creates one instance of every hook and handler.
    explicit EventSystem(const Registry& registry);

    void RegisterEvent(const std::string& id, std::shared_ptr<IEvent> handler);
    template <class F>
    void EachHandler(const F& visit) const {
        for (const auto& [id, handlers] : events) {
            for (const auto& handler : handlers) visit(id, handler);
        }
    }

    // Called by the pool and by Dispose. Throws std::logic_error if the instance id is in use.
    void Add(Component<Layer>& component);
    void Remove(std::int64_t instanceId) { components.erase(instanceId); }
    Component<Layer>* Get(std::int64_t instanceId) const;

    // Calls the component's own Awake, then the hooks.
    template <class T, class... A>
    void Awake(T& component, A... arguments) {
        Guarded(component.Class(), HookKind::Awake, [&] {
            component.BeforeAwake();
            component.Awake(std::move(arguments)...);
        });
        RunHooks(component, HookKind::Awake);
    }
    // The same for a class that is only known at run time.
    void AwakeAny(Component<Layer>& component);
    void Change(Component<Layer>& component) { RunHooks(component, HookKind::Change); }
    void Destroy(Component<Layer>& component) { RunHooks(component, HookKind::Destroy); }
    // Disposes all components, entities first. Called when the layer closes.
    void DisposeAll();

    // Runs pending start hooks, then all updates.
    void Update();
    void LateUpdate();
    void Load();

    template <class... A, class... B>
    requires(sizeof...(A) == sizeof...(B)) void Run(const Event<A...>& event, const B&... arguments) {
        RunNamed(event.id, Detail::AsArgument<A>(arguments)...);
    }
    // Raises an event whose name comes from a table.
    template <class... A>
    void RunNamed(std::string_view id, const A&... arguments) {
        const auto found = events.find(id);
        if (found == events.end()) return;
        const std::array<EventArgument, sizeof...(A)> all{EventArgument(arguments)...};
        const Handlers& handlers = found->second;
        for (std::size_t i = 0; i < handlers.size(); ++i) {
            GuardedAs([&] { return "A handler of " + std::string(id); }, [&] { handlers[i]->Handle(all); });
        }
    }

private:
    struct Entry {
        Component<Layer>* component;
        std::int64_t id;
        void (*method)(void* self, int frameTime);  // the component's own method, or null
        const std::vector<IHook*>* hooks;           // null if there are none
        bool IsLive() const { return component->InstanceId() == id; }
    };
    // The progress of a pass over all components. If it ends with an exception, the next frame continues it.
    struct Pass {
        std::vector<Entry> entries;
        std::size_t next = 0, kept = 0;
    };
    struct TextHash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };
    using Handlers = std::vector<std::shared_ptr<IEvent>>;

    // Depending on the layer, exceptions are logged with the name, or get it attached and are rethrown.
    template <class Name, class F>
    static void GuardedAs(const Name& name, const F& call) {
        try {
            call();
        } catch (...) {
            if constexpr (Layer::GuardsHooks) {
                Layer::LogError(name());
            } else {
                Engine::NameFailure(name());
                throw;
            }
        }
    }
    static std::string FailureOf(const ComponentClass& type, HookKind kind) {
        return std::string(type.name) + "." + std::string(NameOf(kind));
    }
    template <class F>
    static void Guarded(const ComponentClass& type, HookKind kind, const F& call) {
        GuardedAs([&] { return FailureOf(type, kind); }, call);
    }

    const ClassHooks& HooksOf(const Component<Layer>& component) const;
    void RunHooks(Component<Layer>& component, HookKind kind);
    enum class Afterwards { Stays, Leaves };
    void RunPass(Pass& pass, HookKind kind, Afterwards afterwards, int frameTime);

    std::vector<std::unique_ptr<IHook>> hooks;
    std::vector<std::unique_ptr<ClassHooks>> classes;  // by the class' index
    std::unordered_map<std::string, Handlers, TextHash, std::equal_to<>> events;
    std::unordered_map<std::int64_t, Component<Layer>*> components;
    Pass starts, updates, lateUpdates, loads;
};

}  // namespace Framework
