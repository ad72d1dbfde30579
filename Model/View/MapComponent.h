#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneObject.h"
#include "Model/View/SceneChangeComponent.h"

namespace Model {

// A scene to change to.
struct MapData {
    std::string SceneName;   // its bundle has the same name
    std::string PrefabName;  // a template, and its bundle, that is put into the scene; may be empty
};

// The scene that is shown, with its template's copy. That belongs to the scene and goes with it.
class Map : public Entity {
public:
    void Awake(Engine::SceneObject* placed, MapData data);

    Engine::SceneObject* MapPrefab() const { return mapPrefab.Get(); }
    // Below the template's copy, by a path of names.
    Engine::SceneObject* GetConfigTransform(std::string_view path) const;

    std::string SceneName, PrefabName;

private:
    Engine::Handle<Engine::SceneObject> mapPrefab;
};

// Puts one scene in the place of another. What a scene needs is loaded while it is the current one.
class MapComponent : public Component, public Singleton<MapComponent> {
public:
    // The old map and its bundles are released first. None when the new scene can't be shown, which is
    // logged: then there is no map. A change that another one overtakes ends with none, too.
    Engine::Task<Map*> StartChange(MapData data);
    // Of the scene that is being loaded, or was last, from 0 to 1.
    float Process() const { return load.Progress(); }
    Map* CurMap() const { return curMap.Get(); }
    // Releases the current map. What is seen of it stays until the next scene comes.
    void Clean();

    void Update() { load.Update(); }
    void Dispose() override;

private:
    // Bundles that are given back unless somebody keeps them.
    class Loads;
    Engine::Task<Map*> ChangeMapAsync(MapData data);

    Ref<Map> curMap;
    SceneLoad load;
    int change = 0;  // number of the last one
};

}  // namespace Model
