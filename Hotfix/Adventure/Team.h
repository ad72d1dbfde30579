#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// The heroes in an exploration scene, who walk behind their leader. The camera follows the leader of the
// player's own team, but not those of other players in a shared scene.
class Team : public Entity {
public:
    // `anchor` is the start position, `memberId` the other player's id: empty for the player's own team.
    void Awake(const Engine::SceneObject* anchor, std::string memberId = {});
    // Replaces the heroes without leaving the scene. New ones appear at the leader's position. Skips heroes
    // without a model. If several changes overlap, the last one wins.
    static Engine::Task<> ChangeTeamMember(Ref<Team> self, std::vector<TeamMemberData> infos);
    void Dispose() override;

    bool IsSelfTeam() const { return memeberId.empty(); }
    const std::string& MemeberId() const { return memeberId; }
    Body* Leader() const { return members.empty() ? nullptr : members.front().body; }
    std::vector<Body*> Members() const;
    void ShowTeamMemebers() const;
    void HideTeamMemebers() const;
    // Moves the leader in a direction on the screen: up is away from the camera.
    void ControlCreatureMove(Engine::Vector2 dir) const;
    void StopControlCreatureMove() const;
    // Sends the others after the leader, one by one. Cancels the previous call.
    Engine::Task<> StartMembersMove(Engine::Vector3 destination);

private:
    struct Member {
        std::string sid;
        int position;
        Body* body;
    };
    int Halt();
    void SetOut(bool arrives);

    std::string memeberId;
    std::vector<Member> members;  // in the order of their positions
    Engine::CancellationSource walk;
    Engine::Vector3 place;
    Engine::Quaternion rotation;
    int changes = 0;
    bool explores = false;  // before its heroes were replaced
};

// Lets each hero follow the one in front of him, while the player controls the leader.
class TeamFollowComponent : public Component {
public:
    void Update();
};

// The state of a team, for other players in the same scene.
struct StatusInfo {
    int Status = 0;  // VorrimDefine::STATUS_…
    int RoomIndex = 0;
    Engine::Vector3 Pos;
};

// Stores the last state that the team has sent (no message carries it yet), and shows the dust of its fight.
class TeamStatusSyncComponent : public Component {
public:
    void Dispose() override;
    void SendStatusRequest(const StatusInfo& status) { lastSendStatus = status; }
    const StatusInfo& LastSendStatus() const { return lastSendStatus; }
    void ShowExploreEffect(Engine::SceneObject& place);
    void HideExploreEffect();

private:
    StatusInfo lastSendStatus;
    std::int64_t exploreEffect = 0;
};

// Moves a team from room to room. In each, a cloud of dust hides it for a while, as if it were fighting.
class TeamAutoExploreComponent : public Component {
public:
    void Awake();
    void Dispose() override;
    void Update(int frameTime);

    void SetAutoExplore(bool on);
    bool IsAutoExploring() const { return state != State::None; }
    void PauseAutoExplore() { isPause = true; }
    // Skips the rest of a fight.
    void ResumeAutoExplore();

private:
    enum class State { None, Running, Fighting, Exploring, End };
    Engine::SceneObject* FindNextRoom();
    void Arrive(Engine::SceneObject& room);

    Team* team = nullptr;
    State state = State::None;
    bool isPause = false;
    std::vector<const Engine::SceneObject*> visited;  // the rooms live as long as the team
    int fightTime = 0, effectDuration = 0;            // in ms
    std::int64_t fightEffect = 0;
};

}  // namespace Hotfix
