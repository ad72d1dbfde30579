#pragma once

#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/LogicLayer.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class hang_member;
class team_member_info;

struct TeamDefine {
    static constexpr int TEAM_MAIN = 1;  // main levels, and the heroes who walk on them
    static constexpr int TEAM_PVP = 2;
    static constexpr int TEAM_FRIEND_BOSS = 7;
    static constexpr int TEAM_TYPE_ATTACK = 1;
    static constexpr int TEAM_TYPE_DEFENSE = 2;  // heroes in such a team are in use
    static constexpr int TEAM_MAX_NUM = 5;
    // How many enemies stand in each row of the level windows, by LevelRow.battle_type.
    static constexpr int POS_6V1_DISTRIBUTION[] = {1, 4};
    static constexpr int POS_6V6_DISTRIBUTION[] = {2, 4};
};

// Hero sids by position, the empty text where nobody stands.
using TeamMembers = std::array<std::string, TeamDefine::TEAM_MAX_NUM>;

// One member, as battles and scenes build it. Without a hero `Tid` and `Star` are 0.
struct TeamMemberData {
    std::string Sid;
    int Tid = 0, Pos = 0, Star = 0;
};

// One of the player's formations: five positions, from 1 on, each with a hero's sid or the empty text. What
// the server says and what the player saves arrives here; editing happens on a copy (TeamDataCache).
class TeamData : public Entity {
public:
    void Awake(int teamId);

    int TeamId() const { return id; }

    // Positions that aren't named stay; heroes that the player doesn't have are passed over.
    void UpdateMembers(const Repeated<team_member_info>& memberList);
    // Returns who stood there.
    std::string UpdateOneMember(int pos, std::string sid);
    // Empty for what is no position.
    const std::string& GetMemberByPos(int pos) const;
    bool IsHasMemberByPos(int pos) const { return !GetMemberByPos(pos).empty(); }
    // All five sids, in the order of their positions.
    const TeamMembers& GetAllMembers() const { return members; }

    std::vector<TeamMemberData> GetAllTeamMembers() const;
    // Those whose hero exists.
    std::vector<hang_member> GetHangMembers() const;
    int GetMemberCount() const;
    bool IsNoMember() const { return GetMemberCount() < 1; }
    int GetPosByRoleSid(const std::string& sid) const;  // 0: not in the team
    int GetFirstEmptyPos() const;                       // -1: none is free
    // Of all its heroes. Positions whose hero is gone become free.
    std::int64_t GetTeamFightPower();

private:
    friend class TeamDataCache;
    TeamMembers members;
    int id = 0;
    bool isDefending = false;
};

// A copy of a formation for the player to edit. Whoever asks for it disposes it.
class TeamDataCache : public TeamData {
public:
    void Awake(TeamData* team);

    // Callers put heroes in free positions only.
    void GotoTeam(const std::string& sid, int pos) { UpdateOneMember(pos, sid); }
    void LeaveTeam(int pos) { UpdateOneMember(pos, ""); }
    void ChangePosInTeam(int pos1, int pos2);
    bool IsRoleInTeam(const std::string& sid) const { return !sid.empty() && GetPosByRoleSid(sid) != 0; }
};

}  // namespace Hotfix
