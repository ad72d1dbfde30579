#pragma once

#include <cstdint>
#include <stdexcept>

#include "Engine/Core/Object.h"
#include "Model/Core/Framework/ComponentClass.h"

namespace Framework {

template <class Layer>
class Component;
template <class Layer>
class Entity;
template <class Layer>
class EventSystem;
template <class Layer>
class ObjectPool;
struct ClassHooks;

template <class Layer>
class Object : public Engine::Polymorphic {
public:
    // JSON, for logs and debuggers.
    virtual std::string ToString() const = 0;
    virtual void BeginInit() {}
    virtual void EndInit() {}
};

// A piece of state that lives from the moment its pool hands it out until Dispose. It says itself what
// happens to it, by having the method:
//
//   void Awake(arguments…);       once, from whoever creates it: AddComponent<MailComponent>(arguments…)
//   void Update(int frameTime);   each frame, in milliseconds; Update() where the time doesn't matter
//   void LateUpdate();            each frame, after all updates
//
// Hook classes (Hooks.h) say what one class does at another's life. Its memory stays as long as the layer's
// roots: disposed, it keeps its values until the pool makes it anew in the same place. Across a frame or a
// wait others hold a Ref.
template <class LayerType>
class Component : public Object<LayerType> {
public:
    using Layer = LayerType;
    using AnyComponent = Component;

    Component();
    Component(const Component&) = delete;

    // 0 once disposed; new in each life.
    std::int64_t InstanceId() const { return instanceId; }
    bool IsDisposed() const { return instanceId == 0; }
    bool IsFromPool() const { return fromPool; }
    const ComponentClass& Class() const { return componentClass ? *componentClass : ClassOf(typeid(*this)); }

    Component* Parent = nullptr;
    template <class T>
    T* GetParent() const {
        return dynamic_cast<T*>(Parent);
    }

    // For classes that need nothing at that moment. A class' own Awake takes the place of this one.
    void Awake() {}
    // Comes before Awake, for what a base class does for all that derive from it.
    void BeforeAwake() {}

    // Runs the destroy hooks and gives the object back to its pool. Once is enough, twice is harmless.
    virtual void Dispose();
    virtual void BeginSerialize() {}
    virtual void EndDeSerialize() {}
    // Whether a serialised entity carries it.
    virtual bool SerializesToEntity() const { return false; }

    std::string ToString() const override;

private:
    friend class EventSystem<Layer>;
    friend class ObjectPool<Layer>;

    std::int64_t instanceId;
    bool fromPool = false;
    const ComponentClass* componentClass = nullptr;
    const ClassHooks* hooks = nullptr;
};

template <class Layer>
class ComponentWithId : public Component<Layer> {
public:
    explicit ComponentWithId(std::int64_t id = 0) : Id(id) {}
    std::int64_t Id;
    std::string ToString() const override;
};

// Refers to one life of a component: it reads none once that is disposed, also when the pool has handed the
// object out again.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(T* component) : component(component), id(component ? component->InstanceId() : 0) {}
    T* Get() const { return id != 0 && component->InstanceId() == id ? component : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* live = Get()) return *live;
        throw std::logic_error(std::string(ShortNameOf<T>()) + " was used after it had been disposed");
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    T* component = nullptr;
    std::int64_t id = 0;
};

// For components of which there is one: `MailComponent : public Component, public Singleton<MailComponent>`.
template <class T>
class Singleton {
public:
    // Throws when there is none.
    static T& Instance() {
        if (T* live = instance.Get()) return *live;
        throw std::logic_error("there is no " + std::string(ShortNameOf<T>()));
    }
    static T* InstanceOrNone() { return instance.Get(); }

private:
    template <class U>
    friend const ComponentClass& ClassOf();
    inline static Ref<T> instance;
};

}  // namespace Framework
