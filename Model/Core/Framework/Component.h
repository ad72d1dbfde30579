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
    // Returns JSON, for logs and debuggers.
    virtual std::string ToString() const = 0;
    virtual void BeginInit() {}
    virtual void EndInit() {}
};

// A pooled object that holds state. It lives from the moment that its pool hands it out until Dispose. The
// framework calls these methods, if the class has them:
//
//   void Awake(arguments…);       once, after its creation: AddComponent<MailComponent>(arguments…)
//   void Update(int frameTime);   each frame, with its time in milliseconds; or Update() without it
//   void LateUpdate();            each frame, after all updates
//
// Hook classes (Hooks.h) extend them from outside. The memory of a disposed component isn't freed before the
// layer closes: the component keeps its values until the pool reuses it. Across frames and co_awaits keep a
// Ref instead of a pointer.
template <class LayerType>
class Component : public Object<LayerType> {
public:
    using Layer = LayerType;
    using AnyComponent = Component;

    Component();
    Component(const Component&) = delete;

    // Returns 0 after Dispose, and a new id each time that the pool reuses the object.
    std::int64_t InstanceId() const { return instanceId; }
    bool IsDisposed() const { return instanceId == 0; }
    bool IsFromPool() const { return fromPool; }
    const ComponentClass& Class() const { return componentClass ? *componentClass : ClassOf(typeid(*this)); }

    Component* Parent = nullptr;
    template <class T>
    T* GetParent() const {
        return dynamic_cast<T*>(Parent);
    }

    // The default, for classes without an Awake of their own.
    void Awake() {}
    // Called before Awake, for base classes.
    void BeforeAwake() {}

    // Runs the destroy hooks and returns the object to its pool. Further calls do nothing.
    virtual void Dispose();
    virtual void BeginSerialize() {}
    virtual void EndDeSerialize() {}
    // Returns true if the component is serialized with its entity.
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

// A weak reference to a component. Becomes null when the component is disposed, even if the pool has reused
// the object.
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
        throw std::logic_error("a null Ref was used: " + std::string(ShortNameOf<T>()) +
                               " was disposed or never set");
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    T* component = nullptr;
    std::int64_t id = 0;
};

// Base class of singletons: `MailComponent : public Component, public Singleton<MailComponent>`.
template <class T>
class Singleton {
public:
    // Throws std::logic_error if there is none.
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
