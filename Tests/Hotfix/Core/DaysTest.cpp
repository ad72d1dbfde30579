/*
 * Plays through the change of day with a client and a practice server, and checks that windows,
 * prices, limits and red dots follow it. The Midnight fixture logs in a rich player; a test then
 * brings a window into some state, lets Passes move the server's clock to the end of the day, and
 * goes on clicking where it stopped. Time and frames are separate: moving the clock has no visible
 * effect until the client has run some steps.
 */
#include <gtest/gtest.h>

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Proto/tavern.pb.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/Rewards.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

constexpr int diamond = 1010002;

// A player with plenty of diamonds. `Passes` moves the server's clock to the next midnight.
struct Midnight : testing::Test {
    Client client;

    Midnight() {
        client.app.clock.SetLocalOffset(0);
        client.LogIn();
        client.world.Game().Change([](Practice::Player& player) {
            player.Set(AttrKeyDefine::VIP_LEVEL, 2);
            player.Give({{diamond, 5000}}, nullptr);
            for (int hero = 1001; hero <= 1004; ++hero) player.possessions.AddHero(hero, 4);
        });
        // The gift is made on the server, so this waits until the client knows the new total.
        // Later comparisons of diamonds need a settled amount.
        client.Until([&] { return client.Diamonds() > 5000; });
    }
    void Passes(int frames = 60) {
        // The rest of the day is measured before the clock moves: at 23:59:20 it is 40 seconds.
        // The frames afterwards let the client notice the new day and exchange messages.
        const std::int64_t left = DaysComponent::Today().EndTime() - TimeHelper::ServerNowSeconds();
        client.world.Game().MoveClock(std::chrono::seconds(left));
        client.Step(frames);
    }
    // Waits for the first change of the diamonds and then expects exactly the price to be gone,
    // for example 5200 before and 5180 after paying 20. A price of 0 would fail, since the amount
    // has to change.
    void PaysOnly(std::int64_t price, const std::string& button) {
        const std::int64_t before = client.Diamonds();
        client.Click(button);
        EXPECT_TRUE(client.Until([&] { return client.Diamonds() != before; })) << button;
        EXPECT_EQ(client.Diamonds(), before - price) << button;
    }
};

}  // namespace

TEST_F(Midnight, RaisesOneEventWhateverTheClockDoes) {
    Passes();  // start just after midnight
    int events = 0;
    const auto listener =
        UIEventComponent::Instance().AddListener(EventIdType::DAY_ENDED, [&events] { ++events; });
    const auto eventsAfter = [&](std::chrono::seconds jump) {
        client.world.Game().MoveClock(jump);
        client.Step(60);
        // Returns the count and sets it back to 0, so that each expectation sees only the events
        // of its own jump.
        return std::exchange(events, 0);
    };
    const Period today = DaysComponent::Today();
    EXPECT_EQ(eventsAfter(1s), 0);
    // Ten midnights are skipped at once, yet they must raise one event, not ten. The jump back
    // also counts as a change of day.
    EXPECT_EQ(eventsAfter(24h * 10), 1) << "the device was asleep";
    EXPECT_TRUE(today.IsOver());
    EXPECT_EQ(eventsAfter(-24h * 10), 1) << "its clock was wrong";
    EXPECT_FALSE(today.IsOver());

    // An additional end time, such as a season's, and a time zone that is five hours ahead.
    DaysComponent::Instance().Follow(TimeHelper::ServerNowSeconds() + 100);
    // The day has only just begun, so this event can't come from midnight; it comes from the end
    // time that was added.
    EXPECT_EQ(eventsAfter(100s), 1);
    client.app.clock.SetLocalOffset(5 * 3600);
    const Period here = DaysComponent::DeviceToday();
    EXPECT_EQ(here.end - here.begin, 86400);
    // The day must begin at local midnight, which is 19:00 UTC with this offset. Adding the offset
    // therefore gives a multiple of 86400.
    EXPECT_EQ((here.begin + 5 * 3600) % 86400, 0);
    EXPECT_TRUE(here.Has(TimeHelper::ServerNowSeconds()));
    // The listener refers to a local variable, so it must be gone before the test returns.
    UIEventComponent::Instance().RemoveListener(listener);
}

TEST_F(Midnight, StaysWhereItIsIfTheServerSendsMicroseconds) {
    const Period today = DaysComponent::Today();
    const ExpectedLog expected{"The server's time isn't in milliseconds"};
    syn_server_time_s2c time;
    // ServerNow is in milliseconds, so this is the same moment in microseconds. Accepting it would
    // throw the clock far into the future, and today would no longer contain the present.
    time.set_server_time(TimeHelper::ServerNow() * 1000);
    client.world.Game().Push(time);
    client.Step(60);
    EXPECT_TRUE(today.Has(TimeHelper::ServerNowSeconds()));
}

TEST_F(Midnight, IsHandledByEveryWindow) {
    auto& manager = UIComponent::Instance();
    // Excluded: the window manager's own windows, and those of the login.
    const auto isLeftOut = [](const std::string& name) {
        const std::string_view starts[]{"UIBlackBg", "UILoadingTransfer", "UILogin"};
        return std::ranges::any_of(starts, [&](std::string_view start) { return name.starts_with(start); });
    };
    std::set<std::string> seen;
    for (const WindowEntry& entry : Game::Registry().All<WindowEntry>()) {
        // A name can be registered more than once; insert reports whether it is new, so each
        // window is opened once.
        if (isLeftOut(entry.name) || !seen.insert(entry.name).second) continue;
        SCOPED_TRACE(entry.name);
        Sample::Open(entry.name, client);
        client.Step(15);
        // The day ends while the window is open and has had 15 frames to build itself. An error in
        // handling this is reported with the window's name, thanks to the trace above.
        Passes(20);
        manager.HideAll();
        Game::EventSystem().Run(EventIdType::EndVorrim);
        // Back to the same midnight: activities last for a few days.
        client.world.Game().MoveClock(-1min);
        client.Step(5);
    }
    // After all these midnights, the lobby must still open normally.
    manager.Show("UILobby");
    EXPECT_TRUE(client.Shows("UILobby"));
}

TEST_F(Midnight, ActivatesTheRedDotOfDailyMissions) {
    const auto isDotted = [&] { return client.IsDotted("UILobbyTop/dailyTaskBtn"); };
    client.Click("UILobbyTop/dailyTaskBtn");
    client.Click("UIDailyMission/LoopList/0/getButton");
    ASSERT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    client.Click("UIDailyMission/closeBtn");
    // The dot has to be off first, so that the one expected at the end can only come from the new
    // day.
    ASSERT_TRUE(client.Until([&] { return !isDotted(); }));
    // After hours of play, the client's clock is ahead of the server's.
    const std::int64_t left = DaysComponent::Today().EndTime() - TimeHelper::ServerNowSeconds();
    client.world.Game().MoveClock(std::chrono::seconds(left - 80));
    client.Step(10);
    // The client is now 3 seconds ahead and reaches midnight before the server does. The dot must
    // still appear, even though the server's day isn't over at that moment.
    TimeHelper::UpdateServerTime(TimeHelper::ServerNow() + 3000);
    client.Step(2000);
    EXPECT_FALSE(isDotted());
    EXPECT_TRUE(client.Until(isDotted));
}

TEST_F(Midnight, ShopsChargeThePricesThatTheyShow) {
    client.Click("UILobby/shopBtn");
    ASSERT_TRUE(client.Shows("UIShopView/list/0/priceButton"));
    client.Click("UIShopView/RefreshBtn");  // free
    // The price doubles with each paid refresh: 20, then 40, and the window offers the next one
    // for 80.
    for (const int price : {20, 40}) {
        client.Step(30);  // a second tap would be ignored
        PaysOnly(price, "UIShopView/RefreshBtn");
    }
    EXPECT_EQ(client.Text("UIShopView/costText"), "80");
    client.Click("UIShopView/list/0/priceButton");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    // The refusal is set up before the day ends, so that it meets the next request for the list.
    // The purchase that is already being confirmed must succeed all the same.
    client.world.Game().Next<show_shop_c2s>({.code = Practice::Refusal::NotPossible});
    Passes();
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    client.Until([] { return ShopComponent::Instance().TryGetShopData(1); });
    EXPECT_TRUE(ShopComponent::Instance().TryGetShopData(1)) << "after an error, the list is requested again";
}

TEST_F(Midnight, OutdatedQuestionsAboutBountiesAreAskedAgain) {
    auto& pub = PubComponent::Instance();
    UIComponent::Instance().Show("UIPub");
    ASSERT_TRUE(client.Shows("UIPub/LoopList/0"));
    // If a bounty ends while the player is asked whether to speed it up, its reward is free.
    client.Click("UIPub/LoopList/2/start_button");
    client.Click("UIPubTask/auto_fill_button");
    client.Click("UIPubTask/start_button");
    ASSERT_TRUE(client.Hides("UIPubTask"));
    client.Click("UIPub/LoopList/2/speedup_button");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    // The question stays open while the bounty's time runs out, so the answer refers to something
    // that has already ended.
    client.world.Game().MoveClock(12h);
    client.Step(60);
    const std::int64_t before = client.Diamonds();
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(Gets(client));
    // The amount may grow, because a reward can contain diamonds, but it must not fall.
    EXPECT_GE(client.Diamonds(), before);
    client.Click("UIReward/btnCollect");

    client.Click("UIPub/refresh_button");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    const std::string yesterday = client.Text("UIConfirm/content_text");
    Passes();
    // The new bounties have to arrive before the old question is answered. The first yes then
    // costs nothing and only brings up a new question; the second one pays.
    ASSERT_TRUE(client.Until([&] { return !pub.IsExpired(); }));
    const std::int64_t diamonds = client.Diamonds();
    client.Click("UIConfirm/yesBtn");
    ASSERT_TRUE(client.Shows("UIConfirm")) << "these are other bounties";
    EXPECT_EQ(client.Diamonds(), diamonds);
    // The cost is read before the click, so it is the price of this refresh and not of the one
    // after it.
    PaysOnly(pub.GetRefreshCost(), "UIConfirm/yesBtn");
}

TEST_F(Midnight, ResetsThePriceOfEntries) {
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/2/itemBtn");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
    // Only opens the window and checks the price; the buttons clicked afterwards do the buying.
    // The slash is part of the comparison, so that "/120" isn't taken for 20.
    const auto buy = [&](int price) {
        client.Click("UILevelRes/ticketNode/addBtn");
        ASSERT_TRUE(client.Shows("UILevelTimesBuy"));
        EXPECT_TRUE(client.Text("UILevelTimesBuy/priceText").ends_with("/" + std::to_string(price)));
    };
    buy(20);
    client.Click("UILevelTimesBuy/okBtn");
    PaysOnly(20, "UIConfirm/yesBtn");
    ASSERT_TRUE(client.Hides("UILevelTimesBuy"));
    buy(40);
    Passes();
    // The window was open all the time, so it has to replace 40 with 20 by itself. The payment
    // below shows that the server charges the same.
    EXPECT_TRUE(client.Text("UILevelTimesBuy/priceText").ends_with("/20"));
    client.Click("UILevelTimesBuy/okBtn");
    PaysOnly(20, "UIConfirm/yesBtn");
}

TEST_F(Midnight, RefillsEntriesBeforeTheirTabIsOpened) {
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/2/itemBtn");
    // The second tab is visited before midnight, so it has been filled with the old day's entries
    // and is hidden when the day changes.
    client.Click("UILevelRes/UITabGroup/1");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
    client.Click("UILevelRes/UITabGroup/0");
    Passes();
    client.Click("UILevelRes/UITabGroup/1");  // logs no errors about levels of the previous tab
    EXPECT_TRUE(client.Shows("UILevelRes/LoopList/0"));
}

TEST_F(Midnight, ResetsTheLimitsOfGiftsAndMails) {
    // Counts 99 mails as sent today, which uses up the limit. That is why the button below opens
    // no mail window until midnight has passed.
    client.world.Game().Change(
        [](Practice::Player& player) { player.CountToday(AttrKeyDefine::FRIEND_SEND_MAIL_TIME, 99); });
    client.Click("UILobbyTop/friendBtn");
    const std::string gifts = "UIFriend/friendListViewRoot/oneKeyBtn";
    ASSERT_TRUE(client.Shows("UIFriend/friendListViewRoot/LoopList/0"));
    client.Click(gifts);
    ASSERT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(client.Hides("UIReward"));
    // One button both gives and takes gifts. The first click did both, so this one can only show a
    // tip.
    client.Click(gifts);
    EXPECT_TRUE(client.Sees("UISystemTips")) << "nothing is left to give or to take";
    client.Click("UIFriend/friendListViewRoot/LoopList/0/headRoot/headBtn");
    client.Click("UIPlayerInformation/sendOutBtn");
    EXPECT_FALSE(client.Sees("UIFriendMail"));
    Passes();
    // The player's window has stayed open since yesterday, and its button must now obey the new
    // day's count.
    client.Click("UIPlayerInformation/sendOutBtn");
    EXPECT_TRUE(client.Shows("UIFriendMail"));
    UIComponent::Instance().Hide("UIFriendMail");
    client.Click("UIPlayerInformation/closeBtn");
    client.Click(gifts);  // his friend sends one back
    // The friend's gift needs a few frames to arrive; the second click then collects it, which
    // shows that both giving and taking are possible again.
    client.Step(10);
    client.Click(gifts);
    EXPECT_TRUE(Gets(client));
}
