#pragma once

#include "Engine/Assets/BundleContent.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

// Reads a binary glTF 2.0 file as an object template, see Figures.md. The meshes, textures, materials and
// clips will belong to the bundle. Throws std::runtime_error if the file is damaged.
std::unique_ptr<SceneObject> ReadModel(const AssetFile& file, BundleContent& bundle);

}  // namespace Engine
