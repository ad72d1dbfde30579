#pragma once

#include <map>
#include <string>
#include <vector>

#include "Engine/Assets/Asset.h"

namespace Engine {

// Which bundles each bundle needs, by their full names.
class BundleManifest : public Asset {
public:
    // Direct and indirect ones, in a fixed order; nothing for a bundle that it doesn't know.
    std::vector<std::string> GetAllDependencies(std::string_view bundle) const;

    std::map<std::string, std::vector<std::string>, std::less<>> needs;  // direct ones
};

}  // namespace Engine
