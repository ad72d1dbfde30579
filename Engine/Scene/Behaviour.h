#pragma once

#include <concepts>
#include <string_view>

#include "Engine/Core/Object.h"

namespace Engine {

class Behaviour;
class Fields;
class SceneObject;

// What a behaviour does on a canvas, as the constant `Role` of its class or a base class says.
enum class CanvasRole { None, Graphic, Canvas, OpacityGroup, ClipArea };

// Describes a behaviour's class: how to create an instance, and which callbacks it overrides, so that the
// per-frame loops skip all others.
struct BehaviourClass {
    std::string name;  // in templates; empty for classes that only code adds
    Behaviour* (*make)();
    bool frame, lateFrame, rectChanged, childrenChanged;
    CanvasRole canvasRole;
};

// A component of a scene object. Its callbacks, in order: settings loaded, created, enabled, start, frame,
// late frame, disabled, destroyed. They run on the main thread, and their exceptions are logged. Declare
// overrides public, or the engine can't find them.
class Behaviour : public Object {
public:
    static constexpr CanvasRole Role = CanvasRole::None;

    SceneObject& Owner() const { return *owner; }
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    // Returns true if it is enabled and its object is active in the hierarchy.
    bool IsRunning() const { return running; }
    void Destroy();
    const BehaviourClass& Class() const { return *behaviourClass; }

    // Lists the settings, for templates and for cloning. Overrides must call the base class first.
    virtual void Describe(Fields&) {}

    virtual void OnSettingsLoaded() {}  // also in templates that are never instantiated
    virtual void OnCreated() {}  // when the object first becomes active, within the call that activates it
    virtual void OnEnabled() {}
    virtual void OnStart() {}  // once, before the first frame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}    // only after OnCreated: not if the object was never active
    virtual void OnRectChanged() {}  // the size of the owner's rectangle
    // A child was added, removed, reordered, resized, activated or deactivated.
    virtual void OnChildrenChanged() {}
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}

private:
    friend class SceneObject;
    friend class SceneGraph;
    friend class Cloning;

    SceneObject* owner = nullptr;
    const BehaviourClass* behaviourClass = nullptr;
    bool enabled = true;
    bool running = false;
    bool created = false;
};

namespace Detail {
template <class T>
BehaviourClass MakeBehaviourClass() {
    // The type of a pointer to an override contains the derived class.
    constexpr auto overrides = []<class M>(M) { return !std::same_as<M, void (Behaviour::*)()>; };
    return {{},
            []() -> Behaviour* { return new T; },
            overrides(&T::OnFrame),
            overrides(&T::OnLateFrame),
            overrides(&T::OnRectChanged),
            overrides(&T::OnChildrenChanged),
            T::Role};
}
void RegisterBehaviourClass(BehaviourClass& behaviourClass, std::string name);
}  // namespace Detail

template <std::derived_from<Behaviour> T>
BehaviourClass& BehaviourClassOf() {
    static BehaviourClass instance = Detail::MakeBehaviourClass<T>();
    return instance;
}

// Makes the class available to templates under this name.
template <std::derived_from<Behaviour> T>
void RegisterBehaviour(std::string name) {
    Detail::RegisterBehaviourClass(BehaviourClassOf<T>(), std::move(name));
}
const BehaviourClass* FindBehaviourClass(std::string_view name);

}  // namespace Engine
