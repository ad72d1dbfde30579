#pragma once

#include "Engine/Render/Sprite.h"
#include "Hotfix/Res/ResComponent.h"

namespace Hotfix {

// Everything that a window and its widgets load. It takes each bundle once and gives all of them back when
// the window is closed for good. What is missing reads none; a line in the log names it.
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
    // An object template, and a new instance of one below the parent, or at the root of the scene.
    Engine::SceneObject* GetPrefab(const std::string& prefabName);
    Engine::SceneObject* GetPrefabInstance(const std::string& prefabName, Engine::SceneObject* parent);
    // The same, with the sprite atlases that `ui_atlas_proto` lists for it.
    Engine::SceneObject* GetUIPrefab(const std::string& prefabName);
    Engine::SceneObject* GetUIPrefabInstance(const std::string& prefabName, Engine::SceneObject* parent);
    Engine::Sprite* GetSprite(std::string_view atlasName, std::string_view spriteName);
    Engine::Texture* GetTexture(std::string_view bundleName, std::string_view texName);
    void LoadUIAtlas(std::string_view prefabName);

    // Beside the frames. They also give none when the parent has gone meanwhile.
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
    // Tells the engine of each atlas that comes (AtlasManagerComponent).
    Engine::Task<> LoadUIAtlasAsync(std::string prefabName);
    // Ahead of its use.
    Engine::Task<> LoadBundle(std::string bundleName);

    void Dispose() override;

private:
    bool Hold(std::string_view bundleName);
    // Outlives the window, to give back what came too late.
    static Engine::Task<bool> HoldAsync(Ref<UIAssetComponent> self, std::string bundleName);

    std::set<std::string, std::less<>> loadedBundles;
    std::set<std::string, std::less<>> missingBundles;  // looked for once
};

}  // namespace Hotfix
