#pragma once

#include "Model/Core/Framework/Component.h"

// What one class does at another's life; what a component does itself, its own methods say (Component.h).
//
//   class HeroAwakeSystem : public AwakeSystem<CreatureData> { void Awake(CreatureData& hero) override; };
//   registry.Add<HeroAwakeSystem>();
//
// Hooks run after the component's own method, in the order of their registration. They have no fields: one
// instance serves all.
namespace Framework {

enum class HookKind { Awake, Start, Update, LateUpdate, Load, Change, Destroy, Count };
std::string_view NameOf(HookKind kind);

struct IHook {
    virtual ~IHook() = default;
    virtual HookKind Kind() const = 0;
    // The class that it serves.
    virtual const ComponentClass& Type() const = 0;
};

template <class Layer>
struct AnyHook : IHook {
    // The time is that of the frame for Update, else 0.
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
    // In milliseconds.
    virtual void Update(T& self, int frameTime) = 0;
};

// The kinds that get nothing but the component.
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
