/*
 * Checks chains of achievements on two levels: which mission of a chain is current and in what
 * state, and how claiming works in the windows. The first test pushes counters into small
 * hand-written tables and builds MissionChain from them directly. The second plays with a whole
 * client, where a claim moves the chain on and adds points that buy further rewards.
 */
#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Missions/MissionChain.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;
using Practice::Deed;

namespace {

// Win 3 battles, then 5.
struct Missions : GameRecords {
    // Mission 1 uses condition 11, which needs 3, and its accept_id leads to mission 2, whose
    // condition 12 needs 5. The accept_id of 0 ends the chain.
    Missions()
        : GameRecords(
              TestTables({{"mission_proto",
                           "Id  type  finish_conditions  accept_id\n"
                           "1  6  11  2\n"
                           "2  6  12  0\n"},
                          {"mission_conditions", "Id  type  value_list\n11  101  3\n12  101  5\n"}})) {}
};

}  // namespace

TEST_F(Missions, AChainShowsTheFirstMissionThatIsNotClaimed) {
    constexpr int open = AchievementDefine::UNFINISH_STATE, earned = AchievementDefine::UNCOLLECT_STATE,
                  done = AchievementDefine::COLLECT_STATE;
    // With 3 battles and mission 1 taken, the chain moves to mission 2, which is open because 3 is
    // less than 5. When both are taken there is no next mission, so the chain stays at 2 as
    // collected.
    const struct {
        int battles;
        std::set<int> taken;
        int mission, state;
    } cases[] = {
        {2, {}, 1, open}, {3, {}, 1, earned}, {3, {1}, 2, open}, {5, {1}, 2, earned}, {5, {1, 2}, 2, done}};
    for (const auto& each : cases) {
        update_event_s2c push;
        event_info& event = *push.add_events();
        // The types have to match the tables: 6 for the missions and 101 for their conditions.
        // Otherwise the count wouldn't apply to this chain.
        event.set_task_type(6);
        event.set_event_type(101);
        event.add_sub_event_infos()->set_value(each.battles);
        Push(push);
        // Built after the push, so that it sees the new count.
        const MissionChain chain(1, true, each.taken);
        EXPECT_EQ(chain.Mission, each.mission)
            << each.battles << " battles, " << each.taken.size() << " taken";
        EXPECT_EQ(chain.State, each.state) << each.battles << " battles, " << each.taken.size() << " taken";
    }
}

TEST(Achievement, ClaimsAdvanceTheChainAndGivePointsForFurtherRewards) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/achieveBtn");
    ASSERT_TRUE(client.Shows("UIAchievement"));
    client.world.Game().Change([](Practice::Player& player) {
        player.Did(Deed::Victory, 4);
        // 45 points are just short of the first tier of 50. The claim below raises them to 55,
        // which makes that tier's reward available.
        player.Give({{CurrencyDefine::AchievePoint, 45}}, nullptr);
    });
    // Progress doesn't reorder the open list, so the earned mission isn't at the top yet.
    EXPECT_TRUE(client.Until([&] { return client.Text("UIAchievement/LoopList/1/sliderText") == "4/3"; }));
    client.Click("UIAchievement/LoopList/1/goBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    // The 4 victories carry over: the chain's next mission counts from the start, not from the
    // claim.
    EXPECT_EQ(client.Text("UIAchievement/LoopList/1/sliderText"), "4/10") << "the next mission of the chain";
    EXPECT_EQ(client.Text("UIAchievement/sliderText"), "55/50");

    client.Click("UIAchievement/rewardBtn");
    client.Click("UIAchievementReward/LoopList/0/collectBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Text("UIAchievementReward/LoopList/0/pointText"), "100") << "claimed missions come last";
    client.Click("UIAchievementReward/closeBtn");
    EXPECT_EQ(client.Text("UIAchievement/sliderText"), "5/50") << "between the tiers of 50 and 100 points";
    // With 5 of 50 points there is nothing to collect, so the button gives a hint and no reward.
    client.Click("UIAchievement/collectBtn");
    EXPECT_TRUE(client.Sees("UISystemTips"));
    EXPECT_FALSE(client.Sees("UIReward"));
}
