#include <gtest/gtest.h>

#include "Hotfix/Missions/MissionHelper.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Rewards.h"

using namespace Hotfix;
using namespace std::chrono_literals;
using Practice::Deed;

TEST(DailyMission, AMissionIsFilledByPlayingAndPaysOnceADay) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/dailyTaskBtn");
    ASSERT_TRUE(client.Shows("UIDailyMission/LoopList/0/getButton")) << "he has come by today";
    EXPECT_EQ(client.Text("UIDailyMission/LoopList/1/progressText"), "0/1");

    client.world.Game().Change([](Practice::Player& player) { player.Did(Deed::Draw); });
    const auto ready = [&] { return client.Text("UIDailyMission/LoopList/3/progressText") == "1/1"; };
    EXPECT_TRUE(client.Until(ready)) << "the server's push fills it where it stands";

    const auto diamonds = client.Diamonds();
    client.Click("UIDailyMission/autoGetBtn");
    ASSERT_TRUE(client.Shows("UILevelUp")) << "missions bring experience";
    client.Click("UILevelUp/button");
    ASSERT_TRUE(Gets(client));
    EXPECT_EQ(client.Diamonds(), diamonds + 50 + 30);
    client.Click("UIReward/btnCollect");
    EXPECT_TRUE(client.Hides("UIReward"));
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobbyTop/dailyTaskBtn"); }));
    client.Click("UIDailyMission/autoGetBtn");
    client.Step(30);
    EXPECT_FALSE(client.Sees("UIReward")) << "nothing is left to claim";

    client.world.Game().MoveClock(24h);
    EXPECT_TRUE(client.Shows("UIDailyMission/LoopList/0/getButton"));
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobbyTop/dailyTaskBtn"); }));
    client.Click("UIDailyMission/LoopList/0/getButton");
    EXPECT_TRUE(Gets(client)) << "a new day";
}

TEST(DailyMission, GoLeadsToWhereItIsDone) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/dailyTaskBtn");
    client.Click("UIDailyMission/LoopList/3/gotoButton");
    EXPECT_TRUE(client.Shows("UIPrizeDraw"));
}

TEST(MissionHelper, ExperienceGrowsWithTheLevel) {
    EXPECT_EQ(MissionHelper::GetExpValue(0, 100), 100);
    EXPECT_EQ(MissionHelper::GetExpValue(1, 100), 100);
    EXPECT_EQ(MissionHelper::GetExpValue(10, 100), 762);
}

TEST(MissionHelper, BarsWithNothingToReachAreFullOrEmpty) {
    EXPECT_EQ(MissionHelper::GetShare(0, 0), 1);
    EXPECT_EQ(MissionHelper::GetShare(-1, 0), 0);
    EXPECT_EQ(MissionHelper::GetShare(5, 20), 0.25f);
    EXPECT_EQ(MissionHelper::GetShare(50, 20), 1);
}
