#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Scene/SceneObject.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Stage/Body.h"
#include "Model/View/MapComponent.h"

namespace Hotfix {

class MonstersComponent;
class Team;
struct TeamMemberData;

// The scene of the main level where the player's team walks, behind the window "UILevelChoose". There is one
// at a time: "StartVorrim" makes it in the place of the one before, "EndVorrim" ends it, as each battle does.
//
// The land's template has "TeamBornPos", with places where a team arrives and the camera's first view in
// each, and "BossBornPos" with the rooms in which it fights.
class VorrimComponent : public Component, public Singleton<VorrimComponent> {
public:
    void Awake(int level) { levelId = level; }
    void Dispose() override;
    void LateUpdate();

    int LevelId() const { return levelId; }
    // Loads the scene and lets the team walk, by itself or led by the player. Then the level's bosses wait
    // for him, until he has beaten it. What the tables or the bundles lack is left out, with a line in the
    // log.
    Engine::Task<> CreateVorrim(bool isAutoExplore);
    // The team stays where it is while nobody looks.
    void Pasuse() const;
    void Resume() const;

    // By the player's own hand. The direction is that on the screen.
    void ControlCreatureMove(Engine::Vector2 dir) const;
    void StopControlCreatureMove() const;
    // Also lets go of the stick.
    void ForceStopCreatureMove() const;

    Body* Leader() const;  // of the player's team; none while it is made
    void ChangeTeamMember(std::vector<TeamMemberData> infos) const;

    std::vector<Engine::SceneObject*> Rooms() const;
    std::vector<Body*> Monsters() const;
    void RemoveMonsters(const std::vector<Body*>& deadCreatures) const;

private:
    Engine::SceneObject* Part(std::string_view name) const;
    Engine::Task<> CreateBosses();
    void OnBossJoinVorrim(Body& boss, int room) const;
    void InitCamera(const Engine::SceneObject& bornPlace, int sceneId) const;
    Engine::Task<> InitMapEffect(std::vector<int> effects);

    int levelId = 0;
    Ref<Model::Map> curMap;
    Ref<Team> selfTeam;
    Ref<MonstersComponent> monsters;
    Engine::Handle<Engine::SceneObject> sky;  // far behind everything, wherever the camera is
};

class StartVorrimEvent : public AEvent<int, int> {
    void Run(int levelId, int levelType) override;
};
class EndVorrim_Event : public AEvent<> {
    void Run() override;
};
class VorrimStopMove : public AEvent<> {
    void Run() override;
};
// The scene stands: its window opens.
class Vorrim_Event : public AEvent<bool> {
    void Run(bool isAutoExplore) override;
};

}  // namespace Hotfix
