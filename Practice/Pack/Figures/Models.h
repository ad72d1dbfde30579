#pragma once

#include <filesystem>
#include <map>

#include "Practice/Pack/Pictures.h"

namespace Practice {

// Returns the bundles of all models, by name. A binary glTF file replaces the recipe of the same name. Models
// that can move get the controllers "battle" and "normal". Those with mistakes have no files, so that
// references to them don't count as missing.
std::map<std::string, std::vector<Engine::BundleFile>> BuildModels(
    const std::vector<std::filesystem::path>& files, const Look& look, Cache& cache, Mistakes& mistakes);

}  // namespace Practice
