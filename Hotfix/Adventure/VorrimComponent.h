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
    // Whether a scene has only the player's team, or those of other players too.
    static constexpr int SINGLE_PLAYER = 0, MULTI_PLAYER = 1;
    // Status of a team in a shared scene
    static constexpr int STATUS_NONE = 0, STATUS_IDLE = 1, STATUS_RUN = 2, STATUS_BATTLE = 3,
                         STATUS_LEAVE = 4;
};

// The exploration scene of a main level, through which the player's team walks, behind the window
// "UILevelChoose". There is one at a time: "StartVorrim" replaces it; "EndVorrim" and each battle end it.
//
// The scene's template has "TeamBornPos", with the start positions and the camera's initial view for each,
// and "BossBornPos", with the rooms in which the team fights.
//
// A shared scene also has the teams of other players. The player controls his own there, bosses don't attack
// it, and a lost connection ends the scene. No message starts one yet.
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
    // Loads the scene and lets the team explore it on its own, or controlled by the player. Then it also has
    // the level's bosses, until he has passed the level. Missing rows and assets are logged and left out.
    Engine::Task<> CreateVorrim(bool isAutoExplore);
    // Pause and resume the automatic exploration while the scene is hidden.
    void Pasuse() const;
    void Resume() const;

    // Called by the joystick. The direction is relative to the screen.
    void ControlCreatureMove(Engine::Vector2 dir) const;
    void StopControlCreatureMove() const;
    // Also releases the joystick.
    void ForceStopCreatureMove() const;

    Team* SelfTeam() const;  // null while the scene loads
    Body* Leader() const;    // of that team; null until it has heroes
    void ChangeTeamMember(std::vector<TeamMemberData> infos) const;

    // Another player's team appears at the start position of the player's own, or leaves.
    Engine::Task<> AddOneOtherTeam(std::string memberId, std::vector<TeamMemberData> infos);
    void RemoveOneOtherTeam(std::string_view memberId);
    // Tells the other players that this team leaves.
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
    Engine::Handle<Engine::SceneObject> sky;  // moves with the camera
};

class StartVorrimEvent : public AEvent<int, int> {
    void Run(int levelId, int levelType) override;
};
class EndVorrim_Event : public AEvent<> {
    void Run() override;
};
// Leaves a shared scene after a reconnect, as the changes by other players in the meantime are unknown.
class OnReconnected : public AEvent<> {
    void Run() override;
};
class VorrimStopMove : public AEvent<> {
    void Run() override;
};
// Opens the window of a scene that has loaded.
class Vorrim_Event : public AEvent<bool> {
    void Run(bool isAutoExplore) override;
};

}  // namespace Hotfix
