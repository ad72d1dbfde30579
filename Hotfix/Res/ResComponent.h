#pragma once

#include <set>

#include "Hotfix/Core/LogicLayer.h"
#include "Model/Res/ResourcesComponent.h"

namespace Hotfix {

// Loads bundles for the game logic. Call UnloadBundle for each one that you have loaded; only bundles that
// all windows share stay loaded. Missing bundles and assets don't throw. Windows use UIAssetComponent.
class ResComponent : public Component, public Singleton<ResComponent> {
public:
    // Loads the bundle and its dependencies. Returns false if that fails.
    bool LoadBundle(std::string_view bundleName);
    // The same in the background. Also prepares all assets of the bundle.
    Engine::Task<bool> LoadBundleAsync(std::string bundleName);
    void UnloadBundle(std::string_view bundleName);

    // Returns null if the bundle isn't loaded or has no such asset.
    template <class T>
    T* GetAsset(std::string_view bundleName, std::string_view assetName) const {
        const auto* host = Model::ResourcesComponent::InstanceOrNone();
        return host && host->IsLoadedBundle(bundleName) ? host->GetAsset<T>(bundleName, assetName) : nullptr;
    }

private:
    bool IsKept(std::string_view bundleName) const { return keptBundles.contains(bundleName); }
    void KeepIfShared(std::string_view bundleName);

    std::set<std::string, std::less<>> keptBundles;
};

// Instantiates object templates for units and battles. Call UnloadPrefab when you destroy an instance.
class PrefabHelper {
public:
    // Returns null if there is no such template; nothing stays loaded then.
    static Engine::SceneObject* LoadPrefab(std::string_view bundleName, std::string_view prefabName);
    static Engine::SceneObject* LoadPrefab(std::string_view name) { return LoadPrefab(name, name); }
    static Engine::Task<Engine::SceneObject*> LoadPrefabAsync(std::string bundleName, std::string prefabName);
    static Engine::Task<Engine::SceneObject*> LoadPrefabAsync(std::string name) {
        return LoadPrefabAsync(name, name);
    }
    static void UnloadPrefab(std::string_view bundleName) {
        ResComponent::Instance().UnloadBundle(bundleName);
    }
};

}  // namespace Hotfix
