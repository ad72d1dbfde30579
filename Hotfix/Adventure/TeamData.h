#pragma once

#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class hang_member;
class team_member_info;

struct TeamDefine {
    static constexpr int TEAM_MAIN = 1;  // main levels and their exploration scenes
    static constexpr int TEAM_PVP = 2;
    static constexpr int TEAM_FRIEND_BOSS = 7;
    static constexpr int TEAM_TYPE_ATTACK = 1;
    static constexpr int TEAM_TYPE_DEFENSE = 2;  // heroes in such a team are in use
    static constexpr int TEAM_MAX_NUM = 5;
    // Number of enemies in each row of the level windows, by LevelRow.battle_type.
    static constexpr int POS_6V1_DISTRIBUTION[] = {1, 4};
    static constexpr int POS_6V6_DISTRIBUTION[] = {2, 4};
};

// Hero sids by position. Free positions are empty strings.
using TeamMembers = std::array<std::string, TeamDefine::TEAM_MAX_NUM>;

// A team member, as battles and scenes need it. `Tid` and `Star` are 0 for a free position.
struct TeamMemberData {
    std::string Sid;
    int Tid = 0, Pos = 0, Star = 0;
};

// One of the player's formations: positions 1 to 5, each with a hero's sid or an empty string. Contains what
// the server has sent and what the player has saved; he edits a copy (TeamDataCache).
class TeamData : public Entity {
public:
    void Awake(int teamId);

    int TeamId() const { return id; }

    // Leaves positions alone that aren't listed. Ignores heroes that the player doesn't have.
    void UpdateMembers(const Repeated<team_member_info>& memberList);
    // Returns the previous sid.
    std::string UpdateOneMember(int pos, std::string sid);
    // Returns an empty string for an invalid position.
    const std::string& GetMemberByPos(int pos) const;
    bool IsHasMemberByPos(int pos) const { return !GetMemberByPos(pos).empty(); }
    // Returns all five sids, by position.
    const TeamMembers& GetAllMembers() const { return members; }

    std::vector<TeamMemberData> GetAllTeamMembers() const;
    // Returns the members whose hero exists.
    std::vector<hang_member> GetHangMembers() const;
    int GetMemberCount() const;
    bool IsNoMember() const { return GetMemberCount() < 1; }
    int GetPosByRoleSid(const std::string& sid) const;  // 0: not in the team
    int GetFirstEmptyPos() const;                       // -1: none is free
    // Returns the sum of all heroes. Clears positions whose hero no longer exists.
    std::int64_t GetTeamFightPower();

private:
    friend class TeamDataCache;
    TeamMembers members;
    int id = 0;
    bool isDefending = false;
};

// A copy of a formation for the player to edit. The code that creates it disposes it.
class TeamDataCache : public TeamData {
public:
    void Awake(TeamData* team);

    // The position must be free.
    void GotoTeam(const std::string& sid, int pos) { UpdateOneMember(pos, sid); }
    void LeaveTeam(int pos) { UpdateOneMember(pos, ""); }
    void ChangePosInTeam(int pos1, int pos2);
    bool IsRoleInTeam(const std::string& sid) const { return !sid.empty() && GetPosByRoleSid(sid) != 0; }
};

}  // namespace Hotfix
