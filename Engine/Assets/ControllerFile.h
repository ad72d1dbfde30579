#pragma once

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Assets/BundleContent.h"

namespace Engine {

// An element with a `default` and a <clip> for each state; Templates.md tells how they are written.
std::unique_ptr<AnimatorController> ReadController(const pugi::xml_node& node, BundleContent& bundle);

}  // namespace Engine
