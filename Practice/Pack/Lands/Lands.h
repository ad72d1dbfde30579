#pragma once

#include <filesystem>
#include <map>

#include "Practice/Pack/Pictures.h"

namespace Practice {

// Builds the bundles of all lands in Content/Lands. Each has a template of its name for exploration scenes:
// the ground, the props, the places where a team arrives and fights, and the navigation mesh. The props are
// in `kit.xml`. Lands with mistakes have no files, so that references to them don't count as missing.
std::map<std::string, std::vector<Engine::BundleFile>> BuildLands(
    const std::vector<std::filesystem::path>& files, const Look& look, Cache& cache, Mistakes& mistakes);

}  // namespace Practice
