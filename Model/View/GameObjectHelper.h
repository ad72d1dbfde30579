#pragma once

#include "Engine/Scene/SceneObject.h"

namespace Model {

// Finds parts of models, whose trees are as their artists left them.
class GameObjectHelper {
public:
    // The first of this name, depth first, `parent` included; none when there is none.
    static Engine::SceneObject* DeepFind(Engine::SceneObject* parent, std::string_view name);
};

}  // namespace Model
