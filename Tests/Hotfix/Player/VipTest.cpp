/*
 * Runs a whole client against a practice server to check what a VIP level gives a player. Both
 * tests log in, then set the level directly in the server's player record, so the client has to
 * learn of it by itself. The results are read from the windows and from what the player owns.
 */
#include <gtest/gtest.h>

#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

TEST(Vip, EachLevelHasADailyReward) {
    Client client;
    client.LogIn();
    EXPECT_FALSE(client.Sees("UILobbyTop/vip"));
    const auto rise = [&client](int level) {
        client.world.Game().Change(
            [level](Practice::Player& player) { player.Set(AttrKeyDefine::VIP_LEVEL, level); });
    };
    const auto isDotted = [&client] { return client.IsDotted("UILobbyTop/vip"); };
    rise(2);
    ASSERT_TRUE(client.Until([&] { return client.Sees("UILobbyTop/vip") && isDotted(); }));

    client.Click("UILobbyTop/vip");
    ASSERT_TRUE(client.Shows("UIVip"));
    EXPECT_EQ(client.Text("UIVip/levelText"), "VIP2");
    client.Click("UIVip/leftButton");
    EXPECT_FALSE(client.Sees("UIVip/leftButton"));
    EXPECT_FALSE(client.Sees("UIVip/rewardButton")) << "only the current level has a reward";
    client.Click("UIVip/rightButton");

    // Read before the claim, so that the check asks for exactly one more, whatever the player had.
    const std::int64_t owned = client.Owns(1050101);
    client.Click("UIVip/rewardButton");
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Owns(1050101), owned + 1);
    client.finger.Click(client.Part("UIVip/rewardButton"));
    // Ten steps give a second reward window time to open, which must not happen on the same day.
    client.Step(10);
    EXPECT_FALSE(client.Sees("UIReward"));

    client.Click("UIVip/CloseBtn");
    ASSERT_TRUE(client.Shows("UILobbyTop"));
    // The dot has to be gone before the clock moves, or seeing it the next day would prove
    // nothing.
    EXPECT_TRUE(client.Until([&] { return !isDotted(); }));
    client.world.Game().MoveClock(std::chrono::hours(24));
    EXPECT_TRUE(client.Until(isDotted)) << "there is a new reward the next day";
    rise(3);
    EXPECT_TRUE(client.Until(isDotted));
}

TEST(Vip, LevelsRaiseLimitsAndIdleRewards) {
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) {
        player.Set(AttrKeyDefine::VIP_LEVEL, 3);
        player.Of<Practice::Idling>() = {1001, player.world.Now() - 3600};
    });
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/2/itemBtn");
    client.Click("UILevelRes/ticketNode/addBtn");
    client.Click("UILevelTimesBuy/numGroup/maxBtn");
    client.Click("UILevelTimesBuy/okBtn");
    client.Click("UIConfirm/yesBtn");
    const auto entries = [&] { return client.Text("UILevelRes/ticketNode/timesText"); };
    EXPECT_TRUE(client.Until([&] { return entries() == "8"; })) << "three, and two for the VIP level";

    const std::int64_t gold = client.Gold();
    client.Ask(take_common_level_hang_reward_c2s());
    // An hour of idling gives 3600 / 5 * 4 = 2880, and times 1.15 that is 3312. The two differ by
    // 432, so a tolerance of 200 still tells them apart.
    EXPECT_NEAR(static_cast<double>(client.Gold() - gold), 3600 / 5 * 4 * 1.15, 200);
}
