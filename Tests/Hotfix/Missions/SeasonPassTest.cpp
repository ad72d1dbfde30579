/*
 * Plays the season pass in its window: points raise its level, each level's reward can be taken
 * once, and a new season starts from zero. Points and victories are given on the practice server
 * and reach the open window from there. The second test checks that the list of levels keeps its
 * scroll position while the shop is visited.
 */
#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using namespace std::chrono_literals;

TEST(SeasonPass, LevelRewardsAreClaimedOncePerSeason) {
    Client client;
    client.LogIn();
    UIComponent::Instance().Show("UIAdventureLicense");
    ASSERT_TRUE(client.Shows("UIAdventureLicense"));
    EXPECT_EQ(client.Text("UIAdventureLicense/sliderText"), "0/100");

    client.world.Game().Change([](Practice::Player& player) { player.Did(Practice::Deed::Victory, 6); });
    client.Click("UIAdventureLicense/UITabGroup/1");
    EXPECT_TRUE(client.Until(
        [&] { return client.Text("UIAdventureLicense/MissionLoopList/0/sliderText") == "6/5"; }));
    client.Click("UIAdventureLicense/UITabGroup/0");

    // Gives points directly on the server, so the level doesn't depend on missions being claimed.
    const auto score = [&](int count) {
        client.world.Game().Change([&](Practice::Player& player) {
            player.Give({{CurrencyDefine::ApScore, count}}, nullptr);
        });
    };
    // 130 points are one full level of 100 and 30 towards the next. The bar shows the 30, while
    // the amount owned stays at 130.
    score(130);
    EXPECT_TRUE(client.Until([&] { return client.Text("UIAdventureLicense/sliderText") == "30/100"; }))
        << "it restarts at each level";
    EXPECT_EQ(client.Owns(CurrencyDefine::ApScore), 130) << "the currency of the season's shop";
    client.Click("UIAdventureLicense/RewardLoopList/0/collectBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    // The reward has been taken, so touching its cell again must not give another. The steps below
    // leave time for a wrong one to appear.
    client.Click("UIAdventureLicense/RewardLoopList/0");
    client.Step(10);
    EXPECT_FALSE(client.Sees("UIReward"));

    // Moves the clock by 28 days. Both the level and the victories counted for the season's
    // missions have to start again.
    client.world.Game().MoveClock(24h * 28);
    EXPECT_TRUE(client.Until([&] { return client.Text("UIAdventureLicense/sliderText") == "0/100"; }))
        << "a new season";
    EXPECT_EQ(client.Text("UIAdventureLicense/MissionLoopList/0/sliderText"), "0/5");
}

TEST(SeasonPass, TheListOfLevelsStaysInPlaceDuringAVisitToTheShop) {
    Client client;
    client.LogIn();
    UIComponent::Instance().Show("UIAdventureLicense");
    const std::string first = "UIAdventureLicense/RewardLoopList/0";
    ASSERT_TRUE(client.Shows(first));
    client.Swipe("UIAdventureLicense/RewardLoopList", {0, 500});
    // Makes sure that the swipe really moved the first level out of view; otherwise the last check
    // would mean nothing.
    ASSERT_TRUE(client.Hides(first));
    client.Click("UIApBottomBtnGroup/shopBtn");
    ASSERT_TRUE(client.Shows("UIShopView"));
    client.Click("UIBottomBackBar/backBtn");
    ASSERT_TRUE(client.Shows("UIAdventureLicense"));
    // A list that was reset to its start on return would show the first level again.
    EXPECT_FALSE(client.Sees(first));
}
