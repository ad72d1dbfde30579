#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class team_info;
class update_team_s2c;

// The player's formations by their id. One that the server never named is empty and stays.
class TeamManagerComponent : public Component, public Singleton<TeamManagerComponent> {
public:
    void Dispose() override;

    TeamData& GeTTeamData(int teamId);
    // Raises "UpdateTeam" in the end.
    void UpdateTeamList(const Repeated<team_info>& teams);
    void UpdateTeamMember(const team_info& team);
    // To edit; whoever asks disposes it.
    TeamDataCache& CopyTeamDataCache(int teamId);

private:
    std::map<int, TeamData*> teamsData;
};

class Team_MsgHandler : public AMHandler<update_team_s2c> {
    void Run(std::shared_ptr<const update_team_s2c> message) override;
};

// Counts in how many defending teams a hero stands.
class TeamMemberEvent : public AEvent<std::string, bool> {
    void Run(std::string sid, bool isUp) override;
};

class TeamHelper {
public:
    static int GetTeamIdByLevelType(int levelType);
    // Lets the player arrange the team for a type of levels; `callback` starts the battle once it is saved.
    static void OpenRoleTeamUI(int levelType, const std::function<void()>& callback);
    // The first position with a hero, 999 without one.
    static int GetTeamLeaderPos(const std::vector<TeamMemberData>& members);
    static bool IsTeamChange(int teamId, const TeamMembers& members);
    static Engine::Task<> SendGetTeamInfoRequest();
    // Whether the server has taken it. The stored team then follows.
    static Engine::Task<bool> SendSetTeamRequest(int teamId, TeamMembers members);
};

}  // namespace Hotfix
