#pragma once

#include <map>
#include <string>
#include <vector>

#include "Engine/Assets/Asset.h"

namespace Engine {

// The dependencies of all bundles, by full names.
class BundleManifest : public Asset {
public:
    // Returns direct and indirect dependencies in a fixed order. Empty for unknown bundles.
    std::vector<std::string> GetAllDependencies(std::string_view bundle) const;

    std::map<std::string, std::vector<std::string>, std::less<>> needs;  // direct ones
};

}  // namespace Engine
