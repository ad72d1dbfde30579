/*
 * Holds the player's formations by id, creates each on first access, and exchanges them with the
 * server. Lists from the server, whether pushed or requested, pass through UpdateTeamList, which
 * updates each team and then raises one event for all. A team that the player saves is stored by
 * UpdateTeamMember, and only after the server has replied. TeamHelper's requests look the manager
 * up again after waiting, as it may be gone by then.
 */
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/teams.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

void TeamManagerComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    // The map is emptied before the teams are disposed, so it never holds a disposed one.
    for (const auto& [id, team] : std::exchange(teamsData, {})) team->Dispose();
}

TeamData& TeamManagerComponent::GeTTeamData(int teamId) {
    const auto found = teamsData.find(teamId);
    if (found != teamsData.end()) return *found->second;
    TeamData& team = ComponentFactory::Create<TeamData>(teamId);  // throws if its table can't be read
    // The team is entered only after its creation has succeeded. If that throws, the map is
    // unchanged and the next call tries again.
    teamsData.emplace(teamId, &team);
    return team;
}

void TeamManagerComponent::UpdateTeamList(const Repeated<team_info>& teams) {
    for (const team_info& team : teams) UpdateTeamMember(team);
    // Raised after the loop, so that listeners find all teams of the list updated.
    Game::EventSystem().Run(EventIdType::UPDATE_TEAM);
}

void TeamManagerComponent::UpdateTeamMember(const team_info& team) {
    GeTTeamData(team.team_id()).UpdateMembers(team.members());
}

TeamDataCache& TeamManagerComponent::CopyTeamDataCache(int teamId) {
    return ComponentFactory::Create<TeamDataCache>(&GeTTeamData(teamId));
}

void Team_MsgHandler::Run(std::shared_ptr<const update_team_s2c> message) {
    TeamManagerComponent::Instance().UpdateTeamList(message->teams());
}

void TeamMemberEvent::Run(std::string sid, bool isUp) {
    CreatureData* role = RoleComponent::Instance().GetCreatureData(sid);
    // The attribute serves as a counter: a hero in two defending teams who leaves one goes from 2
    // to 1. A hero who is no longer there has nothing to update.
    if (role)
        role->Update(AttrKeyDefine::POS,
                     Arithmetic::Add<std::int64_t>(role->GetByKey(AttrKeyDefine::POS), isUp ? 1 : -1));
}

int TeamHelper::GetTeamIdByLevelType(int levelType) {
    const level_play_mode* mode = LevelHelper::GetLevelPlayMode(levelType);
    return mode ? mode->team_id : 0;
}

void TeamHelper::OpenRoleTeamUI(int levelType, const std::function<void()>& callback) {
    UIComponent::Instance().Show("UIRoleTeam", GetTeamIdByLevelType(levelType), callback);
}

int TeamHelper::GetTeamLeaderPos(const std::vector<TeamMemberData>& members) {
    // Higher than any position, so the first hero found replaces it. Heroes at 4 and 2 give 2,
    // whatever their order in the list.
    int leader = 999;
    for (const TeamMemberData& member : members) {
        if (member.Tid != 0) leader = std::min(leader, member.Pos);
    }
    return leader;
}

bool TeamHelper::IsTeamChange(int teamId, const TeamMembers& members) {
    // Compares position by position, so two heroes who have swapped places count as a change.
    return TeamManagerComponent::Instance().GeTTeamData(teamId).GetAllMembers() != members;
}

Engine::Task<bool> TeamHelper::SendGetTeamInfoRequest() {
    const get_team_info_c2s request;
    const auto reply = co_await Ask<get_team_info_s2c>(request);
    auto* teams = TeamManagerComponent::InstanceOrNone();
    if (!teams || !reply) co_return false;
    teams->UpdateTeamList(reply->teams());
    co_return true;
}

Engine::Task<bool> TeamHelper::SendSetTeamRequest(int teamId, TeamMembers members) {
    set_team_c2s request;
    request.set_team(teamId);
    // Two lists are built, as UpdateMembers leaves unlisted positions alone. With heroes at 1 and
    // 3, the request has just these two, while `saved` has all five entries, and its empty ids
    // clear 2, 4 and 5 in the stored team.
    team_info saved;
    saved.set_team_id(teamId);
    for (std::size_t i = 0; i < members.size(); ++i) {
        team_member_info& member = *saved.add_members();
        member.set_pos(static_cast<int>(i) + 1);
        member.set_id(members[i]);
        if (!members[i].empty()) *request.add_members() = member;
    }
    const auto reply = co_await Ask<set_team_s2c>(request);
    auto* teams = TeamManagerComponent::InstanceOrNone();
    if (!teams || !reply) co_return false;
    teams->UpdateTeamMember(saved);
    const std::vector<std::string> passed{"UISaveTeamFinsh"};
    Game::EventSystem().Run(EventIdType::GUIDE_PASS, passed);
    co_return true;
}

}  // namespace Hotfix
