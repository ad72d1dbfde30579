#pragma once

#include "Engine/Assets/BundleContent.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// A glTF 2.0 binary as an object template; Figures.md tells what becomes of what. The bundle gets the meshes,
// textures, materials and clips. Throws std::runtime_error when the file is damaged.
std::unique_ptr<SceneObject> ReadModel(const AssetFile& file, BundleContent& bundle);

}  // namespace Engine
