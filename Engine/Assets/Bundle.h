#pragma once

#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

#include "Engine/Core/Object.h"

namespace Engine {

class AssetRequest;
class BundleRequest;

// The content of one ".bundle" file. Assets are known by their exact names and made when they are first asked
// for: object templates are SceneObjects (see Instantiate), everything else is an Asset of its kind. The
// bundle owns them all; destroying it unloads them, and every handle to them reads none. Main thread only.
class Bundle {
public:
    static constexpr std::string_view Suffix = ".bundle";

    // None, and a line in the log, when the file is missing, unreadable or damaged.
    static std::unique_ptr<Bundle> Load(const std::filesystem::path& file);
    // Reads the file beside the frames.
    static std::unique_ptr<BundleRequest> LoadAsync(const std::filesystem::path& file);
    ~Bundle();
    Bundle(const Bundle&) = delete;

    bool HoldsScenes() const;
    // None when there is no such asset, or when it is damaged, which is logged.
    Object* Get(std::string_view name) {
        return Get(name, [](const Object&) { return true; });
    }
    // Kinds may share a name.
    template <class T>
    T* Get(std::string_view name) {
        return static_cast<T*>(
            Get(name, [](const Object& object) { return dynamic_cast<const T*>(&object) != nullptr; }));
    }
    std::vector<Object*> GetAll();
    std::unique_ptr<AssetRequest> GetAsync(std::string name);
    std::unique_ptr<AssetRequest> GetAllAsync();

private:
    friend class BundleRequest;
    struct Content;
    explicit Bundle(std::shared_ptr<Content> content);
    Object* Get(std::string_view name, bool (*fits)(const Object&));

    std::shared_ptr<Content> content;
};

// A load that is under way. It becomes done at the beginning of a frame, never within one. Dropping the
// request calls the load off.
class BundleRequest {
public:
    ~BundleRequest();
    bool IsDone() const;
    // The bundle, once; none when it couldn't be loaded.
    std::unique_ptr<Bundle> Take();

private:
    friend class Bundle;
    struct State;
    explicit BundleRequest(std::shared_ptr<State> state);
    std::shared_ptr<State> state;
};

class AssetRequest {
public:
    ~AssetRequest();
    bool IsDone() const;
    // None when the bundle has no such asset, or is gone.
    Object* Result() const;
    std::vector<Object*> Results() const;

private:
    friend class Bundle;
    struct State;
    explicit AssetRequest(std::shared_ptr<State> state);
    std::shared_ptr<State> state;
};

}  // namespace Engine
