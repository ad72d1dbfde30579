#pragma once

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Assets/ModelData.h"

namespace Engine {

// Returns the animations of a model as the states of a controller. `names` are the objects' names by node.
std::unique_ptr<AnimatorController> ReadClips(const ModelData& data, const std::vector<std::string>& names);

}  // namespace Engine
