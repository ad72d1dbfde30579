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

struct VorrimDefine {
    // Who walks in a scene: the player's team alone, or those of others too.
    static constexpr int SINGLE_PLAYER = 0, MULTI_PLAYER = 1;
    // What a team does in a shared one
    static constexpr int STATUS_NONE = 0, STATUS_IDLE = 1, STATUS_RUN = 2, STATUS_BATTLE = 3,
                         STATUS_LEAVE = 4;
};

// The scene of the main level where the player's team walks, behind the window "UILevelChoose". There is one
// at a time: "StartVorrim" makes it in the place of the one before, "EndVorrim" ends it, as each battle does.
//
// The land's template has "TeamBornPos", with places where a team arrives and the camera's first view in
// each, and "BossBornPos" with the rooms in which it fights.
//
// A shared scene has room for the teams of others. The player leads his own there; no boss awaits him alone,
// and a lost line ends it. No message brings one yet.
class VorrimComponent : public Component, public Singleton<VorrimComponent> {
public:
    void Awake(int level, int type = VorrimDefine::SINGLE_PLAYER) {
        levelId = level;
        vorrimType = type;
    }
    void Dispose() override;
    void LateUpdate();

    int LevelId() const { return levelId; }
    int VorrimType() const { return vorrimType; }
    bool IsShared() const { return vorrimType == VorrimDefine::MULTI_PLAYER; }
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

    Team* SelfTeam() const;  // none while the land loads
    Body* Leader() const;    // of that team; none while it is made
    void ChangeTeamMember(std::vector<TeamMemberData> infos) const;

    // Another player's team arrives where the own one did, and leaves.
    Engine::Task<> AddOneOtherTeam(std::string memberId, std::vector<TeamMemberData> infos);
    void RemoveOneOtherTeam(std::string_view memberId);
    // The own team tells the others that it goes.
    void SendTeamLeave() const;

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
    int vorrimType = VorrimDefine::SINGLE_PLAYER;
    Ref<Model::Map> curMap;
    Engine::Handle<Engine::SceneObject> teamBornTrans;
    Ref<Team> selfTeam;
    std::vector<Ref<Team>> otherTeams;
    Ref<MonstersComponent> monsters;
    Engine::Handle<Engine::SceneObject> sky;  // far behind everything, wherever the camera is
};

class StartVorrimEvent : public AEvent<int, int> {
    void Run(int levelId, int levelType) override;
};
class EndVorrim_Event : public AEvent<> {
    void Run() override;
};
// What the others did meanwhile in a shared scene is unknown: the player goes on in his own.
class OnReconnected : public AEvent<> {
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
