/*
 * Holds the state that the framework's templates share across all layers: the numbering of
 * component classes, the lookup from a C++ type to its description, and the memory of destroyed
 * components until Free.
 */
#include <memory>
#include <typeindex>

#include "Model/Core/Framework/Hooks.h"
#include "Model/Core/Framework/RetainedMemory.h"

namespace Framework {
namespace {

std::unordered_map<std::type_index, const ComponentClass*>& Classes() {
    static std::unordered_map<std::type_index, const ComponentClass*> classes;
    return classes;
}

struct PlainMemory {
    void operator()(void* memory) const { ::operator delete(memory); }
};
// Clearing this releases raw memory and runs no destructors, so objects must be destroyed before
// Keep.
std::vector<std::unique_ptr<void, PlainMemory>> retained;

}  // namespace

void RetainedMemory::Keep(void* memory) { retained.emplace_back(memory); }
void RetainedMemory::Free() { retained.clear(); }

int NextClassIndex() {
    // The first class gets 0. Layers share the counter, so the tables that they index with it can
    // have gaps.
    static int last = -1;
    return ++last;
}

void RememberClass(const std::type_info& type, const ComponentClass& componentClass) {
    Classes()[type] = &componentClass;
}

const ComponentClass& ClassOf(const std::type_info& type) {
    auto& known = Classes()[type];
    // This class has no pool and no hooks: only its name is ever used.
    if (!known) known = new ComponentClass{type.name(), NextClassIndex()};
    return *known;
}

std::string_view NameOf(HookKind kind) {
    // Indexed by HookKind: keep the same order.
    static constexpr std::string_view names[] = {"Awake", "Start",  "Update", "LateUpdate",
                                                 "Load",  "Change", "Destroy"};
    return names[static_cast<int>(kind)];
}

}  // namespace Framework
