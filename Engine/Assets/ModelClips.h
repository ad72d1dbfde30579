#pragma once

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Assets/ModelData.h"

namespace Engine {

// The animations of a model as the states of one controller. `names` has the object of each node.
std::unique_ptr<AnimatorController> ReadClips(const ModelData& data, const std::vector<std::string>& names);

}  // namespace Engine
