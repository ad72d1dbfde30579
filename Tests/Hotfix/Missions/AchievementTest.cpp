#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using Practice::Deed;

TEST(Achievement, AChainMovesOnAndItsPointsPayToo) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/achieveBtn");
    ASSERT_TRUE(client.Shows("UIAchievement"));
    client.world.Game().Change([](Practice::Player& player) {
        player.Did(Deed::Victory, 4);
        player.Give({{CurrencyDefine::AchievePoint, 45}}, nullptr);
    });
    // It stays where it stands while the player looks; the next look brings what can be collected to the top.
    EXPECT_TRUE(client.Until([&] { return client.Text("UIAchievement/LoopList/1/sliderText") == "4/3"; }));
    client.Click("UIAchievement/LoopList/1/goBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Text("UIAchievement/LoopList/1/sliderText"), "4/10") << "the next of the chain";
    EXPECT_EQ(client.Text("UIAchievement/sliderText"), "55/50");

    client.Click("UIAchievement/rewardBtn");
    client.Click("UIAchievementReward/LoopList/0/collectBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Text("UIAchievementReward/LoopList/0/pointText"), "100")
        << "what is done with goes last";
    client.Click("UIAchievementReward/closeBtn");
    EXPECT_EQ(client.Text("UIAchievement/sliderText"), "5/50") << "on the way from 50 to 100 points";
    client.Click("UIAchievement/collectBtn");
    EXPECT_TRUE(client.Sees("UISystemTips"));
    EXPECT_FALSE(client.Sees("UIReward"));
}
