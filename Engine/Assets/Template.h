#pragma once

#include <memory>

#include "Engine/Assets/BundleContent.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// Builds the tree of objects that an XML element describes, see Templates.md. Mistakes in the element are
// logged and skipped. Throws std::runtime_error if it is too large or nested too deeply.
std::unique_ptr<SceneObject> ReadTemplate(const pugi::xml_node& root, const std::string& name,
                                          BundleContent& bundle);

}  // namespace Engine
