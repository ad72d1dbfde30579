#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Practice/Pack/Cache.h"

namespace Practice {

// A model as an artist's tool has exported it.
struct Exported {
    std::string content;
    bool moves = false;  // it has bones
    float height = 0;    // metres
};

// Throws ContentError where the game couldn't use it: a figure needs the clips "idle", "run" and "attack".
Exported ReadExported(const std::filesystem::path& file, Cache& cache);

// Returns the names of the clips in a glTF binary. Throws std::runtime_error if it isn't one.
std::vector<std::string> ClipNames(const std::string& content);

}  // namespace Practice
