#pragma once

#include <concepts>
#include <string_view>

#include "Engine/Core/Object.h"

namespace Engine {

class Behaviour;
class Fields;
class SceneObject;

// What canvases see in a behaviour. Its class, or a base of that, says so in a constant `Role`.
enum class CanvasRole { None, Graphic, Canvas, OpacityGroup, ClipArea };

// What the engine knows of a behaviour's class: how to make one, and which calls it wants each frame, so that
// the passes touch nobody else.
struct BehaviourClass {
    std::string name;  // as templates write it; empty for classes that only code adds
    Behaviour* (*make)();
    bool frame, lateFrame, rectChanged, childrenChanged;
    CanvasRole canvasRole;
};

// Something that an object does. Life: settings loaded, created, enabled, started, per frame, late, disabled,
// destroyed. All calls come on the main thread; what one throws is logged, and the frame goes on.
// Overrides are public, or the engine can't see them.
class Behaviour : public Object {
public:
    static constexpr CanvasRole Role = CanvasRole::None;

    SceneObject& Owner() const { return *owner; }
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    // Enabled, on an object that is active with all its parents.
    bool IsRunning() const { return running; }
    void Destroy();
    const BehaviourClass& Class() const { return *behaviourClass; }

    // Names the authored settings, for templates and for cloning. Overrides call their base's first.
    virtual void Describe(Fields&) {}

    virtual void OnSettingsLoaded() {}  // also in templates that are never instantiated
    virtual void OnCreated() {}         // when the object is first active, inside the call that makes it so
    virtual void OnEnabled() {}
    virtual void OnStart() {}  // once, before the first frame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnRectChanged() {}  // the owner's size
    // A child came, went, moved in the order or changed its size or activity.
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
    // An override belongs to the derived class, and so does the type of the pointer to it.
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

// Lets templates name the class.
template <std::derived_from<Behaviour> T>
void RegisterBehaviour(std::string name) {
    Detail::RegisterBehaviourClass(BehaviourClassOf<T>(), std::move(name));
}
const BehaviourClass* FindBehaviourClass(std::string_view name);

}  // namespace Engine
