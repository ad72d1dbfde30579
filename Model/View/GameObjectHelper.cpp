/*
 * Searches a hierarchy recursively, testing a parent before its children and taking the first
 * exact match; a null start gives null.
 */
#include "Model/View/GameObjectHelper.h"

namespace Model {

using Engine::SceneObject;

SceneObject* GameObjectHelper::DeepFind(SceneObject* parent, std::string_view name) {
    if (!parent || parent->Name() == name) return parent;
    for (SceneObject* const child : parent->Children()) {
        if (SceneObject* const found = DeepFind(child, name)) return found;
    }
    return nullptr;
}

}  // namespace Model
