#pragma once

#include "Engine/Scene/SceneObject.h"

namespace Model {

// Changes whole trees of objects, whatever their artists left in them.
class UtilsGame {
public:
    using SceneObject = Engine::SceneObject;

    // The nearest below `parent` that this name leads to, or this path of names; none when there is none.
    static SceneObject* GetChild(const SceneObject& parent, std::string_view name);
    // Also what was switched off below it.
    static void SetActive(SceneObject& object);
    static bool floatZero(float d) { return std::abs(d) <= 0.0001f; }

    // The object and all below it, or those of them that stand on the layer `onlySetLayer`.
    static void SetObjectLayerByLayer(int layer, SceneObject* obj, int onlySetLayer = -1);
    // Here a layer that there is not changes none.
    static void ChangeObjectLayer(int layer, SceneObject* obj, int from) {
        if (from != -1) SetObjectLayerByLayer(layer, obj, from);
    }
};

}  // namespace Model
