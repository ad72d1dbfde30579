#pragma once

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

// Identifies exactly one class of components: hooks and look-ups never regard a base class.
struct ComponentClass {
    std::string_view name;
    int index;
    void* (*make)();                // none for classes that only their constructor makes
    void (*handedOut)(void* made);  // none but for singletons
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
        static ComponentClass type{ShortNameOf<T>(), NextClassIndex(), nullptr, nullptr};
        if constexpr (std::is_default_constructible_v<T>) {
            type.make = []() -> void* { return static_cast<Any*>(new T); };
        }
        if constexpr (std::is_base_of_v<Singleton<T>, T>) {
            type.handedOut = [](void* made) {
                Singleton<T>::instance = static_cast<T*>(static_cast<Any*>(made));
            };
        }
        RememberClass(typeid(T), type);
        return type;
    }();
    return instance;
}

}  // namespace Framework
