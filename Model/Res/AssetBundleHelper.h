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
    // The one bundle that keeps its name as it is.
    static constexpr std::string_view MANIFEST = "StreamingAssets";
    static constexpr std::string_view CONFIG = "config.bundle";  // the tables

    // The full name of a bundle as callers name it: "UILoadingRes" is "uiloadingres.bundle".
    static std::string StringToAB(std::string_view value);
    static std::string BundleNameToLower(std::string_view value);

    // A bundle and everything it needs, each once and behind its own needs. Throws std::runtime_error where
    // bundles need each other in a circle.
    static std::vector<std::string> GetSortedDependencies(const Engine::BundleManifest* manifest,
                                                          const std::string& assetBundleName);
};

}  // namespace Model
