/*
 * Keeps one formation as an array of sids, where position 1 is index 0, and derives from it the
 * counts, positions, fight power and hero records that others ask for. A team sent by the server
 * or saved by the player enters through UpdateMembers, which checks each entry and, for a
 * defending team, raises an event for each hero that joins or leaves. Edits to a TeamDataCache go
 * through UpdateOneMember instead and raise none. Hero data isn't stored here: it is looked up in
 * RoleComponent by sid at each call.
 */
#include "Hotfix/Adventure/TeamData.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/teams.pb.h"

namespace Hotfix {
namespace {

bool IsPosition(int pos) { return pos >= 1 && pos <= TeamDefine::TEAM_MAX_NUM; }

int StarOf(const CreatureData& role) { return Arithmetic::ToInt(role.GetByKey(AttrKeyDefine::STAR)); }

}  // namespace

void TeamData::Awake(int teamId) {
    id = teamId;
    isDefending = ConfigComponent::GetOrEmpty<team_proto>(teamId).team_type == TeamDefine::TEAM_TYPE_DEFENSE;
}

void TeamData::UpdateMembers(const Repeated<team_member_info>& memberList) {
    int entries = 0;
    for (const team_member_info& member : memberList) {
        // Skipped entries count too: of seven entries, the last two are ignored even if the first
        // had an invalid position.
        if (++entries > TeamDefine::TEAM_MAX_NUM) break;
        // Skipping an unchanged sid keeps the events balanced. If the same team arrives twice, its
        // heroes must not be counted twice.
        if (!IsPosition(member.pos()) || GetMemberByPos(member.pos()) == member.id()) continue;
        if (!member.id().empty() && !RoleComponent::Instance().GetCreatureData(member.id())) continue;
        const std::string old = UpdateOneMember(member.pos(), member.id());
        if (!isDefending) continue;
        // When heroes "a" and "b" swap positions, each gets one event with true and one with
        // false, so the sum for both is unchanged.
        if (!member.id().empty()) Game::EventSystem().Run(EventIdType::UPDATE_TEAM_MEMBER, member.id(), true);
        if (!old.empty()) Game::EventSystem().Run(EventIdType::UPDATE_TEAM_MEMBER, old, false);
    }
}

std::string TeamData::UpdateOneMember(int pos, std::string sid) {
    return IsPosition(pos) ? std::exchange(members[static_cast<std::size_t>(pos - 1)], std::move(sid)) : "";
}

const std::string& TeamData::GetMemberByPos(int pos) const {
    // It is static because a reference is returned, which must outlive the call.
    static const std::string nobody;
    return IsPosition(pos) ? members[static_cast<std::size_t>(pos - 1)] : nobody;
}

std::vector<TeamMemberData> TeamData::GetAllTeamMembers() const {
    std::vector<TeamMemberData> all;
    for (const std::string& sid : members) {
        const CreatureData* role = RoleComponent::Instance().GetCreatureData(sid);
        // The size before the insertion is the index of this member, so adding 1 gives its
        // position. Free positions are included, which keeps the result at five entries.
        all.push_back(
            {sid, role ? role->Tid() : 0, static_cast<int>(all.size()) + 1, role ? StarOf(*role) : 0});
    }
    return all;
}

std::vector<hang_member> TeamData::GetHangMembers() const {
    std::vector<hang_member> hanging;
    for (const TeamMemberData& member : GetAllTeamMembers()) {
        // A Tid of 0 covers both a free position and a sid whose hero isn't found.
        if (member.Tid == 0) continue;
        hang_member& hang = hanging.emplace_back();
        hang.set_tid(member.Tid);
        hang.set_pos(member.Pos);
        hang.set_star(member.Star);
    }
    return hanging;
}

int TeamData::GetMemberCount() const {
    return static_cast<int>(
        std::ranges::count_if(members, [](const std::string& sid) { return !sid.empty(); }));
}

int TeamData::GetPosByRoleSid(const std::string& sid) const {
    const auto found = std::ranges::find(members, sid);
    return found == members.end() ? 0 : static_cast<int>(found - members.begin()) + 1;
}

int TeamData::GetFirstEmptyPos() const {
    // Free positions hold an empty sid, so the search for one finds the lowest of them. With
    // heroes at 1 and 2 only, the result is 3.
    const int pos = GetPosByRoleSid("");
    return pos == 0 ? -1 : pos;
}

std::int64_t TeamData::GetTeamFightPower() {
    std::int64_t sum = 0;
    for (std::string& sid : members) {
        if (sid.empty()) continue;
        const CreatureData* role = RoleComponent::Instance().GetCreatureData(sid);
        if (role) {
            sum = Arithmetic::Add(sum, role->GetByKey(AttrKeyDefine::FIGHT_POWER));
        } else {
            sid.clear();
        }
    }
    return sum;
}

void TeamDataCache::Awake(TeamData* team) {
    TeamData::Awake(team->TeamId());
    members = team->GetAllMembers();
}

void TeamDataCache::ChangePosInTeam(int pos1, int pos2) {
    // The inner call puts the hero of pos2 into pos1 and returns the one who was there, whom the
    // outer call puts into pos2. With "a" at 1 and nobody at 3, "a" moves to 3 and 1 becomes free.
    UpdateOneMember(pos2, UpdateOneMember(pos1, GetMemberByPos(pos2)));
}

}  // namespace Hotfix
