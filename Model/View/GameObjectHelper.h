#pragma once

#include "Engine/Scene/SceneObject.h"

namespace Model {

// Finds parts of models.
class GameObjectHelper {
public:
    // Depth-first, including `parent`. Returns null if there is no object with this name.
    static Engine::SceneObject* DeepFind(Engine::SceneObject* parent, std::string_view name);
};

}  // namespace Model
