#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Net/MessageHandler.h"

namespace Hotfix {

class team_info;
class update_team_s2c;

// The player's formations, by id. An id that the server hasn't sent has an empty formation.
class TeamManagerComponent : public Component, public Singleton<TeamManagerComponent> {
public:
    void Dispose() override;

    TeamData& GeTTeamData(int teamId);
    // Raises "UpdateTeam" afterwards.
    void UpdateTeamList(const Repeated<team_info>& teams);
    void UpdateTeamMember(const team_info& team);
    // Returns a copy to edit. The caller disposes it.
    TeamDataCache& CopyTeamDataCache(int teamId);

private:
    std::map<int, TeamData*> teamsData;
};

class Team_MsgHandler : public AMHandler<update_team_s2c> {
    void Run(std::shared_ptr<const update_team_s2c> message) override;
};

// Counts the defending teams that a hero is in.
class TeamMemberEvent : public AEvent<std::string, bool> {
    void Run(std::string sid, bool isUp) override;
};

class TeamHelper {
public:
    static int GetTeamIdByLevelType(int levelType);
    // Opens the formation for a type of levels. `callback` is called once it is saved, to start the battle.
    static void OpenRoleTeamUI(int levelType, const std::function<void()>& callback);
    // Returns the first position with a hero, or 999.
    static int GetTeamLeaderPos(const std::vector<TeamMemberData>& members);
    static bool IsTeamChange(int teamId, const TeamMembers& members);
    // Returns false if the server refuses.
    static Engine::Task<bool> SendGetTeamInfoRequest();
    // Returns true if the server has accepted the team. The stored team is updated then.
    static Engine::Task<bool> SendSetTeamRequest(int teamId, TeamMembers members);
};

}  // namespace Hotfix
