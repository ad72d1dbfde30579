#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Practice/Pack/Cache.h"

namespace Practice {

// A model from an artist's tool.
struct ExportedModel {
    std::string content;
    bool moves = false;  // has bones
    float height = 0;    // in metres
};

// Throws ContentError if the game can't use the model: a figure needs the clips "idle", "run" and "attack".
ExportedModel ReadExported(const std::filesystem::path& file, Cache& cache);

// Returns the names of the clips in a binary glTF file. Throws std::runtime_error if it isn't one.
std::vector<std::string> ClipNames(const std::string& content);

}  // namespace Practice
