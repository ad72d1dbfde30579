#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/View/SceneChangeComponent.h"

namespace Model {

// A scene to change to.
struct MapData {
    std::string SceneName;   // its bundle has the same name
    std::string PrefabName;  // a template to add to the scene, and its bundle; may be empty
};

// The current scene, with the instance of its template. The scene owns that.
class Map : public Entity {
public:
    void Awake(Engine::SceneObject* placed, MapData data);

    Engine::SceneObject* MapPrefab() const { return mapPrefab.Get(); }
    // Finds a descendant of the template's instance by its path.
    Engine::SceneObject* GetConfigTransform(std::string_view path) const;

    std::string SceneName, PrefabName;

private:
    Engine::Handle<Engine::SceneObject> mapPrefab;
};

// Replaces the current scene with another. Keeps the bundles of the current scene loaded.
class MapComponent : public Component, public Singleton<MapComponent> {
public:
    // Releases the old map first. Returns null if the new scene can't be loaded: then that is logged, and
    // there is no map. Also returns null if another change is started before the end of this one.
    Engine::Task<Map*> StartChange(MapData data);
    // The progress of the last load, from 0 to 1.
    float Process() const { return load.Progress(); }
    Map* CurMap() const { return curMap.Get(); }
    // Releases the current map. Its scene stays visible until the next one is loaded.
    void Clean();

    void Update() { load.Update(); }
    void Dispose() override;

private:
    // Releases bundles, unless Keep is called.
    class Loads;
    Engine::Task<Map*> ChangeMapAsync(MapData data);

    Ref<Map> curMap;
    SceneLoad load;
    int change = 0;  // number of changes
};

}  // namespace Model
