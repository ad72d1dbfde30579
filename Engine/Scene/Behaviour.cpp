/*
 * Keeps the behaviour classes that templates can name, and passes a behaviour's enabling and
 * destruction on to its owner and the scene.
 */
#include "Engine/Scene/Behaviour.h"

#include "Engine/Scene/SceneGraph.h"

namespace Engine {
namespace {

std::map<std::string, const BehaviourClass*, std::less<>>& ClassesByName() {
    static std::map<std::string, const BehaviourClass*, std::less<>> classes;
    return classes;
}

}  // namespace

void Detail::RegisterBehaviourClass(BehaviourClass& behaviourClass, std::string name) {
    behaviourClass.name = std::move(name);
    // If a name is registered twice, the later class replaces the earlier one.
    ClassesByName()[behaviourClass.name] = &behaviourClass;
}

const BehaviourClass* FindBehaviourClass(std::string_view name) {
    const auto found = ClassesByName().find(name);
    return found == ClassesByName().end() ? nullptr : found->second;
}

void Behaviour::SetEnabled(bool value) {
    if (enabled == value) return;
    enabled = value;
    if (!IsDestroyed()) owner->UpdateBehaviour(*this);
}

void Behaviour::Destroy() {
    if (IsDestroyed()) return;
    MarkDestroyed();
    auto& siblings = owner->behaviours;
    const auto self = std::ranges::find(siblings, this, &std::unique_ptr<Behaviour>::get);
    auto& scene = SceneGraph::Current();
    // The scene takes ownership before the erase, which then removes only an empty pointer.
    // Erasing first would delete this object in the middle of its own method.
    scene.endingBehaviours.push_back(std::move(*self));
    siblings.erase(self);
    ++SceneGraph::structure;
}

}  // namespace Engine
