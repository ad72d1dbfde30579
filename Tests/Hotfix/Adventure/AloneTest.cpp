/*
 * Leaves a logged-in client alone in the exploration for a stretch of game time, then checks that
 * heap use and the number of live routines have stayed about the same. After that it opens the
 * idle box and compares the gold received with what the client's own tables predict.
 */
#include <malloc.h>

#include <iostream>

#include "Engine/Async/Task.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/LootHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

// HOURS_ALONE=24 build/release/Tests/tests --gtest_filter=Adventure.WhoeverIsLeftAlone*
TEST(Adventure, WhoeverIsLeftAloneFindsWhatHisHeroesEarnedAndNothingElseHasGrown) {
    const char* const given = std::getenv("HOURS_ALONE");
    // Without the variable the test covers 0.1 h, which is six minutes of game time.
    const double hours = given ? std::stod(given) : 0.1;
    Client client;
    client.world.Game().Change([](Practice::Player& player) {
        player.Of<Practice::Levels>().passed = 1001;
        player.Of<Practice::Idling>() = {1001, player.world.Now()};
    });
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    const auto walk = [&](double time) {
        // Hours become a whole number of frames: 0.05 h is 180 s times the frame rate.
        client.Step(static_cast<int>(time * 3600 * Engine::Clock::FramesPerSecond));
    };
    const auto memory = [] { return static_cast<std::int64_t>(mallinfo2().uordblks); };

    // What entering the scene loads or caches has to settle first, or the baseline below would
    // count it as growth.
    walk(0.05);
    const int routines = Engine::LiveRoutines();
    const std::int64_t before = memory();
    for (int part = 1; part <= 10; ++part) {
        walk(hours / 10);
        if (given) {
            std::cout << hours * part / 10 << " h: " << memory() - before << " bytes more" << std::endl;
        }
    }
    EXPECT_LT(memory() - before, 100'000);
    EXPECT_NEAR(Engine::LiveRoutines(), routines, 3);

    // What the client reckons from its tables is what the server gives.
    const std::int64_t goldBefore = client.Gold();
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
    // The division comes first and cuts off the remainder, so only whole intervals pay. With an
    // interval of 60 s, for example, 150 s away would give 2 * gold.
    EXPECT_EQ(client.Gold() - goldBefore, away / IdleManagerComponent::IdleRewardAddSecond() * gold);
}
