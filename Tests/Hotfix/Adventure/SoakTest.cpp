/*
 * Lets a logged-in client idle through a soak run, then collects the idle reward and checks that
 * the gold received equals what the client's own tables and formula predict. The player is
 * prepared before the login, so the client starts with level 1001 passed and idling counted from
 * the world's current time.
 */
#include <gtest/gtest.h>

#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Bag/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/Soak.h"

using namespace Hotfix;

// SOAK_HOURS=24 build/release/Tests/tests --gtest_filter=Adventure.IdleClient*
TEST(Adventure, IdleClientEarnsRewardsWithoutLeaks) {
    Client client;
    client.world.Game().Change([](Practice::Player& player) {
        player.Of<Practice::Levels>().passed = 1001;
        player.Of<Practice::Idling>() = {1001, player.world.Now()};
    });
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    Soak(client);

    // The client's calculation must match the server's reward.
    const std::int64_t goldBefore = client.Gold();
    // Read before the box is clicked, because the later reading minus this one gives the time that
    // is paid for.
    const auto since = IdleManagerComponent::Instance().GetIdleTime();
    client.Click("UILevelChoose/boxBtn");
    client.Until([&] { return client.Sees("UILevelUp") || client.Sees("UILevelReward"); });
    if (client.Sees("UILevelUp")) client.Click("UILevelUp/button");
    ASSERT_TRUE(client.Shows("UILevelReward"));
    const std::int64_t away = std::min<std::int64_t>(IdleManagerComponent::Instance().GetIdleTime() - since,
                                                     ConstHelper::GetConst(ConstProtoDefine::LINE_OFF_TIME));
    std::int64_t gold = 0, exp = 0, roleExp = 0;
    LootHelper::CalculateIdleCurrency(ConfigComponent::GetOrEmpty<base_level_proto>(1001).hang_reward_token,
                                      gold, exp, roleExp);
    EXPECT_GT(gold, 0);
    // Only whole steps are paid: with a step of 5 seconds, 12 seconds away give 12 / 5 = 2 times
    // the gold.
    EXPECT_EQ(client.Gold() - goldBefore, away / IdleManagerComponent::IdleRewardAddSecond() * gold);
}
