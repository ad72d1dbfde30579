#pragma once

#include "Engine/Animation/AnimatorController.h"
#include "Engine/Assets/BundleContent.h"

namespace Engine {

// Reads an element with a `default` state and a <clip> for each state, see Templates.md.
std::unique_ptr<AnimatorController> ReadController(const pugi::xml_node& node, BundleContent& bundle);

}  // namespace Engine
