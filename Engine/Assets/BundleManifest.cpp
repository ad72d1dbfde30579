/*
 * Collects dependencies breadth first, direct ones before indirect ones.
 */
#include "Engine/Assets/BundleManifest.h"

namespace Engine {

std::vector<std::string> BundleManifest::GetAllDependencies(std::string_view bundle) const {
    std::vector<std::string> all;
    const auto add = [&](std::string_view of) {
        const auto found = needs.find(of);
        if (found == needs.end()) return;
        for (const std::string& need : found->second) {
            // Skipping known names also ends cycles.
            if (need != bundle && std::ranges::find(all, need) == all.end()) all.push_back(need);
        }
    };
    add(bundle);
    // The list grows while it is walked. The name is copied, since growing can move the strings.
    for (std::size_t i = 0; i < all.size(); ++i) add(std::string(all[i]));
    return all;
}

}  // namespace Engine
