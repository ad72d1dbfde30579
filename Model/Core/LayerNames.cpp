#include "Model/Core/LayerNames.h"

namespace Model {
namespace {

// In the order of their numbers.
constexpr std::string_view layers[] = {LayerNames::DEFAULT,
                                       LayerNames::UI,
                                       LayerNames::UNIT,
                                       LayerNames::MAP,
                                       LayerNames::INGORE_CAMERA,
                                       LayerNames::UI_MODEL_SHOW,
                                       LayerNames::POST_EFFECT,
                                       "UI3D",
                                       "Role"};

void SetLayer(Engine::SceneObject& object, int layer, std::span<const Engine::SceneObject* const> ignored) {
    if (std::ranges::find(ignored, &object) == ignored.end()) object.SetLayer(layer);
    object.EachChild([&](Engine::SceneObject& child) { SetLayer(child, layer, ignored); });
}

}  // namespace

int LayerNames::GetLayerInt(std::string_view name) {
    const auto* const found = std::ranges::find(layers, name);
    return found == std::end(layers) ? -1 : static_cast<int>(found - layers);
}

std::string_view LayerNames::GetLayerStr(int layer) {
    return layer >= 0 && layer < static_cast<int>(std::size(layers)) ? layers[layer] : std::string_view();
}

void LayerNames::SetObjectLayer(std::string_view layername, Engine::SceneObject* obj,
                                std::span<const Engine::SceneObject* const> ignoreList) {
    if (obj && !obj->IsGone()) SetLayer(*obj, GetLayerInt(layername), ignoreList);
}

}  // namespace Model
