#pragma once

#include "Engine/Render/Sprite.h"
#include "Hotfix/Res/ResComponent.h"

namespace Hotfix {

// Loads assets for a window and its widgets. Holds each bundle once, and releases all when the window is
// disposed. Missing assets are logged and returned as null.
class UIAssetComponent : public Component {
public:
    template <class T>
    T* GetAsset(std::string_view bundleName, std::string_view assetName) {
        return Hold(bundleName) ? ResComponent::Instance().GetAsset<T>(bundleName, assetName) : nullptr;
    }
    template <class T>
    T* GetAsset(std::string_view bundleAndAssetName) {
        return GetAsset<T>(bundleAndAssetName, bundleAndAssetName);
    }
    // An object template; an instance of one below `parent`, or at the root of the scene if that is null
    Engine::SceneObject* GetPrefab(const std::string& prefabName);
    Engine::SceneObject* GetPrefabInstance(const std::string& prefabName, Engine::SceneObject* parent);
    // The same, but also loads the sprite atlases that `ui_atlas_proto` lists for the template
    Engine::SceneObject* GetUIPrefab(const std::string& prefabName);
    Engine::SceneObject* GetUIPrefabInstance(const std::string& prefabName, Engine::SceneObject* parent);
    Engine::Sprite* GetSprite(std::string_view atlasName, std::string_view spriteName);
    Engine::Texture* GetTexture(std::string_view bundleName, std::string_view texName);
    void LoadUIAtlas(std::string_view prefabName);

    // In the background. Also return null if `parent` has been destroyed in the meantime.
    template <class T>
    Engine::Task<T*> GetAssetAsync(std::string bundleName, std::string assetName) {
        const bool held = co_await HoldAsync(this, bundleName);
        co_return held ? ResComponent::Instance().GetAsset<T>(bundleName, assetName) : nullptr;
    }
    Engine::Task<Engine::SceneObject*> GetPrefabAsync(std::string prefabName);
    Engine::Task<Engine::SceneObject*> GetPrefabInstanceAsync(std::string prefabName,
                                                              Engine::Handle<Engine::SceneObject> parent);
    Engine::Task<Engine::SceneObject*> GetUIPrefabInstanceAsync(std::string prefabName,
                                                                Engine::Handle<Engine::SceneObject> parent);
    Engine::Task<Engine::Texture*> GetTextureAsync(std::string bundleName, std::string texName);
    // Notifies the engine of each loaded atlas (AtlasManagerComponent).
    Engine::Task<> LoadUIAtlasAsync(std::string prefabName);
    // Loads a bundle before it is needed.
    Engine::Task<> LoadBundle(std::string bundleName);

    void Dispose() override;

private:
    bool Hold(std::string_view bundleName);
    // Static, so that it can release a bundle that is loaded after the window was disposed.
    static Engine::Task<bool> HoldAsync(Ref<UIAssetComponent> self, std::string bundleName);

    std::set<std::string, std::less<>> loadedBundles;
    std::set<std::string, std::less<>> missingBundles;  // not tried again
};

}  // namespace Hotfix
