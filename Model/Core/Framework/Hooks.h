#pragma once

#include "Model/Core/Framework/Component.h"

// Hooks extend a component class from outside. (Its own methods are described in Component.h.)
//
//   class HeroAwakeSystem : public AwakeSystem<CreatureData> { void Awake(CreatureData& hero) override; };
//   registry.Add<HeroAwakeSystem>();
//
// They run after the component's own method, in the order of their registration. Don't give them fields: one
// instance serves all components.
namespace Framework {

enum class HookKind { Awake, Start, Update, LateUpdate, Load, Change, Destroy, Count };
std::string_view NameOf(HookKind kind);

struct IHook {
    virtual ~IHook() = default;
    virtual HookKind Kind() const = 0;
    // Returns the component class that it extends.
    virtual const ComponentClass& Type() const = 0;
};

template <class Layer>
struct AnyHook : IHook {
    // `frameTime` is 0 for all kinds but Update.
    virtual void Run(Component<Layer>& self, int frameTime) = 0;
};

template <class T>
class UpdateSystem : public AnyHook<typename T::AnyComponent::Layer> {
public:
    HookKind Kind() const final { return HookKind::Update; }
    const ComponentClass& Type() const final { return ClassOf<T>(); }
    void Run(Component<typename T::AnyComponent::Layer>& self, int frameTime) final {
        Update(static_cast<T&>(self), frameTime);
    }
    // `frameTime` is in milliseconds.
    virtual void Update(T& self, int frameTime) = 0;
};

// The kinds of hooks whose only argument is the component.
#define FRAMEWORK_PLAIN_HOOK(kind)                                              \
    template <class T>                                                          \
    class kind##System : public AnyHook<typename T::AnyComponent::Layer> {      \
    public:                                                                     \
        HookKind Kind() const final { return HookKind::kind; }                  \
        const ComponentClass& Type() const final { return ClassOf<T>(); }       \
        void Run(Component<typename T::AnyComponent::Layer>& self, int) final { \
            kind(static_cast<T&>(self));                                        \
        }                                                                       \
        virtual void kind(T& self) = 0;                                         \
    };
FRAMEWORK_PLAIN_HOOK(Awake)
FRAMEWORK_PLAIN_HOOK(Start)
FRAMEWORK_PLAIN_HOOK(LateUpdate)
FRAMEWORK_PLAIN_HOOK(Load)
FRAMEWORK_PLAIN_HOOK(Change)
FRAMEWORK_PLAIN_HOOK(Destroy)
#undef FRAMEWORK_PLAIN_HOOK

}  // namespace Framework
