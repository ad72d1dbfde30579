#pragma once

#include "Engine/Scene/SceneObject.h"

namespace Model {

// Functions for objects and all their descendants.
class UtilsGame {
public:
    using SceneObject = Engine::SceneObject;

    // Finds the nearest descendant with this name or path. Returns null if there is none.
    static SceneObject* GetChild(const SceneObject& parent, std::string_view name);
    // Also activates all descendants.
    static void SetActive(SceneObject& object);
    static bool floatZero(float d) { return std::abs(d) <= 0.0001f; }

    // Changes the object and its descendants, or only those of them that are on the layer `onlySetLayer`.
    static void SetObjectLayerByLayer(int layer, SceneObject* obj, int onlySetLayer = -1);
    // Does nothing if `from` is -1, which means an unknown layer.
    static void ChangeObjectLayer(int layer, SceneObject* obj, int from) {
        if (from != -1) SetObjectLayerByLayer(layer, obj, from);
    }
};

}  // namespace Model
