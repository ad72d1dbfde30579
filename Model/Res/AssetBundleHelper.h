#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class BundleManifest;
}

namespace Model {

class AssetBundleHelper {
public:
    // The only bundle without a suffix and in mixed case.
    static constexpr std::string_view MANIFEST = "StreamingAssets";
    static constexpr std::string_view CONFIG = "config.bundle";  // the tables

    // Returns the full name of a bundle: "uiloadingres.bundle" for "UILoadingRes".
    static std::string StringToAB(std::string_view value);
    static std::string BundleNameToLower(std::string_view value);

    // Returns a bundle and everything it needs, in loading order and without duplicates. Throws
    // std::runtime_error if the dependencies have a cycle.
    static std::vector<std::string> GetSortedDependencies(const Engine::BundleManifest* manifest,
                                                          const std::string& assetBundleName);
};

}  // namespace Model
