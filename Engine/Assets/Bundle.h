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

// The content of a ".bundle" file. Assets are found by their exact names and created on first use: object
// templates are SceneObjects (see Instantiate), everything else is an Asset. The bundle owns them; when it is
// destroyed, all handles to them become null. Main thread only.
class Bundle {
public:
    static constexpr std::string_view Suffix = ".bundle";

    // Logs an error and returns null if the file is missing, unreadable or damaged.
    static std::unique_ptr<Bundle> Load(const std::filesystem::path& file);
    static std::unique_ptr<Bundle> FromBytes(const std::string& name, const std::string& bytes);
    // Reads the file on another thread.
    static std::unique_ptr<BundleRequest> LoadAsync(const std::filesystem::path& file);
    ~Bundle();
    Bundle(const Bundle&) = delete;

    bool HoldsScenes() const;
    // Returns null if there is no such asset, or if it is damaged, which is logged.
    Object* Get(std::string_view name) { return Get(name, IsA<Object>); }
    // Assets of different types may have the same name.
    template <class T>
    T* Get(std::string_view name) {
        return dynamic_cast<T*>(Get(name, IsA<T>));
    }
    std::vector<Object*> GetAll();
    std::unique_ptr<AssetRequest> GetAsync(std::string name);
    std::unique_ptr<AssetRequest> GetAllAsync();
    // Creates all assets of the loaded bundle that contains this scene, the scene last. Returns null if there
    // is no such bundle.
    static std::unique_ptr<AssetRequest> PrepareScene(std::string_view name);

    // Searches all loaded bundles.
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

// A bundle that is being loaded. The result of IsDone changes only between frames and in WaitUntil.
class BundleRequest {
public:
    ~BundleRequest();
    bool IsDone();
    // Blocks until the file has been read, at most until the deadline.
    void WaitUntil(std::chrono::steady_clock::time_point deadline);
    // Returns the bundle, or null if it couldn't be loaded. Can be called only once.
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
    float Progress() const;  // fraction of the bundle's assets that have been created, from 0 to 1
    // Null if the bundle has no such asset or was destroyed.
    Object* Result() const { return results.empty() ? nullptr : results.front().Get(); }
    const std::vector<Handle<Object>>& Results() const { return results; }

private:
    friend class Bundle;
    AssetRequest(std::weak_ptr<BundleContent> bundle, std::optional<std::string> name);

    std::weak_ptr<BundleContent> bundle;
    std::optional<std::string> name;  // std::nullopt: all
    std::int64_t checkedIn = -1;      // the last frame in which IsDone was called
    bool done = false;
    std::vector<Handle<Object>> results;
};

}  // namespace Engine
