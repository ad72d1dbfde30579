/*
 * Translates between layer names and numbers with the engine's help, and moves whole object trees
 * to a layer.
 */
#include "Model/Core/LayerNames.h"

#include "Engine/Scene/Layers.h"

namespace Model {
namespace {

void SetLayer(Engine::SceneObject& object, int layer, std::span<const Engine::SceneObject* const> ignored) {
    // Ignored objects are recognized by address. The test guards only this object's own layer, not
    // the recursion below.
    if (std::ranges::find(ignored, &object) == ignored.end()) object.SetLayer(layer);
    object.EachChild([&](Engine::SceneObject& child) { SetLayer(child, layer, ignored); });
}

}  // namespace

int LayerNames::GetLayerInt(std::string_view name) { return Engine::LayerNumber(name); }

std::string_view LayerNames::GetLayerStr(int layer) {
    const auto& names = Engine::LayerNames;
    // Numbers outside the table, such as the -1 of an unknown name, give an empty view.
    return layer >= 0 && layer < static_cast<int>(std::size(names)) ? names[layer] : std::string_view();
}

void LayerNames::SetObjectLayer(std::string_view layername, Engine::SceneObject* obj,
                                std::span<const Engine::SceneObject* const> ignoreList) {
    if (obj && !obj->IsDestroyed()) SetLayer(*obj, GetLayerInt(layername), ignoreList);
}

}  // namespace Model
