#pragma once

#include "Engine/Assets/Bundle.h"
#include "Engine/Async/Completion.h"
#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneGraph.h"
#include "Model/Core/HostLayer.h"

namespace Engine {
class BundleManifest;
}

namespace Model {

// The assets that are created while a bundle is loaded. Others are created on first use.
enum class Preload { None, All };

// Loads and releases all asset bundles. Bundles are reference-counted: a load counts for the bundle and
// everything it needs, and an unload of the same name reverts that. A bundle's assets are destroyed with it.
//
// Names have no suffix, and their case doesn't matter: "UILoadingRes". Errors throw exceptions; a failed load
// changes no counts. Main thread only.
class ResourcesComponent : public Component, public Singleton<ResourcesComponent> {
public:
    void LoadBundle(std::string_view assetBundleName, Preload preload = Preload::None);
    // Loads asynchronously, one bundle after the other.
    Engine::Task<> LoadBundleAsync(std::string assetBundleName, Preload preload = Preload::All);
    void UnloadBundle(std::string_view assetBundleName);
    bool IsLoadedBundle(std::string_view assetBundleName) const;

    // The same for a single bundle without its dependencies, by its full name.
    void LoadOneBundle(std::string_view assetBundleName, Preload preload = Preload::All);
    Engine::Awaitable<> LoadOneBundleAsync(std::string assetBundleName, Preload preload = Preload::None);
    void UnloadOneBundle(std::string_view assetBundleName);

    // Unloads everything regardless of the counts, to replace changed content. Nothing may use the old
    // content or be loading.
    void UnloadAll();
    bool IsLoading() const { return !loadings.empty(); }

    // Returns an asset of a loaded bundle, or null if it has none with this name and type.
    template <class T = Engine::Object>
    T* GetAsset(std::string_view bundleName, std::string_view assetName) const {
        return BundleOf(bundleName, assetName).Get<T>(assetName);
    }
    // For bundles that are named after their only asset.
    template <class T = Engine::Object>
    T* GetAsset(std::string_view bundleAndAssetName) const {
        return GetAsset<T>(bundleAndAssetName, bundleAndAssetName);
    }
    // Creates an instance of a template. Throws std::runtime_error if there is none.
    Engine::SceneObject& Instantiate(std::string_view bundleName, std::string_view assetName,
                                     Engine::SceneObject* parent = nullptr) const;

    // The dependencies of all bundles. Set by the content update.
    static Engine::Handle<Engine::BundleManifest> AssetBundleManifestObject;

    // Returns a line for each loaded bundle: its name and reference count.
    std::string DebugString() const;

    void Update();
    void Dispose() override;

private:
    struct ABInfo {
        std::unique_ptr<Engine::Bundle> AssetBundle;
        int RefCount = 0;
        // The loading order of the bundle with its dependencies. Stored, because a newer manifest must not
        // change what an unload releases.
        std::vector<std::string> order;
    };
    // A pending load. Further loads of the same bundle wait for it.
    struct Loading {
        bool IsFinished();

        std::unique_ptr<Engine::BundleRequest> request;
        std::unique_ptr<Engine::Bundle> bundle;  // null if it couldn't be loaded
        std::unique_ptr<Engine::AssetRequest> assets;
        Preload preload = Preload::None;
        int references = 0;
        Engine::Completion<> done;
    };

    bool FinishLoadings();  // returns false if there were none
    ABInfo* Find(const std::string& key);
    std::vector<std::string> LoadOrderOf(const std::string& key) const;
    // Unloads the first `loaded` bundles of the order.
    void UnloadFirst(const std::vector<std::string>& order, std::size_t loaded);
    Engine::Bundle& BundleOf(std::string_view bundleName, std::string_view assetName) const;

    std::map<std::string, ABInfo, std::less<>> bundles;
    std::map<std::string, Loading> loadings;
};

}  // namespace Model
