/*
 * Builds the place of a battle and answers where things stand in it. Enter() loads the map, puts
 * both sides' location templates at their anchors, sets up the camera and starts the scene's
 * effects. The position queries need the anchors that it stores, so they must wait until it has
 * returned true. Places are found by object name, often with a fallback to a more general one. The
 * destructor releases what Enter() recorded.
 */
#include "Hotfix/Battle/Arena.h"

#include "Engine/Core/Application.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Res/ResComponent.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/MapComponent.h"

namespace Hotfix {

Arena::~Arena() {
    // The loaded objects are destroyed before the prefabs they came from are unloaded.
    for (const auto& location : locations) {
        if (location) location->Destroy();
    }
    // This component and the effects may already be gone when the arena is destroyed, so both are
    // tested first.
    if (ResComponent::InstanceOrNone()) {
        for (const std::string& bundle : bundles) PrefabHelper::UnloadPrefab(bundle);
    }
    if (auto* const shown = Model::EffectComponent::InstanceOrNone()) {
        for (const std::int64_t effect : effects) shown->RemoveEffect(effect);
    }
}

Engine::Task<bool> Arena::Enter(int levelId, int levelType, bool isBossBattle) {
    hasBoss = isBossBattle;
    row = &ConfigComponent::GetOrEmpty<scene_info_proto>(LevelHelper::GetLevelBattleId(levelId, levelType));
    auto& scenes = Model::MapComponent::Instance();
    const Model::Map* const map =
        co_await scenes.StartChange({row->scene_name, LevelHelper::GetLevelBattlePrefab(levelId, levelType)});
    // At this point the row is set but the anchors aren't: Row() can be used, the position queries
    // can't.
    if (!map || !map->MapPrefab()) co_return false;
    anchors = map->MapPrefab();
    // PlaceOf() and MiddleOf() read slot 0 for FACTION_1 and slot 1 otherwise, so the constants
    // must match these slots.
    locations[BattleDefine::FACTION_1] =
        LoadLocations(isBossBattle ? "Team1Location6v1" : "Team1Location6v6", "TeamBattlePos");
    locations[BattleDefine::FACTION_2] = LoadLocations("Team2Location", "EnemyTeamPos");

    const char* const cameraName = isBossBattle ? "BattleInitCamera" : "PVPInitCamera";
    camera = anchors->Find(cameraName);
    auto& view = Model::CameraComponent::Instance();
    view.Clean();  // the previous battle may have been replaced while its camera moved
    view.Init(Anchor(cameraName).Position(), Anchor(cameraName).EulerAngles(),
              static_cast<float>(row->battle_fov), static_cast<float>(row->battle_farclip));
    if (SceneObject* const place = Engine::Application::Current().scene.FindByName("GlobleEffectPos")) {
        for (const int effect : row->scene_effect_list) {
            effects.push_back(Model::EffectComponent::Instance().ShowEffect(effect, place));
        }
    }
    co_return true;
}

void Arena::PlayCamera(const std::string& clip, std::function<void()> then) const {
    // Here `then` runs before PlayCamera() returns, also when the level has no such camera, so
    // callers must be ready for it.
    if (clip.empty() || !camera) return then();
    Model::CameraComponent::Instance().PlayCameraAnim(camera.Get(), clip, std::move(then));
}

Engine::SceneObject* Arena::LoadLocations(const char* name, std::string_view anchor) {
    SceneObject* const loaded = PrefabHelper::LoadPrefab(name);
    if (!loaded) return nullptr;
    // Recorded only after a successful load, so that each load is matched by one unload.
    bundles.emplace_back(name);
    loaded->transform.SetPosition(Anchor(anchor).Position());
    loaded->transform.SetRotation(Anchor(anchor).Rotation());
    return loaded;
}

// Returns the root of the level's template if it has no such anchor.
const Engine::Transform& Arena::Anchor(std::string_view name) const {
    const SceneObject* const found = anchors->Find(name);
    return (found ? found : anchors.Get())->transform;
}

const Engine::Transform& Arena::PlaceOf(int location, int faction) const {
    const SceneObject* const side = locations[faction == BattleDefine::FACTION_1 ? 0 : 1].Get();
    // The side's template failed to load, so its units share the centre of the battle.
    if (!side) return Anchor("BattleCenterPos");
    // For location 4 this tries "front/4", then "back/4"; after that come the side's center and at
    // last the side itself.
    for (const char* const row : {"front/", "back/"}) {
        if (const SceneObject* const found = side->Find(row + std::to_string(location)))
            return found->transform;
    }
    const SceneObject* const center = side->Find("center");
    return (center ? center : side)->transform;
}

Engine::SceneObject* Arena::MiddleOf(int faction) const {
    // Unlike PlaceOf(), this has no final fallback and can return null, which callers must handle.
    if (hasBoss && faction != BattleDefine::FACTION_1) return anchors->Find("BossBattlePos");
    const SceneObject* const side = locations[faction == BattleDefine::FACTION_1 ? 0 : 1].Get();
    return side ? side->Find("center") : nullptr;
}

const Engine::Transform& Arena::BossPlace() const { return Anchor("BossBattlePos"); }

Engine::Vector3 Arena::SpotNear(Engine::Vector3 point) const {
    const SceneObject* const boss = anchors->Find("BossBattlePos");
    std::optional<Engine::Vector3> nearest;
    for (const SceneObject* const spot : boss ? boss->Children() : std::vector<SceneObject*>()) {
        const Engine::Vector3 place = spot->transform.Position();
        // The strict comparison keeps the first of equally near spots: distances of 5, 3 and 3
        // choose the second.
        if (!nearest || (place - point).Length() < (*nearest - point).Length()) nearest = place;
    }
    return nearest.value_or(point);
}

}  // namespace Hotfix
