#pragma once

#include <filesystem>
#include <map>

#include "Practice/Pack/Pictures.h"

namespace Practice {

// The bundles of all lands (Content/Lands): each has a template of its name for exploration scenes, with the
// ground, what stands on it, the places where a team arrives and where it fights, and the mesh that it walks
// over. `kit.xml` beside them has the props. Those with mistakes are there, too, without files.
std::map<std::string, std::vector<Engine::BundleFile>> BuildLands(
    const std::vector<std::filesystem::path>& files, const Look& look, Cache& cache, Mistakes& mistakes);

}  // namespace Practice
