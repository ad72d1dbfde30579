#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "Engine/Assets/BundleFile.h"

namespace Practice {

using Bundles = std::map<std::string, std::vector<Engine::BundleFile>>;  // by their full names

// Which other bundles the templates of each bundle use: a sprite is named "atlas/sprite", a style by its
// element, and everything else by the asset's name.
std::map<std::string, std::set<std::string>> FindNeeds(const Bundles& bundles);

}  // namespace Practice
