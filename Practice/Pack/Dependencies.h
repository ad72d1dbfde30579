#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "Engine/Assets/BundleFile.h"

namespace Practice {

using Bundles = std::map<std::string, std::vector<Engine::BundleFile>>;  // by file name, as "common.bundle"

// Returns which other bundles each bundle depends on. Templates name a sprite as "atlas/sprite", a style by
// its element, and all other assets by their names.
std::map<std::string, std::set<std::string>> FindDependencies(const Bundles& bundles);

}  // namespace Practice
