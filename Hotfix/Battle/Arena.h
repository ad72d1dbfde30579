#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneObject.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

// The scene of a battle and the positions of its units: anchors of the level's template and of both sides'
// location templates. Unloads the location templates when it is destroyed.
class Arena {
public:
    using SceneObject = Engine::SceneObject;

    Arena() = default;
    ~Arena();
    Arena(const Arena&) = delete;

    // Loads the scene, with its progress in the loading window. Returns false if the scene can't be shown.
    Engine::Task<bool> Enter(int levelId, int levelType, bool isBossBattle);

    // `location` counts from 1. Returns the middle of the side if its formation has no such position.
    const Engine::Transform& PlaceOf(int location, int faction) const;
    const Engine::Transform& BossPlace() const;
    Engine::Vector3 Middle() const { return Anchor("BattleCenterPos").Position(); }
    SceneObject* MiddleOf(int faction) const;  // for a boss, his own position
    // Returns the boss's spot nearest to `point`, a part of him that is attacked. Returns `point` if there is none.
    Engine::Vector3 SpotNear(Engine::Vector3 point) const;
    const scene_info_proto& Row() const { return *row; }
    // Plays a clip that moves the camera, then calls `then`; immediately if `clip` is empty.
    void PlayCamera(const std::string& clip, std::function<void()> then) const;

private:
    const Engine::Transform& Anchor(std::string_view name) const;
    SceneObject* LoadLocations(const char* name, std::string_view anchor);

    const scene_info_proto* row = nullptr;
    bool hasBoss = false;
    Engine::Handle<SceneObject> anchors, camera;
    Engine::Handle<SceneObject> locations[2];  // by faction
    std::vector<std::string> bundles;
    std::vector<std::int64_t> effects;
};

}  // namespace Hotfix
