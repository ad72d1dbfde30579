/*
 * Logs a client in, waits for the lobby and lets a Monkey make 150 touches, with a seed that is
 * traced so that a failure can be repeated.
 */
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Monkey.h"

// To try other random touches: --gtest_shuffle --gtest_random_seed=N --gtest_repeat=100
TEST(Windows, SurviveRandomTouches) {
    Client client({.logsIn = true});
    ASSERT_TRUE(client.Until([] {
        return Hotfix::UIComponent::InstanceOrNone() && Hotfix::UIComponent::Instance().Get("UILobby");
    }));
    const int seed = testing::UnitTest::GetInstance()->random_seed();
    SCOPED_TRACE("seed " + std::to_string(seed));
    Monkey monkey(client, seed);
    for (int i = 0; i < 150; ++i) monkey.Touch();
}
