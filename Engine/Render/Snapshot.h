#pragma once

#include <filesystem>

#include "Engine/Render/Texture.h"

// Saving and shrinking of screenshots.
namespace Engine {

// Throws std::runtime_error if the file can't be written.
void SavePng(const Bitmap& pixels, const std::filesystem::path& file);
// Returns a picture that is `times` smaller: each pixel is the average of those that it replaces.
Bitmap Downscaled(const Bitmap& large, int times);

}  // namespace Engine
