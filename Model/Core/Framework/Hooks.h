#pragma once

#include "Model/Core/Framework/Component.h"

// What happens to components is written in hook classes, one a component class and kind. Hooks have no
// fields: one instance serves all. A hook that only calls the component's own method is an alias:
//
//   using MailComponentAwakeSystem = AwakeSystem<MailComponent>;            // calls self.Awake()
//   class SessionAwakeSystem : public AwakeSystem<Session, AChannel*> { void Awake(Session&, AChannel*)
//   override; };
namespace Framework {

enum class HookKind { Awake, Start, Update, LateUpdate, Load, Change, Destroy, Count };

struct IHook {
    virtual ~IHook() = default;
    virtual HookKind Kind() const = 0;
    // The class that it serves.
    virtual const ComponentClass& Type() const = 0;
};

namespace Detail {

[[noreturn]] void MissingMethod(std::string_view component, std::string_view method);

// Tells awake hooks apart by the exact types of their arguments: its address is the same in every source
// file.
template <class... A>
inline constexpr char awakeSignature = 0;

struct AnyAwakeHook : IHook {
    const char* signature = nullptr;
};

template <class Layer, class... A>
struct AwakeHook : AnyAwakeHook {
    virtual void Run(Component<Layer>& self, const A&... arguments) = 0;
};

template <class Layer>
struct UpdateHook : IHook {
    virtual void Run(Component<Layer>& self, int frameTime) = 0;
};

template <class Layer>
struct PlainHook : IHook {
    virtual void Run(Component<Layer>& self) = 0;
};

}  // namespace Detail

template <class T, class... A>
class AwakeSystem : public Detail::AwakeHook<typename T::AnyComponent::Layer, A...> {
public:
    AwakeSystem() { this->signature = &Detail::awakeSignature<A...>; }
    HookKind Kind() const final { return HookKind::Awake; }
    const ComponentClass& Type() const final { return ClassOf<T>(); }
    void Run(Component<typename T::AnyComponent::Layer>& self, const A&... arguments) final {
        Awake(static_cast<T&>(self), arguments...);
    }
    virtual void Awake(T& self, A... arguments) {
        if constexpr (requires { self.Awake(std::move(arguments)...); }) {
            self.Awake(std::move(arguments)...);
        } else {
            Detail::MissingMethod(ShortNameOf<T>(), "Awake");
        }
    }
};

template <class T>
class UpdateSystem : public Detail::UpdateHook<typename T::AnyComponent::Layer> {
public:
    HookKind Kind() const final { return HookKind::Update; }
    const ComponentClass& Type() const final { return ClassOf<T>(); }
    void Run(Component<typename T::AnyComponent::Layer>& self, int frameTime) final {
        Update(static_cast<T&>(self), frameTime);
    }
    // In milliseconds.
    virtual void Update(T& self, [[maybe_unused]] int frameTime) {
        if constexpr (requires { self.Update(frameTime); }) {
            self.Update(frameTime);
        } else if constexpr (requires { self.Update(); }) {
            self.Update();
        } else {
            Detail::MissingMethod(ShortNameOf<T>(), "Update");
        }
    }
};

// The kinds that get nothing but the component.
#define FRAMEWORK_PLAIN_HOOK(kind)                                                                        \
    template <class T>                                                                                    \
    class kind##System : public Detail::PlainHook<typename T::AnyComponent::Layer> {                      \
    public:                                                                                               \
        HookKind Kind() const final { return HookKind::kind; }                                            \
        const ComponentClass& Type() const final { return ClassOf<T>(); }                                 \
        void Run(Component<typename T::AnyComponent::Layer>& self) final { kind(static_cast<T&>(self)); } \
        virtual void kind(T& self) {                                                                      \
            if constexpr (requires { self.kind(); }) {                                                    \
                self.kind();                                                                              \
            } else {                                                                                      \
                Detail::MissingMethod(ShortNameOf<T>(), #kind);                                           \
            }                                                                                             \
        }                                                                                                 \
    };
FRAMEWORK_PLAIN_HOOK(Start)
FRAMEWORK_PLAIN_HOOK(LateUpdate)
FRAMEWORK_PLAIN_HOOK(Load)
FRAMEWORK_PLAIN_HOOK(Change)
FRAMEWORK_PLAIN_HOOK(Destroy)
#undef FRAMEWORK_PLAIN_HOOK

}  // namespace Framework
