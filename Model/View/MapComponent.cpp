/*
 * Changes scenes in a coroutine that first releases the old map's bundles, then loads the scene's
 * bundle, the scene itself and an optional template. StartChange turns failures into a logged
 * null, but passes cancellation on. After each wait, ChangeMapAsync compares its own number with
 * `change` and gives up if a newer call has taken over. Until the new Map exists, a Loads guard
 * holds the bundles; afterwards the Map's names tell Clean what to release.
 */
#include "Model/View/MapComponent.h"

#include "Engine/Core/Log.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {

void Map::Awake(Engine::SceneObject* placed, MapData data) {
    mapPrefab = placed;
    SceneName = std::move(data.SceneName);
    PrefabName = std::move(data.PrefabName);
}

Engine::SceneObject* Map::GetConfigTransform(std::string_view path) const {
    return mapPrefab ? mapPrefab->Find(path) : nullptr;
}

namespace {

// Empty scenes are part of the application.
bool HasBundle(const std::string& sceneName) { return sceneName.find("Empty") == sceneName.npos; }

}  // namespace

class MapComponent::Loads {
public:
    Loads() = default;
    Loads(const Loads&) = delete;
    // Also runs when the coroutine is left by an exception.
    ~Loads() {
        auto* const resources = ResourcesComponent::InstanceOrNone();
        for (const std::string& name : names) {
            if (resources) resources->UnloadBundle(name);
        }
    }
    void Add(std::string name) { names.push_back(std::move(name)); }
    void Keep() { names.clear(); }

private:
    std::vector<std::string> names;
};

Engine::Task<Map*> MapComponent::StartChange(MapData data) {
    try {
        co_return co_await ChangeMapAsync(std::move(data));
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (...) {
        Engine::LogCaught("The scene can't be changed");
    }
    co_return nullptr;
}

Engine::Task<Map*> MapComponent::ChangeMapAsync(MapData data) {
    // A first call gets 1; if a second one starts during its wait, `change` becomes 2 and the
    // first returns null at its next check.
    const int ours = ++change;
    Clean();
    auto& resources = ResourcesComponent::Instance();
    Loads loads;
    if (HasBundle(data.SceneName)) {
        // Loading the scene also loads its assets, and reports the progress.
        co_await resources.LoadBundleAsync(data.SceneName, Preload::None);
        // Added once the load has succeeded, so that a failed load isn't followed by an unload.
        loads.Add(data.SceneName);
        if (ours != change) co_return nullptr;
    }
    if (!co_await load.Start(data.SceneName) || ours != change) co_return nullptr;
    Engine::SceneObject* placed = nullptr;
    if (!data.PrefabName.empty()) {
        co_await resources.LoadBundleAsync(data.PrefabName);
        loads.Add(data.PrefabName);
        if (ours != change) co_return nullptr;
        placed = &resources.Instantiate(data.PrefabName, data.PrefabName);
    }
    curMap = &ComponentFactory::Create<Map>(placed, std::move(data));
    // Without this, the guard would unload bundles that the new Map still uses.
    loads.Keep();
    co_return curMap.Get();
}

void MapComponent::Clean() {
    Map* const map = curMap.Get();
    if (!map) return;
    auto& resources = ResourcesComponent::Instance();
    if (HasBundle(map->SceneName)) resources.UnloadBundle(map->SceneName);
    if (!map->PrefabName.empty()) resources.UnloadBundle(map->PrefabName);
    map->Dispose();
}

void MapComponent::Dispose() {
    if (IsDisposed()) return;
    // Clean needs the ResourcesComponent, which may already be gone.
    if (ResourcesComponent::InstanceOrNone()) Clean();
    Component::Dispose();
    load = {};
}

}  // namespace Model
