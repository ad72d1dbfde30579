#pragma once

#include <set>

#include "Hotfix/Core/LogicLayer.h"
#include "Model/Res/ResourcesComponent.h"

namespace Hotfix {

// The game logic's way to the bundles. Who has taken one gives it back with UnloadBundle; those that all
// windows share are taken once and stay. Nothing here throws over a missing bundle or asset. Windows load
// through their UIAssetComponent.
class ResComponent : public Component, public Singleton<ResComponent> {
public:
    // Takes the bundle with what it needs; whether that succeeded.
    bool TakeBundle(std::string_view bundleName);
    // Beside the frames, with all its assets made ready.
    Engine::Task<bool> TakeBundleAsync(std::string bundleName);
    void UnloadBundle(std::string_view bundleName);

    // An asset of a bundle that is loaded; none when it isn't, or holds none of this name and kind.
    template <class T>
    T* GetAsset(std::string_view bundleName, std::string_view assetName) const {
        const auto* host = Model::ResourcesComponent::InstanceOrNone();
        return host && host->IsLoadedBundle(bundleName) ? host->GetAsset<T>(bundleName, assetName) : nullptr;
    }

private:
    bool IsKept(std::string_view bundleName) const { return keptBundles.contains(bundleName); }
    void Taken(std::string_view bundleName);

    std::set<std::string, std::less<>> keptBundles;
};

// Instances of object templates for units and battles. Who destroys one gives its bundle back.
class PrefabHelper {
public:
    // None, and nothing taken, when there is no such template.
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
