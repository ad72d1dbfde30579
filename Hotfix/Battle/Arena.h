#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneObject.h"
#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

// The scene of a battle, with the places where its units stand: anchors of the level's template, and of the
// location templates of both sides. They go with it.
class Arena {
public:
    using SceneObject = Engine::SceneObject;

    Arena() = default;
    ~Arena();
    Arena(const Arena&) = delete;

    // Below the loading window, which shows how far it is. False when the scene can't be shown.
    Engine::Task<bool> Enter(int levelId, int levelType, bool isBossBattle);

    // By the number in the formation, from 1; the middle of the side when it has no such place.
    const Engine::Transform& PlaceOf(int location, int faction) const;
    const Engine::Transform& BossPlace() const;
    Engine::Vector3 Middle() const { return Anchor("BattleCenterPos").Position(); }
    SceneObject* MiddleOf(int faction) const;  // a boss' side is where he stands
    // From where a boss is struck: the spot nearest to whom that place belongs.
    Engine::Vector3 SpotBefore(Engine::Vector3 striker) const;
    const scene_info_proto& Row() const { return *row; }
    // Its way begins and ends as the clip says. Without a clip nothing moves.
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
