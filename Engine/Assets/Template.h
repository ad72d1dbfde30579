#pragma once

#include <memory>

#include "Engine/Assets/BundleContent.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// Builds the tree that an XML element describes; Templates.md beside this header tells how it is written.
// What the element says wrong costs one line in the log, and the rest of the tree stands. Throws
// std::runtime_error when it is too large or too deep.
std::unique_ptr<SceneObject> ReadTemplate(const pugi::xml_node& root, const std::string& name,
                                          BundleContent& bundle);

}  // namespace Engine
