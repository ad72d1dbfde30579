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

    static int GetLayerInt(std::string_view name);  // -1 if there is no such layer
    static std::string_view GetLayerStr(int layer);
    // Changes the object and all its descendants, except for those in `ignoreList` (but their children, too).
    static void SetObjectLayer(std::string_view layername, Engine::SceneObject* obj,
                               std::span<const Engine::SceneObject* const> ignoreList = {});
};

}  // namespace Model
