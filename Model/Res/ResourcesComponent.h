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

// Which assets a load makes ready along with the bundle; the others are made when they are first asked for.
enum class Preload { None, All };

// The one place that loads and releases asset bundles. A bundle stays loaded as long as somebody holds it:
// each load takes it and everything it needs once, each release of the same name gives that back. With a
// bundle go all assets that came from it.
//
// Callers name a bundle without its suffix, in any case: "UILoadingRes". Failures are exceptions; a load that
// fails has taken nothing. Main thread only.
class ResourcesComponent : public Component, public Singleton<ResourcesComponent> {
public:
    void LoadBundle(std::string_view assetBundleName, Preload preload = Preload::None);
    // Beside the frames, one bundle after the other.
    Engine::Task<> LoadBundleAsync(std::string assetBundleName, Preload preload = Preload::All);
    void UnloadBundle(std::string_view assetBundleName);
    bool IsLoadedBundle(std::string_view assetBundleName) const;

    // The same for one bundle by its full name, without what it needs.
    void LoadOneBundle(std::string_view assetBundleName, Preload preload = Preload::All);
    Engine::Awaitable<> LoadOneBundleAsync(std::string assetBundleName, Preload preload = Preload::None);
    void UnloadOneBundle(std::string_view assetBundleName);

    // For content that has changed, once nobody uses the old one and nothing is being loaded: no hold counts
    // any more.
    void UnloadAll();
    bool IsLoading() const { return !loadings.empty(); }

    // An asset of a loaded bundle; none when it holds none of this name and kind.
    template <class T = Engine::Object>
    T* GetAsset(std::string_view bundleName, std::string_view assetName) const {
        return BundleOf(bundleName, assetName).Get<T>(assetName);
    }
    // Most bundles are named after the one asset that they are there for.
    template <class T = Engine::Object>
    T* GetAsset(std::string_view bundleAndAssetName) const {
        return GetAsset<T>(bundleAndAssetName, bundleAndAssetName);
    }
    // A new instance of an object template; throws when there is none.
    Engine::SceneObject& Instantiate(std::string_view bundleName, std::string_view assetName,
                                     Engine::SceneObject* parent = nullptr) const;

    // What the content says about the needs of its bundles, set by the content update.
    static Engine::Handle<Engine::BundleManifest> AssetBundleManifestObject;

    // A line for each loaded bundle: its key and how often it is held.
    std::string DebugString() const;

    void Update();
    void Dispose() override;

private:
    struct ABInfo {
        std::unique_ptr<Engine::Bundle> AssetBundle;
        int RefCount = 0;
        // The bundle behind all that it needs, as the manifest said when it was loaded: a newer manifest must
        // not change what a release gives back.
        std::vector<std::string> order;
    };
    // A load that is under way. Whoever wants the same bundle meanwhile joins in.
    struct Loading {
        bool IsFinished();

        std::unique_ptr<Engine::BundleRequest> request;
        std::unique_ptr<Engine::Bundle> bundle;  // none, too, when it could not be loaded
        std::unique_ptr<Engine::AssetRequest> assets;
        Preload preload = Preload::None;
        int holders = 0;
        Engine::Completion<> done;
    };

    bool FinishLoadings();  // whether there were any
    ABInfo* Find(const std::string& key);
    std::vector<std::string> OrderOf(const std::string& key) const;
    // The first `taken` bundles of the order.
    void GiveBack(const std::vector<std::string>& order, std::size_t taken);
    Engine::Bundle& BundleOf(std::string_view bundleName, std::string_view assetName) const;

    std::map<std::string, ABInfo, std::less<>> bundles;
    std::map<std::string, Loading> loadings;
};

}  // namespace Model
