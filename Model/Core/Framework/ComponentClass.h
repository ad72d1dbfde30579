#pragma once

#include <new>
#include <string_view>
#include <typeinfo>

// The implementation of components, entities, pools, hooks and events that both layers share. Where the
// layers differ, each has a named constant in its layer class (Model/Core/HostLayer.h,
// Hotfix/Core/LogicLayer.h).
namespace Framework {

template <class T>
constexpr std::string_view ShortNameOf() {
    // "… [with T = Model::Scene; …]" or, from clang, "… [T = Model::Scene]"
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    const auto colon = text.substr(0, text.find('<')).rfind(':');
    return colon == text.npos ? text : text.substr(colon + 1);
}

// Describes one component class; hooks and lookups ignore base classes. The functions take a pointer to the
// layer's Component. They are null if the class has no such method.
struct ComponentClass {
    std::string_view name;
    int index;
    void* (*make)() = nullptr;                // null if there is no default constructor
    void (*makeAnew)(void* self) = nullptr;   // reconstructs the object in the same memory
    void (*handedOut)(void* self) = nullptr;  // sets the instance of a Singleton
    void (*awake)(void* self) = nullptr;      // null if Awake needs arguments
    void (*update)(void* self, int frameTime) = nullptr;
    void (*lateUpdate)(void* self, int) = nullptr;
};

int NextClassIndex();
// For objects that didn't come from a pool.
const ComponentClass& ClassOf(const std::type_info& type);
void RememberClass(const std::type_info& type, const ComponentClass& componentClass);

template <class T>
class Singleton;

template <class T>
const ComponentClass& ClassOf() {
    using Any = typename T::AnyComponent;
    static const ComponentClass& instance = []() -> const ComponentClass& {
        static constexpr auto as = [](void* self) { return static_cast<T*>(static_cast<Any*>(self)); };
        static ComponentClass type{ShortNameOf<T>(), NextClassIndex()};
        if constexpr (std::is_default_constructible_v<T>) {
            type.make = []() -> void* { return static_cast<Any*>(new T); };
            type.makeAnew = [](void* self) {
                T* const object = as(self);
                object->~T();
                new (object) T;
            };
        }
        if constexpr (requires(T & self) { self.Awake(); }) {
            type.awake = [](void* self) {
                as(self)->BeforeAwake();
                as(self)->Awake();
            };
        }
        // Only these signatures are called each frame: a class may also have an unrelated Update(record).
        if constexpr (requires { static_cast<void (T::*)(int)>(&T::Update); }) {
            type.update = [](void* self, int frameTime) { as(self)->Update(frameTime); };
        } else if constexpr (requires { static_cast<void (T::*)()>(&T::Update); }) {
            type.update = [](void* self, int) { as(self)->Update(); };
        }
        if constexpr (requires { static_cast<void (T::*)()>(&T::LateUpdate); }) {
            type.lateUpdate = [](void* self, int) { as(self)->LateUpdate(); };
        }
        if constexpr (std::is_base_of_v<Singleton<T>, T>) {
            type.handedOut = [](void* self) { Singleton<T>::instance = self ? as(self) : nullptr; };
        }
        RememberClass(typeid(T), type);
        return type;
    }();
    return instance;
}

}  // namespace Framework
