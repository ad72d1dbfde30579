/*
 * Applies random changes to the practice server's player and checks that the client's records
 * follow. In each round the heroes and items are copied on the server side right after the change,
 * then the client runs until Difference() finds nothing. The fixed seed gives the same sequence in
 * every run, so a failing round can be repeated. At the end the team must not name heroes that are
 * gone.
 */
#include <gtest/gtest.h>

#include <random>

#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

namespace {

// Returns the first difference between the client's records and the server's.
std::string Difference(const std::vector<role_info>& heroes, const std::vector<item_info>& items) {
    const auto roster = RoleComponent::Instance().GetRoleList();
    // The sizes are compared first because the loop uses the server's positions to index the
    // client's roster. Both sides must also agree on the order of the heroes.
    if (roster.size() != heroes.size()) return std::to_string(roster.size()) + " heroes";
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        if (roster[i]->Sid != heroes[i].sid()) return roster[i]->Sid;
        // The server's values lead: one that only the client holds goes unnoticed.
        for (const props& each : heroes[i].props()) {
            if (roster[i]->GetByKey(each.k()) != each.v())
                return roster[i]->Sid + "'s " + std::to_string(each.k());
        }
    }
    const auto differs = [](const item_info& item) {
        return GameResHelper::GetItemNum(item.tid()) != item.count();
    };
    const auto item = std::ranges::find_if(items, differs);
    return item == items.end() ? "" : "item " + std::to_string(item->tid());
}

}  // namespace

// Logs in, then sends 200 random pushes: heroes are added, changed and removed, and items gained and spent.
TEST(Pushes, KeepRecordsInSyncWithTheServer) {
    Client client;
    client.LogIn();
    TeamData& team = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN);
    EXPECT_EQ(team.GetMemberCount(), 5);

    std::mt19937 random(8);
    // Yields 0 to count - 1. The count must not be zero, as it is the divisor.
    const auto pick = [&random](std::size_t count) { return random() % count; };
    const auto& kinds = ConfigComponent::GetAll<role_proto>();
    for (int round = 0; round < 200; ++round) {
        std::vector<role_info> heroes;
        std::vector<item_info> items;
        client.world.Game().Change([&](Practice::Player& player) {
            Practice::Possessions& owned = player.possessions;
            // The id is copied, so it stays usable while the list of heroes changes.
            const std::string sid = owned.Heroes()[pick(owned.Heroes().size())].sid();
            role_info& hero = *owned.FindHero(sid);
            switch (pick(5)) {
                case 0: {
                    const role_proto& kind = *kinds[pick(kinds.size())];
                    owned.AddHero(kind.Id, kind.star);
                    break;
                }
                case 1:
                    // The last hero is kept, otherwise the next round would have none to pick
                    // from.
                    if (owned.Heroes().size() > 1) owned.RemoveHero(sid);
                    break;
                case 2:
                    owned.Set(hero, AttrKeyDefine::LEVEL, 1 + static_cast<int>(pick(30)));
                    break;
                case 3:
                    owned.Set(hero, AttrKeyDefine::GRADE, static_cast<int>(pick(4)));
                    break;
                default:
                    // The change ranges from -50 to 49, so items are spent as well as gained.
                    owned.AddItem(1010001, static_cast<int>(pick(100)) - 50);
            }
            heroes = owned.Heroes();
            items = owned.Items();
        });
        client.Until([&] { return Difference(heroes, items).empty(); });
        // Comparing once more makes a failure say what still differs.
        ASSERT_EQ(Difference(heroes, items), "") << "after push " << round;
    }
    EXPECT_GT(team.GetTeamFightPower(), 0);
    // An empty id is a free place in the team and is allowed.
    for (const std::string& sid : team.GetAllMembers())
        EXPECT_TRUE(sid.empty() || RoleComponent::Instance().GetCreatureData(sid)) << sid << " was removed";
}
