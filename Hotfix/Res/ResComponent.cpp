/*
 * Loads and releases bundles through the host's ResourcesComponent and turns its exceptions into a
 * false result. Bundles listed in NOT_UNLOAD_BUNDLES go into `keptBundles` after their first load;
 * from then on, loading and unloading them here does nothing. PrefabHelper builds on this to load
 * a bundle and instantiate a template from it.
 */
#include "Hotfix/Res/ResComponent.h"

#include "Hotfix/Res/AssetNames.h"

namespace Hotfix {

void ResComponent::KeepIfShared(std::string_view bundleName) {
    if (std::ranges::count(BundleNameDefine::NOT_UNLOAD_BUNDLES, bundleName)) keptBundles.emplace(bundleName);
}

bool ResComponent::LoadBundle(std::string_view bundleName) {
    if (IsKept(bundleName)) return true;
    try {
        Model::ResourcesComponent::Instance().LoadBundle(bundleName);
        KeepIfShared(bundleName);
        return true;
    } catch (const std::exception&) {
        return false;  // the engine has logged the reason
    }
}

Engine::Task<bool> ResComponent::LoadBundleAsync(std::string bundleName) {
    if (IsKept(bundleName)) co_return true;
    try {
        co_await Model::ResourcesComponent::Instance().LoadBundleAsync(bundleName);
    } catch (const std::exception&) {
        co_return false;
    }
    // If two loads of a shared bundle overlap, both pass the first check and the host counts two
    // references. The first to finish marks the bundle as kept, and the second gives its own
    // reference back. It must ask the host directly, because UnloadBundle of this class skips kept
    // bundles.
    if (IsKept(bundleName)) {
        // Another load has finished in the meantime. Hold only one reference.
        Model::ResourcesComponent::Instance().UnloadBundle(bundleName);
    } else {
        KeepIfShared(bundleName);
    }
    co_return true;
}

void ResComponent::UnloadBundle(std::string_view bundleName) {
    auto* host = Model::ResourcesComponent::InstanceOrNone();
    if (host && !IsKept(bundleName)) host->UnloadBundle(bundleName);
}

namespace {

Engine::SceneObject* InstanceOf(std::string_view bundleName, std::string_view prefabName) {
    auto& resources = ResComponent::Instance();
    const auto* original = resources.GetAsset<Engine::SceneObject>(bundleName, prefabName);
    if (original) return &Engine::Instantiate(*original);
    // The caller gets no instance and so has nothing to unload later; the reference from the load
    // is returned here.
    resources.UnloadBundle(bundleName);
    return nullptr;
}

}  // namespace

Engine::SceneObject* PrefabHelper::LoadPrefab(std::string_view bundleName, std::string_view prefabName) {
    return ResComponent::Instance().LoadBundle(bundleName) ? InstanceOf(bundleName, prefabName) : nullptr;
}

Engine::Task<Engine::SceneObject*> PrefabHelper::LoadPrefabAsync(std::string bundleName,
                                                                 std::string prefabName) {
    const bool isLoaded = co_await ResComponent::Instance().LoadBundleAsync(bundleName);
    co_return isLoaded ? InstanceOf(bundleName, prefabName) : nullptr;
}

}  // namespace Hotfix
