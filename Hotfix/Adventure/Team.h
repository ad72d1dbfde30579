#pragma once

#include "Engine/Async/Cancellation.h"
#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Stage/Body.h"

namespace Hotfix {

// The heroes who walk through an exploration scene, one after another behind their leader, whom the camera
// follows. In a scene that players share, those of the others walk without it.
class Team : public Entity {
public:
    // Where it arrives, and whose it is when it isn't the player's own.
    void Awake(const Engine::SceneObject* anchor, std::string memberId = {});
    // Exchanges those who walk for these, without leaving the scene. New ones come where the first one stood.
    // Heroes without a look are passed over. Of several changes at a time the last one counts.
    static Engine::Task<> ChangeTeamMember(Ref<Team> self, std::vector<TeamMemberData> infos);
    void Dispose() override;

    bool IsSelfTeam() const { return memeberId.empty(); }
    const std::string& MemeberId() const { return memeberId; }
    Body* Leader() const { return members.empty() ? nullptr : members.front().body; }
    std::vector<Body*> Members() const;
    void ShowTeamMemebers() const;
    void HideTeamMemebers() const;
    // The leader goes where the player pulls, as he sees it: up is where the camera looks.
    void ControlCreatureMove(Engine::Vector2 dir) const;
    void StopControlCreatureMove() const;
    // The others set off behind the leader, one by one. Only the last of these walks goes on.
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
    bool explores = false;  // before it was changed
};

// Lets the others walk after whoever goes before them, while the player leads the first one.
class TeamFollowComponent : public Component {
public:
    void Update();
};

// How a team fares, for those who share its scene.
struct StatusInfo {
    int Status = 0;  // VorrimDefine
    int RoomIndex = 0;
    Engine::Vector3 Pos;
};

// Knows what a team has told of itself last; no message carries it yet. Others see the dust of its fight.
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

// Leads a team from room to room. In each it vanishes for a while in the dust of a fight.
class TeamAutoExploreComponent : public Component {
public:
    void Awake();
    void Dispose() override;
    void Update(int frameTime);

    void SetAutoExplore(bool on);
    bool IsAutoExploring() const { return state != State::None; }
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
