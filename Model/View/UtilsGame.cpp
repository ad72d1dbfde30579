/*
 * Walks trees of objects recursively to find, activate or move them to another layer.
 */
#include "Model/View/UtilsGame.h"

namespace Model {

using Engine::SceneObject;

SceneObject* UtilsGame::GetChild(const SceneObject& parent, std::string_view name) {
    // A match of Find on the parent comes first. Otherwise the children's subtrees are searched in
    // order until one has a result.
    SceneObject* found = parent.Find(name);
    parent.EachChild([&](const SceneObject& child) {
        if (!found) found = GetChild(child, name);
    });
    return found;
}

void UtilsGame::SetActive(SceneObject& object) {
    object.SetActive(true);
    for (SceneObject* const child : object.Children()) SetActive(*child);
}

void UtilsGame::SetObjectLayerByLayer(int layer, SceneObject* obj, int onlySetLayer) {
    if (!obj) return;
    if (onlySetLayer == -1 || obj->Layer() == onlySetLayer) obj->SetLayer(layer);
    // Descends even if the object itself was not changed.
    obj->EachChild([&](SceneObject& child) { SetObjectLayerByLayer(layer, &child, onlySetLayer); });
}

}  // namespace Model
