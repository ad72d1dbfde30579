/*
 * Feeds pushes and replies straight into the team components and checks the stored formation, the
 * events raised and the request sent. A fixture loads small tables and three heroes, then each
 * test pushes a team and examines the result. Positions count from 1, with 0 meaning "not in the
 * team", while lists of members are indexed from 0.
 */
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/teams.pb.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Team 1 has type 1 and team 2 has type 2. The event tests rely on this, since only the second
// marks its heroes as busy.
const std::map<std::string, std::string> tables = {
    {"team_proto", "Id  team_type\n1  1\n2  2\n"},
    {"role_proto", "Id\n1001\n"},
    {"role_lv_limit", "Id\n0_0_0\n0_4_0\n"},
    {"role_skill_up", "Id\n1001_0\n"},
    {"class_levelup", "Id\n0\n"},
};

struct Teams : GameRecords {
    Teams() : GameRecords(TestTables(tables)) {
        PushHeroes(
            {Hero("a", 1001, {{2, 100}, {3, 4}}), Hero("b", 1001, {{2, 30}}), Hero("c", 1001, {{2, 5}})});
        // Recording begins after the heroes are pushed. Recorded() also empties the record, so
        // each check sees just the events since the last one.
        Record(EventIdType::UPDATE_TEAM);
        Record(EventIdType::UPDATE_TEAM_MEMBER);
    }
    using Members = std::vector<std::pair<int, std::string>>;
    void PushTeam(int id, const Members& members) {
        update_team_s2c push;
        push.add_teams()->set_team_id(id);
        for (const auto& [pos, sid] : members) {
            team_member_info& member = *push.mutable_teams(0)->add_members();
            member.set_pos(pos);
            member.set_id(sid);
        }
        Push(push);
    }
    // A dash marks an empty position, so heroes at 1 and 5 read "a---b".
    static std::string Of(const TeamData& team) {
        std::string all;
        for (const std::string& sid : team.GetAllMembers()) all += sid.empty() ? "-" : sid;
        return all;
    }
    // Refers to the live team, so later pushes show through it. The base class has loaded the
    // tables before this is bound.
    TeamData& main = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN);
};

}  // namespace

TEST_F(Teams, IgnoreUnknownHeroesAndPositions) {
    EXPECT_EQ(main.GetFirstEmptyPos(), 1);
    PushTeam(1, {{1, "a"}, {2, "nobody's"}, {9, "b"}, {0, "b"}, {5, "b"}, {4, "c"}});
    EXPECT_EQ(Of(main), "a---b") << "the sixth entry is one too many";
    // A push changes the positions it names and keeps the others: 1 is cleared by the empty id, 2
    // gets c, and b stays at 5.
    PushTeam(1, {{1, ""}, {2, "c"}});
    EXPECT_EQ(Of(main), "-c--b");
    EXPECT_EQ(Recorded(), "UpdateTeam() UpdateTeam() ") << "an attacking team makes nobody busy";
    EXPECT_EQ(main.GetPosByRoleSid("b"), 5);
    EXPECT_EQ(main.GetPosByRoleSid("a"), 0);
}

TEST_F(Teams, HeroesOfADefendingTeamAreInUse) {
    PushTeam(2, {{1, "a"}});
    EXPECT_EQ(Recorded(), "UpdateTeamMember(a,1) UpdateTeam() ");
    PushTeam(2, {{1, "b"}});
    // The newcomer is reported with 1 before the replaced hero with 0, and the team's own event
    // follows both.
    EXPECT_EQ(Recorded(), "UpdateTeamMember(b,1) UpdateTeamMember(a,0) UpdateTeam() ");
    EXPECT_TRUE(RoleHelper::IsRoleInTeamBySid("b"));
    EXPECT_FALSE(RoleHelper::IsRoleInTeamBySid("a"));
}

TEST_F(Teams, AVanishedHeroFreesItsPosition) {
    PushTeam(1, {{1, "a"}, {2, "b"}, {3, "c"}});
    PushHeroes({Hero("b", 0)});
    EXPECT_EQ(main.GetHangMembers().size(), 2u);
    EXPECT_EQ(main.GetHangMembers()[0].star(), 4);
    EXPECT_EQ(TeamHelper::GetTeamLeaderPos(main.GetAllTeamMembers()), 1);
    EXPECT_EQ(main.GetMemberCount(), 3);
    // Asking for the power drops the vanished hero, so the count is 3 before this call and 2 after
    // it. The sum is 100 + 5, without b's 30.
    EXPECT_EQ(main.GetTeamFightPower(), 105);
    EXPECT_EQ(main.GetMemberCount(), 2);
}

TEST_F(Teams, EditingACopyDoesNotChangeTheTeam) {
    PushTeam(1, {{1, "a"}, {2, "b"}});
    TeamDataCache& copy = TeamManagerComponent::Instance().CopyTeamDataCache(1);
    // Traced from "ab---": the move gives "-ba--", leaving position 2 removes b for "--a--", and c
    // joins at 5.
    copy.ChangePosInTeam(1, 3);
    copy.LeaveTeam(2);
    copy.GotoTeam("c", 5);
    EXPECT_EQ(Of(copy), "--a-c");
    EXPECT_TRUE(copy.IsRoleInTeam("c"));
    EXPECT_FALSE(copy.IsRoleInTeam("b"));
    EXPECT_EQ(Of(main), "ab---");
    EXPECT_TRUE(TeamHelper::IsTeamChange(1, copy.GetAllMembers()));
    copy.Dispose();
}

TEST_F(Teams, AFormationIsStoredOnlyIfTheServerAcceptsIt) {
    PushTeam(1, {{1, "a"}, {2, "b"}});
    // The answer captures this by reference, so changing it later turns the same handler from
    // refusing (7) to accepting (200).
    int code = 7;
    std::string sent;
    Answer<set_team_c2s, set_team_s2c>([&](const set_team_c2s& request) {
        sent = std::to_string(request.team());
        for (const auto& member : request.members()) sent += " " + std::to_string(member.pos()) + member.id();
        set_team_s2c reply;
        reply.set_code(code);
        return reply;
    });
    TeamHelper::SendSetTeamRequest(1, {"", "c", "", "", "a"}).Forget();
    EXPECT_EQ(sent, "1 2c 5a") << "occupied positions alone";
    EXPECT_EQ(Of(main), "ab---") << "refused";
    code = 200;
    TeamHelper::SendSetTeamRequest(1, {"", "c", "", "", "a"}).Forget();
    EXPECT_EQ(Of(main), "-c--a");
}
