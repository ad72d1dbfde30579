/*
 * Keeps loaded asset bundles in a map with a reference count for each, so that users share a
 * bundle and it is destroyed with its last reference. LoadBundle and LoadBundleAsync take a
 * reference to a bundle and its dependencies, and UnloadBundle gives them back. Asynchronous loads
 * wait in a second map until Update moves them to the first and resumes the coroutines, so they
 * need Update to run regularly. Dependencies are read from AssetBundleManifestObject, which must
 * be set before.
 */
#include "Model/Res/ResourcesComponent.h"

#include "Engine/Assets/BundleManifest.h"
#include "Engine/Assets/SpriteAtlases.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Format.h"
#include "Model/Res/AssetBundleHelper.h"
#include "Model/Res/PathHelper.h"

namespace Model {
namespace {

// Downloaded files take precedence over the application's own.
std::filesystem::path FileOf(const std::string& bundle) {
    // The files are looked up again at each load, so a new download takes effect once the old
    // bundle is unloaded. PathHelper::In checks the name on both ways, which is why the plain join
    // is enough here.
    const auto updates = PathHelper::AppHotfixResPath();
    if (!updates.empty() && std::filesystem::exists(PathHelper::In(updates, bundle))) return updates / bundle;
    return PathHelper::In(PathHelper::AppResPath(), bundle);
}

[[noreturn]] void FailMissing(std::string_view bundle) {
    throw std::runtime_error(Engine::Format("assets bundle not found: {0}", bundle));
}

std::string NotFound(std::string_view bundle, std::string_view asset) {
    return Engine::Format("not found asset: {0} {1}", bundle, asset);
}

}  // namespace

Engine::Handle<Engine::BundleManifest> ResourcesComponent::AssetBundleManifestObject;

// Prefers the order stored when the bundle was loaded: the manifest may have been replaced since,
// but unloading must give back exactly the references that were taken. A bundle that was loaded
// only as a dependency has no stored order, and the manifest is asked.
std::vector<std::string> ResourcesComponent::LoadOrderOf(const std::string& key) const {
    const auto loaded = bundles.find(key);
    if (loaded != bundles.end() && !loaded->second.order.empty()) return loaded->second.order;
    return AssetBundleHelper::GetSortedDependencies(AssetBundleManifestObject.Get(), key);
}

// Gives back references in the reverse order of loading. If the third of {a, b, c} failed to load,
// loadedCount is 2, so b and then a are unloaded.
void ResourcesComponent::UnloadFirst(const std::vector<std::string>& order, std::size_t loadedCount) {
    while (loadedCount > 0) UnloadOneBundle(order[--loadedCount]);
}

void ResourcesComponent::LoadBundle(std::string_view assetBundleName, Preload preload) {
    const std::string key = AssetBundleHelper::StringToAB(assetBundleName);
    const std::vector<std::string> order = LoadOrderOf(key);
    std::size_t loadedCount = 0;
    try {
        for (; loadedCount < order.size(); ++loadedCount) LoadOneBundle(order[loadedCount], preload);
    } catch (...) {
        UnloadFirst(order, loadedCount);
        throw;
    }
    // The order must contain the bundle itself, or at() would throw.
    bundles.at(key).order = order;
}

Engine::Task<> ResourcesComponent::LoadBundleAsync(std::string assetBundleName, Preload preload) {
    const std::string key = AssetBundleHelper::StringToAB(assetBundleName);
    const std::vector<std::string> order = LoadOrderOf(key);
    std::size_t loadedCount = 0;
    std::exception_ptr failure;
    try {
        for (; loadedCount < order.size(); ++loadedCount) {
            co_await LoadOneBundleAsync(order[loadedCount], preload);
        }
    } catch (const Engine::Cancelled&) {
        throw;  // all bundles were destroyed
    } catch (...) {
        failure = std::current_exception();
    }
    if (failure) {
        UnloadFirst(order, loadedCount);
        std::rethrow_exception(failure);
    }
    bundles.at(key).order = order;
}

void ResourcesComponent::UnloadBundle(std::string_view assetBundleName) {
    if (IsDisposed()) return;
    // This must be a copy, because the stored order is destroyed with the bundle's entry during
    // the loop.
    const std::vector<std::string> order = LoadOrderOf(AssetBundleHelper::StringToAB(assetBundleName));
    UnloadFirst(order, order.size());
}

bool ResourcesComponent::IsLoadedBundle(std::string_view assetBundleName) const {
    return bundles.contains(AssetBundleHelper::StringToAB(assetBundleName));
}

void ResourcesComponent::LoadOneBundle(std::string_view assetBundleName, Preload preload) {
    const std::string key = AssetBundleHelper::BundleNameToLower(assetBundleName);
    ABInfo* info = Find(key);
    if (!info) {
        // The entry is made only after the file was loaded, so that a missing file leaves no entry
        // without a bundle.
        auto bundle = Engine::Bundle::Load(FileOf(key));
        if (!bundle) FailMissing(key);
        info = &bundles[key];
        info->AssetBundle = std::move(bundle);
        Engine::SpriteAtlases::RepeatRequests();
    }
    // This also applies to a bundle that an earlier call loaded without its assets.
    if (preload == Preload::All && !info->AssetBundle->HoldsScenes()) info->AssetBundle->GetAll();
    ++info->RefCount;
}

// Not a coroutine, so the reference is registered before it returns. Callers that want the same
// bundle share one Loading: after three calls, references is 3, and one completion resumes all of
// them.
Engine::Awaitable<> ResourcesComponent::LoadOneBundleAsync(std::string assetBundleName, Preload preload) {
    const std::string key = AssetBundleHelper::BundleNameToLower(assetBundleName);
    if (ABInfo* info = Find(key)) {
        ++info->RefCount;
        Engine::Completion<> done;
        done.SetResult();
        return done.Wait();
    }
    auto found = loadings.find(key);
    if (found == loadings.end()) {
        // The request comes before the entry, so that an exception leaves no entry without a
        // request, which IsFinished would dereference.
        auto request = Engine::Bundle::LoadAsync(FileOf(key));  // throws if the name is invalid
        found = loadings.try_emplace(key).first;
        found->second.request = std::move(request);
    }
    Loading& loading = found->second;
    // Callers may differ in what they want, and the greatest value counts for all. It is read when
    // the file has arrived.
    loading.preload = std::max(loading.preload, preload);
    ++loading.references;
    return loading.done.Wait();
}

void ResourcesComponent::UnloadOneBundle(std::string_view assetBundleName) {
    // Dispose has already destroyed the bundles, so a late release is ignored instead of being
    // reported as an unknown bundle.
    if (IsDisposed()) return;
    const std::string key = AssetBundleHelper::BundleNameToLower(assetBundleName);
    ABInfo* info = Find(key);
    if (!info) throw std::logic_error(Engine::Format("not found assetBundle: {0}", key));
    // A bundle that was loaded twice survives the first call, where the count goes from 2 to 1,
    // and is destroyed by the second.
    if (--info->RefCount == 0) bundles.erase(key);
}

void ResourcesComponent::UnloadAll() {
    // Objects that are destroyed in this frame would otherwise release reloaded bundles at its end.
    Engine::SceneGraph::Current().EndDestructions();
    // Ignores the counts. Loads that are still running aren't stopped and would add their bundles
    // later, so callers that want a clean start wait for them first.
    bundles.clear();
}

Engine::Bundle& ResourcesComponent::BundleOf(std::string_view bundleName, std::string_view assetName) const {
    // Accepts full names, too.
    for (const std::string& key :
         {AssetBundleHelper::StringToAB(bundleName), AssetBundleHelper::BundleNameToLower(bundleName)}) {
        if (const auto loaded = bundles.find(key); loaded != bundles.end())
            return *loaded->second.AssetBundle;
    }
    throw std::logic_error(NotFound(bundleName, assetName) + ", as the bundle isn't loaded");
}

Engine::SceneObject& ResourcesComponent::Instantiate(std::string_view bundleName, std::string_view assetName,
                                                     Engine::SceneObject* parent) const {
    const auto* original = GetAsset<Engine::SceneObject>(bundleName, assetName);
    if (!original) throw std::runtime_error(NotFound(bundleName, assetName));
    return Engine::Instantiate(*original, parent);
}

std::string ResourcesComponent::DebugString() const {
    std::string text;
    for (const auto& [key, info] : bundles) text += Engine::Format("{0}:{1}\n", key, info.RefCount);
    return text;
}

ResourcesComponent::ABInfo* ResourcesComponent::Find(const std::string& key) {
    const auto found = bundles.find(key);
    return found == bundles.end() ? nullptr : &found->second;
}

// Is asked repeatedly until it returns true. The first stage waits for the file and takes the
// bundle, which then marks this stage as done. The second, if wanted, waits for the assets. A
// failed load has no bundle and counts as finished, too.
bool ResourcesComponent::Loading::IsFinished() {
    if (!bundle) {
        if (!request->IsDone()) return false;
        bundle = request->Take();
        if (!bundle || preload == Preload::None || bundle->HoldsScenes()) return true;
        assets = bundle->GetAllAsync();
    }
    return assets->IsDone();
}

void ResourcesComponent::Update() {
    using std::chrono::steady_clock;
    constexpr std::chrono::milliseconds share(12);  // of each frame
    const auto end = steady_clock::now() + share;
    // Coroutines often load one small bundle after the other: with one per frame, a scene would take a
    // second. In stepped time, tests need the steps in between.
    const bool isRealTime = Engine::Application::Current().options.time == Engine::Clock::Mode::Real;
    // A resumed coroutine may start its next load at once, which can then finish in the same
    // frame: if each takes 2 ms, about six fit into the share. A pass that finishes nothing ends
    // the loop, so long loads don't hold up each frame.
    while (FinishLoadings() && isRealTime && steady_clock::now() < end) {
        // All requests wait for the same point in time, so many of them don't extend the share.
        for (const auto& [key, loading] : loadings) loading.request->WaitUntil(end);
    }
}

bool ResourcesComponent::FinishLoadings() {
    // Finished loads leave the map before any coroutine resumes, because a coroutine may start new
    // loads and so change the map.
    std::vector<std::pair<std::string, Loading>> finished;
    for (auto loading = loadings.begin(); loading != loadings.end();) {
        if (loading->second.IsFinished()) {
            finished.emplace_back(loading->first, std::move(loading->second));
            loading = loadings.erase(loading);
        } else {
            ++loading;
        }
    }
    // Set all counts before the first coroutine resumes: it may unload the bundle immediately.
    for (auto& [key, loading] : finished) {
        if (!loading.bundle) continue;
        ABInfo& info = bundles[key];
        if (!info.AssetBundle) info.AssetBundle = std::move(loading.bundle);  // else loaded synchronously
        info.RefCount += loading.references;
        // Zero marks success for the loop below. A failed load keeps its count, which is at least
        // 1.
        loading.references = 0;
        Engine::SpriteAtlases::RepeatRequests();
    }
    for (auto& [key, loading] : finished) {
        // The coroutine resumed before may have disposed of this component. False then also ends
        // the loop in Update.
        if (IsDisposed()) return false;
        if (loading.references == 0) {
            loading.done.SetResult();
            continue;
        }
        // Throwing and catching at once gives waiting coroutines the same error as a synchronous
        // load.
        try {
            FailMissing(key);
        } catch (...) {
            loading.done.SetError(std::current_exception());
        }
    }
    return !finished.empty();
}

void ResourcesComponent::Dispose() {
    if (IsDisposed()) return;
    // Comes first, so that releases caused by clearing the maps find the component disposed and
    // return early.
    Component::Dispose();
    loadings.clear();
    bundles.clear();
}

}  // namespace Model
