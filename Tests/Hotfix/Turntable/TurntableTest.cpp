/*
 * Checks the prize wheels, from single log lines and draw limits to whole spins, refreshes and red
 * dots in a running client. The first two tests work on a few table rows of their own and call the
 * turntable code directly. The others log a client in, change the player on the practice server
 * and follow the outcome in the windows. Two of them also use Next to refuse or delay what the
 * server sends, to check that tickets and diamonds are still counted correctly.
 */
#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Proto/turntable.pb.h"
#include "Hotfix/Turntable/TurntableComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// The smallest tables that these tests need. Wheel 1 keeps two log lines. Drop 1 has max_num 0,
// which means no limit, and drop 2 allows three draws. Item 1001 gets its name through the key
// staff, and text 596 is the pattern that joins player and prize.
struct TurntableRecords : GameRecords {
    TurntableRecords()
        : GameRecords(TestTables({{"turntable_proto", "Id  log_max\n1  2\n"},
                                  {"turntable_drop_list", "Id  max_num\n1  0\n2  3\n"},
                                  {"item_proto", "Id  c_item_name\n1001  staff\n"},
                                  {"language_proto", "Id  c_english\n596  {0}: {1}\n"},
                                  {"language_script_proto", "Id  c_english\nstaff  Staff\n"}})) {}
};

}  // namespace

TEST_F(TurntableRecords, TheLogShowsPlayerNamesWithoutMarkup) {
    const char* const names[] = {"Brann", "<size=99>Nyx", "Selene"};
    get_turntable_logs_s2c reply;
    // The lines are added newest first. As log_max is 2, the oldest one, Brann's at time 0, is
    // dropped, and the others are expected in ascending time: names[1], then Selene.
    for (const int time : {2, 1, 0}) {
        turntable_log& line = *reply.add_logs();
        line.set_player_name(names[time]);
        line.set_get_time(time);
        line.set_item_tid(1001);
    }
    auto& wheels = TurntableComponent::Instance();
    wheels.UpdateLogs(1, reply.logs(), 3);
    // The tag in the second name must not reach the line raw; it is expected in the form that
    // AsTyped gives it.
    EXPECT_EQ(wheels.LogLines(1),
              (std::deque<std::string>{TextHelper::AsTyped(names[1]) + ": Staff", "Selene: Staff"}));
}

TEST_F(TurntableRecords, PrizesHaveALimit) {
    // drawNum counts the draws already made: 99 are fine without a limit, 2 of 3 leave one more,
    // and 3 of 3 use the prize up.
    EXPECT_TRUE((TurntableData::Slot{.lootId = 1, .drawNum = 99}.CanDraw()));
    EXPECT_TRUE((TurntableData::Slot{.lootId = 2, .drawNum = 2}.CanDraw()));
    EXPECT_FALSE((TurntableData::Slot{.lootId = 2, .drawNum = 3}.CanDraw()));
}

TEST(Turntable, NothingIsPaidBeforeThePrizesAreLoaded) {
    // Being constexpr, it can be used in the lambda below without a capture.
    constexpr int ticket = CurrencyDefine::TURNTABLEDRAW_NORMAL_TICKET;
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Give({{ticket, 5}}, nullptr); });
    ASSERT_TRUE(client.Until([&] { return client.Owns(ticket) >= 5; }));
    const std::int64_t tickets = client.Owns(ticket);
    // Makes the first request for the prizes fail, so the window opens without them.
    client.world.Game().Next<get_turntable_info_c2s>({.code = 1005});
    UIComponent::Instance().Show("UITurntableDraw");
    client.Step();
    const Engine::Vector2 draw = Finger::Middle(client.Part("UITurntableDraw/drawBtn"));
    // Pressed directly at the button's position after a single step, so that the touch comes
    // before any prizes are there.
    client.input.Press(draw);
    client.input.Release(draw);
    ASSERT_TRUE(client.Shows("UITurntableDraw"));
    client.Click("UITurntableDraw/drawBtn");  // loads them again
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/0/node"));
    // Neither the early press nor the click that loads the prizes may cost a ticket. Only the next
    // click pays.
    EXPECT_EQ(client.Owns(ticket), tickets);
    client.Click("UITurntableDraw/drawBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Owns(ticket), tickets - 1);
}

TEST(Turntable, TheWheelStopsAtTheServersPrize) {
    constexpr int ticket = CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET;
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Give({{ticket, 10}}, nullptr); });
    ASSERT_TRUE(client.Until([&] { return client.Owns(ticket) >= 10; }));
    const std::int64_t tickets = client.Owns(ticket);
    client.world.Game().Next<get_turntable_info_c2s>({.pushesComeLate = true});
    UIComponent::Instance().Show("UITurnTableEntrance");
    client.Click("UITurnTableEntrance/extremeBtn");
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/7/node"));

    client.Click("UITurntableDraw/drawBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Owns(ticket), tickets - 1);
    EXPECT_TRUE(client.Sees("UITurntableDraw/selectFrame"));
    // The wheel is fresh, so after this one spin the slot with drawNum 1 is the prize that the
    // server chose.
    const auto& slots = TurntableComponent::Instance().GetTurntableData(2)->slots;
    const auto won = std::ranges::find(slots, 1, &TurntableData::Slot::drawNum);
    ASSERT_NE(won, slots.end());
    const float angle = client.Part("UITurntableDraw/turntable").transform.LocalEulerAngles().z;
    // Eight slots take 45 degrees each, so slot 3 belongs to an angle of 135. The remainder brings
    // the difference into -180 to 180, which removes whole turns: 359.95 degrees for slot 0 gives
    // -0.05 and passes.
    EXPECT_NEAR(std::remainder(angle - 45 * static_cast<float>(won - slots.begin()), 360.f), 0, 0.1f);
    client.Click("UIReward/btnCollect");
    EXPECT_FALSE(client.Sees("UITurntableDraw/selectFrame"));

    client.Click("UITurntableDraw/draw10Btn");
    ASSERT_TRUE(client.Shows("UIReward"));
    // One ticket went on the first spin, so ten spins at once cost nine, and the ten tickets given
    // above are enough for both.
    EXPECT_EQ(client.Owns(ticket), tickets - 10);
    ASSERT_TRUE(client.Until(
        [&] { return client.finger.Click(client.Part("UIReward/btnCollect")), !client.Sees("UIReward"); }));

    // A refresh costs diamonds until the next free one is due.
    client.Click("UITurntableDraw/refreshBtn");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    client.Click("UIConfirm/yesBtn");
    // A new wheel is recognised by slots without draws. This works only because of the spins
    // above: on an untouched wheel it would be true at once.
    const auto isNew = [] {
        return std::ranges::none_of(TurntableComponent::Instance().GetTurntableData(2)->slots,
                                    [](const auto& slot) { return slot.drawNum > 0; });
    };
    EXPECT_TRUE(client.Until(isNew));

    const auto freeFrom = [] { return TurntableComponent::Instance().GetTurntableData(2)->RefreshEndTime; };
    const std::int64_t paidUntil = freeFrom();
    // Seven days take the clock past the end of the paid period. The next refresh is then free, so
    // the price disappears and the diamonds must stay the same.
    client.world.Game().MoveClock(std::chrono::days(7));
    const std::int64_t diamonds = client.Diamonds();
    ASSERT_TRUE(client.Hides("UITurntableDraw/itemGroup")) << "the price";
    client.world.Game().Next<refresh_turntable_c2s>({.pushesComeLate = true});
    client.Click("UITurntableDraw/refreshBtn");
    EXPECT_TRUE(client.Until([&] { return freeFrom() > paidUntil; }));
    EXPECT_EQ(client.Diamonds(), diamonds);
    EXPECT_TRUE(client.Shows("UITurntableDraw/itemGroup")) << "the next one isn't free";

    client.Click("UITurntableDraw/logBtn");
    EXPECT_TRUE(client.Shows("UITurntableLog/LoopList/0")) << "the winners";
}

TEST(Turntable, NewTicketsShowARedDotUntilTheNextVisit) {
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 10); });
    client.Click("UILevelUp/button");
    const auto isDotted = [&] { return client.IsDotted("UILobby/turntableBtn"); };
    // A dot that never comes can't be awaited, so the client gets 60 steps in which a wrong one
    // could appear.
    client.Step(60);
    EXPECT_FALSE(isDotted());
    client.world.Game().Change([](Practice::Player& player) {
        player.Give({{CurrencyDefine::TURNTABLEDRAW_NORMAL_TICKET, 1}}, nullptr);
    });
    EXPECT_TRUE(client.Until(isDotted));
    client.Click("UILobby/turntableBtn");
    // The ticket is still unspent here, so the visit alone has to clear the dot.
    client.Click("UITurnTableEntrance/CloseBtn");
    EXPECT_TRUE(client.Until([&] { return !isDotted(); }));
}

TEST(Turntable, PurchasesCountWhenThePlayerReturnsFromTheShop) {
    Client client;
    client.LogIn();
    // The argument picks the wheel: 1 takes normal tickets, while 2, used in
    // ClosingASpinningWheelUnblocksTouches, takes high ones.
    UIComponent::Instance().Show("UITurntableDraw", 1);
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/7/node"));
    EXPECT_FALSE(client.IsDotted("UITurntableDraw/drawBtn"));
    EXPECT_FALSE(client.Sees("UITurntableDraw/draw10Btn"));
    client.Click("UITurntableDraw/shopBtn");
    ASSERT_TRUE(client.Hides("UITurntableDraw"));
    // The ticket and the VIP level arrive while the wheel's window is hidden, so it has to read
    // both again when it returns.
    client.world.Game().Change([](Practice::Player& player) {
        player.Give({{CurrencyDefine::TURNTABLEDRAW_NORMAL_TICKET, 1}}, nullptr);
        player.Set(AttrKeyDefine::VIP_LEVEL, 2);
    });
    client.Step(5);
    client.Click("UIBottomBackBar/backBtn");
    ASSERT_TRUE(client.Shows("UITurntableDraw"));
    EXPECT_TRUE(client.IsDotted("UITurntableDraw/drawBtn"));
    EXPECT_TRUE(client.Sees("UITurntableDraw/draw10Btn")) << "his VIP level allows ten spins";
}

TEST(Turntable, ClosingASpinningWheelUnblocksTouches) {
    constexpr int ticket = CurrencyDefine::TURNTABLEDRAW_HIGH_TICKET;
    Client client;
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Give({{ticket, 1}}, nullptr); });
    ASSERT_TRUE(client.Until([&] { return client.Owns(ticket) > 0; }));
    UIComponent::Instance().Show("UITurntableDraw", 2);
    ASSERT_TRUE(client.Shows("UITurntableDraw/nodes/7/node"));
    client.Click("UITurntableDraw/drawBtn");
    // Hides the window 20 steps after the click, in the middle of the spin. The block on touches
    // must go with it, or the click on headRoot would open nothing.
    client.Step(20);
    UIComponent::Instance().Hide("UITurntableDraw");
    client.Click("UILobbyTop/headRoot");
    EXPECT_TRUE(client.Shows("UIPlayer"));
}
