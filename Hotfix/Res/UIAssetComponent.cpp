/*
 * Loads assets for one window and remembers the bundles that it holds, so that Dispose can give
 * them back. Hold and HoldAsync record each bundle as loaded or missing and keep one reference per
 * name, however often the window asks. The getters log a missing asset and return null; those for
 * UI templates first load the atlases listed for the template. The async ones suspend, so the
 * window or the parent object may be gone when they resume.
 */
#include "Hotfix/Res/UIAssetComponent.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Res/AtlasManagerComponent.h"

namespace Hotfix {
namespace {

using Engine::SceneObject;

// Returns the asset unchanged, so that a lookup can be wrapped in place. The names fill the
// placeholders of the text in order.
template <class T>
T* LogMissing(T* asset, std::string_view text, const auto&... names) {
    if (!asset) Log::Error(Engine::Format(text, names...));
    return asset;
}

}  // namespace

bool UIAssetComponent::Hold(std::string_view bundleName) {
    if (loadedBundles.contains(bundleName)) return true;
    // A failed bundle isn't tried again by this component, which avoids repeating a slow load at
    // each request.
    if (missingBundles.contains(bundleName)) return false;
    const bool isLoaded = ResComponent::Instance().LoadBundle(bundleName);
    (isLoaded ? loadedBundles : missingBundles).emplace(bundleName);
    return isLoaded;
}

// Takes a Ref instead of relying on `this`, because the component can be disposed during the wait.
// After the co_await, `self` must be checked before each use.
Engine::Task<bool> UIAssetComponent::HoldAsync(Ref<UIAssetComponent> self, std::string bundleName) {
    if (self->loadedBundles.contains(bundleName)) co_return true;
    if (self->missingBundles.contains(bundleName)) co_return false;
    const bool isLoaded = co_await ResComponent::Instance().LoadBundleAsync(bundleName);
    if (!isLoaded) {
        if (self) self->missingBundles.insert(bundleName);
        co_return false;
    }
    // Of two overlapping loads of one bundle, the first inserts the name and keeps its reference.
    // For the second, `insert` reports false, so it gives its reference back.
    if (self && self->loadedBundles.insert(bundleName).second) co_return true;
    // The window is closed, or another load of this bundle was quicker.
    ResComponent::Instance().UnloadBundle(bundleName);
    // True if the quicker load already holds the bundle for this window, false if the window is
    // closed.
    co_return static_cast<bool>(self);
}

SceneObject* UIAssetComponent::GetPrefab(const std::string& prefabName) {
    return LogMissing(GetAsset<SceneObject>(prefabName), "Prefab:{0} load failed!", prefabName);
}

SceneObject* UIAssetComponent::GetPrefabInstance(const std::string& prefabName, SceneObject* parent) {
    const auto* prefab =
        LogMissing(GetAsset<SceneObject>(prefabName), "prefab is null,name : {0}", prefabName);
    return prefab ? &Engine::Instantiate(*prefab, parent) : nullptr;
}

SceneObject* UIAssetComponent::GetUIPrefab(const std::string& prefabName) {
    // The atlases come first, so that they are loaded when the template's images ask for them.
    LoadUIAtlas(prefabName);
    return GetPrefab(prefabName);
}

SceneObject* UIAssetComponent::GetUIPrefabInstance(const std::string& prefabName, SceneObject* parent) {
    LoadUIAtlas(prefabName);
    return GetPrefabInstance(prefabName, parent);
}

Engine::Sprite* UIAssetComponent::GetSprite(std::string_view atlasName, std::string_view spriteName) {
    const auto* atlas =
        LogMissing(GetAsset<Engine::SpriteAtlas>(atlasName), "Atlas:{0} load failed!", atlasName);
    // A missing atlas has been logged above; a missing sprite is logged by the manager.
    return atlas ? AtlasManagerComponent::Instance().SpriteOf(*atlas, spriteName) : nullptr;
}

Engine::Texture* UIAssetComponent::GetTexture(std::string_view bundleName, std::string_view texName) {
    return LogMissing(GetAsset<Engine::Texture>(bundleName, texName),
                      "BundleName:{0} Texture:{1} load failed!", bundleName, texName);
}

void UIAssetComponent::LoadUIAtlas(std::string_view prefabName) {
    for (const std::string& atlas : AtlasHelper::AtlasesOf(prefabName)) Hold(atlas);
}

Engine::Task<> UIAssetComponent::LoadUIAtlasAsync(std::string prefabName) {
    // A local copy, which stays valid while the loop is suspended.
    const std::vector<std::string> atlases = AtlasHelper::AtlasesOf(prefabName);
    for (const std::string& name : atlases) {
        // An atlas that this window already holds is skipped, and no event is raised for it again.
        if (loadedBundles.contains(name)) continue;
        Engine::SpriteAtlas* const atlas = co_await GetAssetAsync<Engine::SpriteAtlas>(name, name);
        // Leads to AtlasManagerComponent::OnAtlasLoaded, which answers a request that waits for
        // this atlas.
        if (atlas) Game::EventSystem().Run(EventIdType::ATLAS_LOADED, atlas);
    }
}

Engine::Task<SceneObject*> UIAssetComponent::GetPrefabAsync(std::string prefabName) {
    SceneObject* const prefab = co_await GetAssetAsync<SceneObject>(prefabName, prefabName);
    co_return prefab;
}

Engine::Task<SceneObject*> UIAssetComponent::GetPrefabInstanceAsync(std::string prefabName,
                                                                    Engine::Handle<SceneObject> parent) {
    SceneObject* const prefab = co_await GetAssetAsync<SceneObject>(prefabName, prefabName);
    // The parent is checked first: if it was destroyed during the wait, the result is null and
    // nothing is logged, since no asset is at fault.
    if (parent.IsDestroyed() || !LogMissing(prefab, "prefab is null,name : {0}", prefabName))
        co_return nullptr;
    co_return &Engine::Instantiate(*prefab, parent.Get());
}

Engine::Task<SceneObject*> UIAssetComponent::GetUIPrefabInstanceAsync(std::string prefabName,
                                                                      Engine::Handle<SceneObject> parent) {
    // Waits for all atlases before the template is loaded, in the same order as the synchronous
    // version.
    co_await LoadUIAtlasAsync(prefabName);
    SceneObject* const instance = co_await GetPrefabInstanceAsync(prefabName, parent);
    co_return instance;
}

Engine::Task<Engine::Texture*> UIAssetComponent::GetTextureAsync(std::string bundleName,
                                                                 std::string texName) {
    Engine::Texture* const texture = co_await GetAssetAsync<Engine::Texture>(bundleName, texName);
    co_return texture;
}

// Drops the result, so the caller can't see from this task whether the bundle was loaded.
Engine::Task<> UIAssetComponent::LoadBundle(std::string bundleName) { co_await HoldAsync(this, bundleName); }

void UIAssetComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The ResComponent may already be gone, for example at shutdown. Then the names are just
    // dropped.
    auto* resources = ResComponent::InstanceOrNone();
    // Empties the set before the loop, so each bundle is given back once, matching the one
    // reference that was kept for it.
    for (const std::string& bundle : std::exchange(loadedBundles, {})) {
        if (resources) resources->UnloadBundle(bundle);
    }
}

}  // namespace Hotfix
