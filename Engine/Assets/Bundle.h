#pragma once

#include <chrono>
#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

#include "Engine/Core/Object.h"

namespace Engine {

class AssetRequest;
class BundleContent;
class BundleRequest;

// The content of one ".bundle" file. Assets are known by their exact names and made when they are first asked
// for: object templates are SceneObjects (see Instantiate), everything else is an Asset of its kind. The
// bundle owns them all; destroying it unloads them, and every handle to them reads none. Main thread only.
class Bundle {
public:
    static constexpr std::string_view Suffix = ".bundle";

    // None, and a line in the log, when the file is missing, unreadable or damaged.
    static std::unique_ptr<Bundle> Load(const std::filesystem::path& file);
    static std::unique_ptr<Bundle> FromBytes(const std::string& name, const std::string& bytes);
    // Reads the file beside the frames.
    static std::unique_ptr<BundleRequest> LoadAsync(const std::filesystem::path& file);
    ~Bundle();
    Bundle(const Bundle&) = delete;

    bool HoldsScenes() const;
    // None when there is no such asset, or when it is damaged, which is logged.
    Object* Get(std::string_view name) { return Get(name, IsA<Object>); }
    // Kinds may share a name.
    template <class T>
    T* Get(std::string_view name) {
        return dynamic_cast<T*>(Get(name, IsA<T>));
    }
    std::vector<Object*> GetAll();
    std::unique_ptr<AssetRequest> GetAsync(std::string name);
    std::unique_ptr<AssetRequest> GetAllAsync();
    // All assets of the loaded bundle that holds this scene, the scene last; none when there is no such
    // bundle.
    static std::unique_ptr<AssetRequest> PrepareScene(std::string_view name);

    // From any bundle that is loaded now.
    template <class T>
    static T* Find(std::string_view name) {
        return dynamic_cast<T*>(Find(name, IsA<T>));
    }

private:
    friend class BundleRequest;
    explicit Bundle(std::shared_ptr<BundleContent> content) : content(std::move(content)) {}
    Object* Get(std::string_view name, bool (*fits)(const Object&));
    static Object* Find(std::string_view name, bool (*fits)(const Object&));

    std::shared_ptr<BundleContent> content;
};

// A load that is under way. Whether it is done changes between frames and when it is waited for.
class BundleRequest {
public:
    ~BundleRequest();
    bool IsDone();
    // Holds up the main thread until the end, or until then.
    void WaitUntil(std::chrono::steady_clock::time_point deadline);
    // The bundle, once; none when it couldn't be loaded.
    std::unique_ptr<Bundle> Take();

private:
    friend class Bundle;
    struct State;
    explicit BundleRequest(std::unique_ptr<State> state);
    std::unique_ptr<State> state;
};

class AssetRequest {
public:
    bool IsDone();
    float Progress() const;  // the share of the bundle's assets that are made, from 0 to 1
    // None when the bundle has no such asset, or is gone.
    Object* Result() const { return results.empty() ? nullptr : results.front().Get(); }
    const std::vector<Handle<Object>>& Results() const { return results; }

private:
    friend class Bundle;
    AssetRequest(std::weak_ptr<BundleContent> bundle, std::optional<std::string> name);

    std::weak_ptr<BundleContent> bundle;
    std::optional<std::string> name;  // none: all
    std::int64_t looked = -1;         // the frame in which it was last looked at
    bool done = false;
    std::vector<Handle<Object>> results;
};

}  // namespace Engine
