#include <typeindex>

#include "Model/Core/Framework/Hooks.h"

namespace Framework {
namespace {

std::unordered_map<std::type_index, const ComponentClass*>& Classes() {
    static std::unordered_map<std::type_index, const ComponentClass*> classes;
    return classes;
}

}  // namespace

int NextClassIndex() {
    static int last = -1;
    return ++last;
}

void RememberClass(const std::type_info& type, const ComponentClass& componentClass) {
    Classes()[type] = &componentClass;
}

const ComponentClass& ClassOf(const std::type_info& type) {
    auto& known = Classes()[type];
    // A class without hooks, pool and look-ups: only its name will ever be asked for.
    if (!known) known = new ComponentClass{type.name(), NextClassIndex(), nullptr, nullptr};
    return *known;
}

void Detail::MissingMethod(std::string_view component, std::string_view method) {
    throw std::logic_error("the hook of " + std::string(component) + " calls " + std::string(method) +
                           ", which it doesn't have");
}

}  // namespace Framework
