#pragma once

#include <span>
#include <string_view>

#include "Engine/Scene/SceneObject.h"

namespace Model {

// The scene's layers, by number and by name.
class LayerNames {
public:
    static constexpr std::string_view DEFAULT = "Default";
    static constexpr std::string_view UI = "UI";
    static constexpr std::string_view UNIT = "Unit";
    static constexpr std::string_view MAP = "Map";
    static constexpr std::string_view INGORE_CAMERA = "Ignore Camera";
    static constexpr std::string_view UI_MODEL_SHOW = "UI Model Show";
    static constexpr std::string_view POST_EFFECT = "PostEffect";
    static constexpr std::string_view UI3D = "UI3D";

    static int GetLayerInt(std::string_view name);  // -1: there is none of this name
    static std::string_view GetLayerStr(int layer);
    // The object and all below it, except those on the list; the children of these are still visited.
    static void SetObjectLayer(std::string_view layername, Engine::SceneObject* obj,
                               std::span<const Engine::SceneObject* const> ignoreList = {});
};

}  // namespace Model
