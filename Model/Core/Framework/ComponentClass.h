#pragma once

#include <new>
#include <string_view>
#include <typeinfo>

// Both layers stand on one implementation of components, entities, pools, hooks and events. Where the layers
// differ, each states it as a named value of its layer class (Model/Core/HostLayer.h,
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

// Identifies exactly one class of components: hooks and look-ups never regard a base class. The functions
// take the component as a pointer to its layer's Component; each is none where the class has nothing of the
// kind.
struct ComponentClass {
    std::string_view name;
    int index;
    void* (*make)() = nullptr;                // none for classes that only their constructor makes
    void (*makeAnew)(void* self) = nullptr;   // in the same memory, as if newly made
    void (*handedOut)(void* self) = nullptr;  // singletons
    void (*awake)(void* self) = nullptr;      // none where Awake needs arguments
    void (*update)(void* self, int frameTime) = nullptr;
    void (*lateUpdate)(void* self, int) = nullptr;
};

int NextClassIndex();
// For objects that were made by their constructor.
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
        // Exactly these signatures are called each frame: data.Update(record) is something else.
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
