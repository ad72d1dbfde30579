#pragma once

#include <filesystem>

#include "Engine/Render/Texture.h"

// Pictures of the screen for people to look at.
namespace Engine {

// Throws std::runtime_error when the file can't be written.
void SavePng(const Bitmap& pixels, const std::filesystem::path& file);
// So many times smaller: each pixel is the middle of those that it stands for.
Bitmap Shrunk(const Bitmap& large, int times);

}  // namespace Engine
