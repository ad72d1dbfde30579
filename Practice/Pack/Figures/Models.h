#pragma once

#include <filesystem>
#include <map>

#include "Practice/Pack/Pictures.h"

namespace Practice {

// The bundles of all models by their names: those of recipes, and glTF binaries that lie beside them, which
// take the place of a recipe's. Each has the controllers "battle" and "normal" when it can move. Those with
// mistakes are there, too, without files.
std::map<std::string, std::vector<Engine::BundleFile>> BuildModels(
    const std::vector<std::filesystem::path>& files, const Look& look, Cache& cache, Mistakes& mistakes);

}  // namespace Practice
