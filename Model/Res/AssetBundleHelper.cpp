/*
 * Normalizes bundle names and works out the order in which bundles must be loaded.
 * GetSortedDependencies lets a Sorting walk the manifest depth first and takes its finished list.
 */
#include "Model/Res/AssetBundleHelper.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleManifest.h"
#include "Engine/Core/Format.h"

namespace Model {
namespace {

class Sorting {
public:
    explicit Sorting(const Engine::BundleManifest* manifest) : manifest(manifest) {}

    // Adds a bundle only after everything it needs. If a needs b and c, and b needs c, the result
    // is c, b, a.
    void Visit(const std::string& bundle) {
        parents.push_back(bundle);
        // Without a manifest, a bundle counts as having no dependencies.
        for (const std::string& need :
             manifest ? manifest->GetAllDependencies(bundle) : std::vector<std::string>()) {
            // A need that is still being visited closes a cycle; without this check the recursion
            // wouldn't end.
            if (std::ranges::count(parents, need)) {
                throw std::runtime_error(Engine::Format("包有循环依赖，请重新标记: {0} {1}", bundle, need));
            }
            if (!std::ranges::count(sorted, need)) Visit(need);
        }
        parents.pop_back();
        sorted.push_back(bundle);
    }
    std::vector<std::string> sorted;

private:
    const Engine::BundleManifest* manifest;
    std::vector<std::string> parents;  // from the requested bundle to the visited one
};

}  // namespace

std::string AssetBundleHelper::StringToAB(std::string_view value) {
    // The comparison is case-sensitive, so only the exact name stays unchanged.
    if (value == MANIFEST) return std::string(value);
    return Engine::ToLower(value) + std::string(Engine::Bundle::Suffix);
}

std::string AssetBundleHelper::BundleNameToLower(std::string_view value) {
    return value == MANIFEST ? std::string(value) : Engine::ToLower(value);
}

std::vector<std::string> AssetBundleHelper::GetSortedDependencies(const Engine::BundleManifest* manifest,
                                                                  const std::string& assetBundleName) {
    Sorting sorting(manifest);
    sorting.Visit(assetBundleName);
    return std::move(sorting.sorted);
}

}  // namespace Model
