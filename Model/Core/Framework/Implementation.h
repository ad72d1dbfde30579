/*
 * Carries a component through its life: the pool makes or rebuilds the object, the EventSystem
 * registers it and enters it in the passes that concern it, and Dispose runs the destroy hooks,
 * unregisters it and gives it back. The instance id holds this together. It becomes 0 on Dispose
 * and is new after reuse, so entities and passes that still hold an entry detect a stale object by
 * comparing ids. That comparison reads the object itself, so a disposed object must stay allocated
 * while the layer runs.
 */
#pragma once

// The definitions of the framework's templates. Include this only in the .cpp file that instantiates them for
// a layer with FRAMEWORK_LAYER.

#include <nlohmann/json.hpp>

#include "Engine/Core/Log.h"
#include "Model/Core/Framework/Entity.h"
#include "Model/Core/Framework/RetainedMemory.h"
#include "Model/Core/IdGenerater.h"

namespace Framework {

// The id is drawn in the constructor, so an object that the pool rebuilds in the same memory gets
// a new one, and old Refs to it stay null.
template <class Layer>
Component<Layer>::Component() : instanceId(Model::IdGenerater::GenerateId()) {}

template <class Layer>
void Component<Layer>::Dispose() {
    if (IsDisposed()) return;
    // The hooks run while the id is still set, so Refs to the component work in them. Remove needs
    // the id too. Recycle comes last, because it offers the object for reuse.
    Layer::Events().Destroy(*this);
    Layer::Events().Remove(instanceId);
    instanceId = 0;
    if (fromPool) Layer::Pool().Recycle(*this);
}

template <class Layer>
std::string Component<Layer>::ToString() const {
    return nlohmann::json{{"Class", std::string(Class().name)}, {"InstanceId", instanceId}}.dump();
}

template <class Layer>
std::string ComponentWithId<Layer>::ToString() const {
    return nlohmann::json{
        {"Class", std::string(this->Class().name)}, {"InstanceId", this->InstanceId()}, {"Id", Id}}
        .dump();
}

template <class Layer>
ObjectPool<Layer>::~ObjectPool() {
    // Clear the singletons: objects that outlive the roots may still ask for them.
    for (const auto& component : all) {
        if (const auto handedOut = component->Class().handedOut) handedOut(nullptr);
    }
    for (auto& owned : all) {
        // Take the object from its owner, which would free the memory as well; it has to last
        // until RetainedMemory::Free.
        Component<Layer>* const component = owned.release();
        // Gives the start of the whole object, which can differ from the address of its Component
        // part. It must be found before the destructor runs.
        void* const memory = dynamic_cast<void*>(component);
        component->~Component();
        RetainedMemory::Keep(memory);
    }
}

template <class Layer>
std::deque<Component<Layer>*>& ObjectPool<Layer>::Waiting(const ComponentClass& type) {
    const auto index = static_cast<std::size_t>(type.index);
    if (index >= waiting.size()) waiting.resize(index + 1);
    return waiting[index];
}

template <class Layer>
Component<Layer>& ObjectPool<Layer>::Fetch(const ComponentClass& type) {
    auto& queue = Waiting(type);
    Component<Layer>* object;
    // An object is reused only while more than AlwaysWaiting are queued, and the one disposed
    // first goes first. This delays reuse, so disposed components keep their values for longer. If
    // the limit were 2, the first two disposed objects would stay queued, and only a third would
    // make the oldest available.
    if (queue.size() <= AlwaysWaiting) {
        if (!type.make) throw std::logic_error(std::string(type.name) + " has no default constructor");
        object = static_cast<Component<Layer>*>(type.make());
        all.emplace_back(object);
    } else {
        object = queue.front();
        queue.pop_front();
        type.makeAnew(object);
    }
    // Set these after makeAnew, whose constructor call resets both, and before Add, which reads
    // the class.
    object->componentClass = &type;
    object->fromPool = true;
    Layer::Events().Add(*object);
    if (type.handedOut) type.handedOut(object);
    return *object;
}

template <class Layer>
void ObjectPool<Layer>::Recycle(Component<Layer>& component) {
    Waiting(component.Class()).push_back(&component);
}

template <class Layer>
void Entity<Layer>::CheckFree(const ComponentClass& type) const {
    // Compares the exact class, not base classes. A component that was disposed on its own still
    // occupies its class until RemoveComponent erases the entry.
    if (std::ranges::find(components, &type, &Entry::type) == components.end()) return;
    throw std::logic_error("AddComponent, component already exist, id: " + std::to_string(this->Id) +
                           ", component: " + std::string(type.name));
}

template <class Layer>
Component<Layer>& Entity<Layer>::AddComponent(const ComponentClass& type) {
    CheckFree(type);
    Component<Layer>& made = ComponentFactory<Layer>::CreateWithParent(type, this);
    components.push_back({&type, &made, made.InstanceId()});
    return made;
}

template <class Layer>
Component<Layer>& Entity<Layer>::AddComponent(Component<Layer>& component) {
    CheckFree(component.Class());
    // From here on the entity owns the component and disposes it with itself. Awake isn't called
    // again.
    component.Parent = this;
    components.push_back({&component.Class(), &component, component.InstanceId()});
    return component;
}

template <class Layer>
Component<Layer>* Entity<Layer>::GetComponent(const ComponentClass& type) const {
    const auto entry = std::ranges::find(components, &type, &Entry::type);
    if (entry == components.end()) return nullptr;
    // A disposed component is still returned, as it keeps its values until reuse. For one added
    // with id 7, the object is returned while its id is 7 or 0; once it is reused with id 9, the
    // result is null.
    return entry->IsOurs() || entry->component->IsDisposed() ? entry->component : nullptr;
}

template <class Layer>
std::vector<Component<Layer>*> Entity<Layer>::GetComponents() const {
    std::vector<Component<Layer>*> all;
    for (const Entry& entry : components) all.push_back(entry.component);
    return all;
}

template <class Layer>
void Entity<Layer>::RemoveComponent(const ComponentClass& type) {
    const auto found = std::ranges::find(components, &type, &Entry::type);
    if (found == components.end()) return;
    // Copy and erase the entry before Dispose, so destroy hooks find the class free and may change
    // the list.
    const Entry entry = *found;
    components.erase(found);
    if (entry.IsOurs()) entry.component->Dispose();
}

template <class Layer>
void Entity<Layer>::Dispose() {
    if (this->IsDisposed()) return;
    // Iterates over a copy, since destroy hooks may add or remove components. The components go
    // before the entity, so their hooks still find it alive, and one that throws doesn't keep the
    // rest from being disposed.
    for (const Entry& entry : std::vector(components)) {
        if (!entry.IsOurs()) continue;
        try {
            entry.component->Dispose();
        } catch (...) {
            Engine::LogCaught(entry.type->name);
        }
    }
    Base::Dispose();
    if constexpr (Layer::ForgetsParentOfDisposedEntity) this->Parent = nullptr;
    // Cleared only now, so that the entity's own destroy hooks can still look up its components.
    components.clear();
}

template <class Layer>
void Entity<Layer>::BeginSerialize() {
    for (const Entry& entry : components) {
        if (entry.component->SerializesToEntity()) entry.component->BeginSerialize();
    }
}

template <class Layer>
void Entity<Layer>::EndDeSerialize() {
    for (const Entry& entry : components) {
        if (entry.component->SerializesToEntity()) entry.component->EndDeSerialize();
    }
}

template <class Layer>
EventSystem<Layer>::EventSystem(const Registry& registry) {
    for (const auto& entry : registry.All<Registry::HookEntry>()) {
        auto& hook = hooks.emplace_back(entry.make());
        const auto index = static_cast<std::size_t>(hook->Type().index);
        if (index >= classes.size()) classes.resize(index + 1);
        // Classes without hooks keep a null slot, which Add copies to their components.
        if (!classes[index]) classes[index] = std::make_unique<ClassHooks>();
        classes[index]->kinds[static_cast<int>(hook->Kind())].push_back(hook.get());
    }
    for (const auto& entry : registry.All<Registry::EventEntry>()) RegisterEvent(entry.id, entry.make());
}

template <class Layer>
void EventSystem<Layer>::RegisterEvent(const std::string& id, std::shared_ptr<IEvent> handler) {
    events[id].push_back(std::move(handler));
}

template <class Layer>
const ClassHooks& EventSystem<Layer>::HooksOf(const Component<Layer>& component) const {
    static const ClassHooks none;
    return component.hooks ? *component.hooks : none;
}

template <class Layer>
void EventSystem<Layer>::Add(Component<Layer>& component) {
    if (!components.emplace(component.InstanceId(), &component).second) {
        throw std::logic_error("The instance id " + std::to_string(component.InstanceId()) + " of a new " +
                               std::string(component.Class().name) +
                               " is in use: too many components were created in one second");
    }
    // A class that was numbered after the hooks were created can lie beyond the table: with 5
    // slots, index 7 simply has no hooks.
    const auto index = static_cast<std::size_t>(component.Class().index);
    component.hooks = index < classes.size() ? classes[index].get() : nullptr;
    // Enters the component in a pass only if it has a method or a hook to call there, so the
    // others cost nothing per frame. During a running pass the new entry lands at its end and is
    // still reached.
    const auto join = [&](Pass& pass, HookKind kind, void (*method)(void*, int)) {
        const auto* hooks = component.hooks ? &component.hooks->Of(kind) : nullptr;
        if (hooks && hooks->empty()) hooks = nullptr;
        if (hooks || method) pass.entries.push_back({&component, component.InstanceId(), method, hooks});
    };
    join(loads, HookKind::Load, nullptr);
    join(updates, HookKind::Update, component.Class().update);
    join(starts, HookKind::Start, nullptr);
    join(lateUpdates, HookKind::LateUpdate, component.Class().lateUpdate);
}

template <class Layer>
Component<Layer>* EventSystem<Layer>::Get(std::int64_t instanceId) const {
    const auto found = components.find(instanceId);
    return found == components.end() ? nullptr : found->second;
}

template <class Layer>
void EventSystem<Layer>::AwakeAny(Component<Layer>& component) {
    const ComponentClass& type = component.Class();
    if (!type.awake) throw std::logic_error(std::string(type.name) + ": Awake needs arguments");
    Guarded(type, HookKind::Awake, [&] { type.awake(&component); });
    RunHooks(component, HookKind::Awake);
}

template <class Layer>
void EventSystem<Layer>::DisposeAll() {
    // Entities dispose their components.
    for (const bool entities : {true, false}) {
        // Collect the ids first, because Dispose erases from the map. Sorting them makes the order
        // independent of the hash map.
        std::vector<std::int64_t> alive;
        for (const auto& [id, component] : components) {
            if (!entities || dynamic_cast<Entity<Layer>*>(component)) alive.push_back(id);
        }
        std::ranges::sort(alive);
        for (const std::int64_t id : alive) {
            Component<Layer>* const component = Get(id);
            // An earlier Dispose in this loop may have taken this one along.
            if (!component) continue;
            try {
                component->Dispose();
            } catch (...) {
                Engine::LogCaught(component->Class().name);
            }
        }
    }
}

template <class Layer>
void EventSystem<Layer>::RunHooks(Component<Layer>& component, HookKind kind) {
    for (IHook* hook : HooksOf(component).Of(kind)) {
        // The cast relies on the registry holding only hooks for this layer's components.
        Guarded(component.Class(), kind, [&] { static_cast<AnyHook<Layer>*>(hook)->Run(component, 0); });
    }
}

// Visits each entry once and compacts the list in place: `next` reads and `kept` writes. With live
// A, disposed B and live C that stay, A goes to slot 0, B is skipped, C goes to slot 1, and the
// final erase cuts the list to 2. With Leaves nothing is kept, so start hooks run once.
template <class Layer>
void EventSystem<Layer>::RunPass(Pass& pass, HookKind kind, Afterwards afterwards, int frameTime) {
    auto& entries = pass.entries;
    while (pass.next < entries.size()) {
        // A copy, because the calls below can create components and so reallocate the list. `next`
        // moves on before the calls: after an exception the next frame continues behind this
        // entry.
        const Entry entry = entries[pass.next++];
        if (!entry.IsLive()) continue;
        // Kept before its calls, so a component that throws is still in the pass next time.
        if (afterwards == Afterwards::Stays) entries[pass.kept++] = entry;
        const auto guarded = [&](const auto& call) {
            GuardedAs([&] { return FailureOf(entry.component->Class(), kind); }, call);
        };
        if (entry.method) guarded([&] { entry.method(entry.component, frameTime); });
        if (!entry.hooks) continue;
        for (IHook* hook : *entry.hooks) {
            guarded([&] { static_cast<AnyHook<Layer>*>(hook)->Run(*entry.component, frameTime); });
        }
    }
    entries.erase(entries.begin() + static_cast<std::ptrdiff_t>(pass.kept), entries.end());
    pass.next = pass.kept = 0;
}

template <class Layer>
void EventSystem<Layer>::Update() {
    // A component created between frames gets its start hooks before its first update. One created
    // during the updates is updated first and started in the next frame.
    RunPass(starts, HookKind::Start, Afterwards::Leaves, 0);
    const int frameTime = Layer::BeginUpdate();
    RunPass(updates, HookKind::Update, Afterwards::Stays, frameTime);
}

template <class Layer>
void EventSystem<Layer>::LateUpdate() {
    RunPass(lateUpdates, HookKind::LateUpdate, Afterwards::Stays, 0);
}

template <class Layer>
void EventSystem<Layer>::Load() {
    RunPass(loads, HookKind::Load, Afterwards::Stays, 0);
}

}  // namespace Framework

// Use this once per layer in the whole program, outside any namespace, where the layer class is
// complete: the code above needs its Pool, Events, BeginUpdate and constants.
#define FRAMEWORK_LAYER(Layer)                        \
    template class Framework::Component<Layer>;       \
    template class Framework::ComponentWithId<Layer>; \
    template class Framework::Entity<Layer>;          \
    template class Framework::ObjectPool<Layer>;      \
    template class Framework::EventSystem<Layer>;
