#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Turntable/TurntableComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

TEST(Turntable, AWheelStopsAtThePrizeThatTheServerDrew) {
    constexpr int ticket = CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET;
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Give({{ticket, 10}}, nullptr); });
    ASSERT_TRUE(client.Until([&] { return client.Owns(ticket) >= 10; }));
    const std::int64_t tickets = client.Owns(ticket);
    UIComponent::Instance().Show("UITurnTableEntrance");
    client.Click("UITurnTableEntrance/extremeBtn");
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/7/node"));

    client.Click("UITurntableDraw/drawBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Owns(ticket), tickets - 1);
    EXPECT_TRUE(client.Sees("UITurntableDraw/selectFrame"));
    const auto& slots = TurntableComponent::Instance().GetTurntableData(2)->slots;
    const auto won = std::ranges::find(slots, 1, &TurntableData::Slot::drawNum);
    ASSERT_NE(won, slots.end());
    const float angle = client.Part("UITurntableDraw/turntable").transform.LocalEulerAngles().z;
    EXPECT_NEAR(std::remainder(angle - 45 * static_cast<float>(won - slots.begin()), 360.f), 0, 0.1f);
    client.Click("UIReward/btnCollect");
    EXPECT_FALSE(client.Sees("UITurntableDraw/selectFrame"));

    client.Click("UITurntableDraw/draw10Btn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Owns(ticket), tickets - 10);
    ASSERT_TRUE(client.Until(
        [&] { return client.finger.Click(client.Part("UIReward/btnCollect")), !client.Sees("UIReward"); }));

    // New prizes cost something until the time is over.
    client.Click("UITurntableDraw/refreshBtn");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    client.Click("UIConfirm/yesBtn");
    const auto isNew = [] {
        return std::ranges::none_of(TurntableComponent::Instance().GetTurntableData(2)->slots,
                                    [](const auto& slot) { return slot.drawNum > 0; });
    };
    EXPECT_TRUE(client.Until(isNew));

    const auto freeFrom = [] { return TurntableComponent::Instance().GetTurntableData(2)->RefreshEndTime; };
    const std::int64_t paidUntil = freeFrom();
    client.world.Game().MoveClock(std::chrono::days(7));
    const std::int64_t diamonds = client.Diamonds();
    client.Click("UITurntableDraw/refreshBtn");
    EXPECT_TRUE(client.Until([&] { return freeFrom() > paidUntil; }));
    EXPECT_EQ(client.Diamonds(), diamonds);

    client.Click("UITurntableDraw/logBtn");
    EXPECT_TRUE(client.Shows("UITurntableLog/LoopList/0")) << "who has won what";
}

TEST(Turntable, TheLobbyCallsWhenThereAreNewTicketsUntilThePlayerComes) {
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 10); });
    client.Click("UILevelUp/button");
    const auto isDotted = [&] { return client.IsDotted("UILobby/turntableBtn"); };
    client.Step(60);
    EXPECT_FALSE(isDotted());
    client.world.Game().Change([](Practice::Player& player) {
        player.Give({{CurrencyDefine::TURNTABLEDRAW_NORMAL_TICKET, 1}}, nullptr);
    });
    EXPECT_TRUE(client.Until(isDotted));
    client.Click("UILobby/turntableBtn");
    client.Click("UITurnTableEntrance/CloseBtn");
    EXPECT_TRUE(client.Until([&] { return !isDotted(); }));
}

TEST(Turntable, TicketsFromTheMarketCountWhenThePlayerIsBack) {
    Client client;
    client.LogIn();
    UIComponent::Instance().Show("UITurntableDraw", 2);
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/7/node"));
    EXPECT_FALSE(client.IsDotted("UITurntableDraw/drawBtn"));
    client.Click("UITurntableDraw/shopBtn");
    ASSERT_TRUE(client.Hides("UITurntableDraw"));
    client.world.Game().Change([](Practice::Player& player) {
        player.Give({{CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET, 1}}, nullptr);
    });
    client.Step(5);
    client.Click("UIBottomBackBar/backBtn");
    ASSERT_TRUE(client.Shows("UITurntableDraw"));
    EXPECT_TRUE(client.IsDotted("UITurntableDraw/drawBtn"));
}

// Whoever leaves in the middle of a spin can touch things again.
TEST(Turntable, AWheelThatIsClosedWhileItSpinsGivesTheTouchesBack) {
    constexpr int ticket = CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET;
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Give({{ticket, 1}}, nullptr); });
    ASSERT_TRUE(client.Until([&] { return client.Owns(ticket) > 0; }));
    UIComponent::Instance().Show("UITurntableDraw", 2);
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/7/node"));
    client.Click("UITurntableDraw/drawBtn");
    client.Step(20);
    UIComponent::Instance().Hide("UITurntableDraw");
    client.Click("UILobbyTop/headRoot");
    EXPECT_TRUE(client.Shows("UIPlayer"));
}
