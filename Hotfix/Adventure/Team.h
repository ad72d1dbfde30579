#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// The heroes who walk through an exploration scene, one after another behind their leader, whom the camera
// follows.
class Team : public Entity {
public:
    // Puts them where the anchor stands, all hidden. Heroes without a look are passed over.
    static Engine::Task<> CreateSelfTeam(Ref<Team> self, std::vector<TeamMemberData> infos,
                                         Engine::Handle<Engine::SceneObject> anchor);
    void Dispose() override;

    Body* Leader() const { return members.empty() ? nullptr : members.front(); }
    const std::vector<Body*>& Members() const { return members; }
    void ShowTeamMemebers() const;
    void HideTeamMemebers() const;
    // The leader goes where the player pulls, as he sees it: up is where the camera looks.
    void ControlCreatureMove(Engine::Vector2 dir) const;
    void StopControlCreatureMove() const;
    // The others set off behind the leader, one by one. Only the last of these walks goes on.
    Engine::Task<> StartMembersMove(Engine::Vector3 destination);

private:
    std::vector<Body*> members;  // in the order of their positions
    Engine::CancellationSource walk;
};

// Leads a team from room to room. In each it vanishes for a while in the dust of a fight.
class TeamAutoExploreComponent : public Component {
public:
    void Awake();
    void Dispose() override;
    void Update(int frameTime);

    void SetAutoExplore(bool on);
    void PauseAutoExplore() { isPause = true; }
    // A fight that was going on ends at once.
    void ResumeAutoExplore();

private:
    enum class State { None, Running, Fighting, Exploring, End };
    Engine::SceneObject* FindNextRoom();
    void Arrive(Engine::SceneObject& room);

    Team* team = nullptr;
    State state = State::None;
    bool isPause = false;
    std::vector<const Engine::SceneObject*> visited;  // the rooms stay as long as the team
    int fightTime = 0, effectDuration = 0;            // in ms
    std::int64_t fightEffect = 0;
};

}  // namespace Hotfix
