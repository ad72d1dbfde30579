#include <gtest/gtest.h>

#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Proto/tavern.pb.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Gallery/Samples.h"
#include "Tests/Support/Rewards.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

constexpr int diamond = 1010002;

// A rich player, some seconds before a day ends that he has begun to use up.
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
        client.Until([&] { return client.Diamonds() > 5000; });
    }
    void Passes(int frames = 60) {
        const std::int64_t left = DaysComponent::Today().EndTime() - TimeHelper::ServerNowSeconds();
        client.world.Game().MoveClock(std::chrono::seconds(left));
        client.Step(frames);
    }
    void PaysOnly(std::int64_t price, const std::string& button) {
        const std::int64_t before = client.Diamonds();
        client.Click(button);
        EXPECT_TRUE(client.Until([&] { return client.Diamonds() != before; })) << button;
        EXPECT_EQ(client.Diamonds(), before - price) << button;
    }
};

}  // namespace

TEST_F(Midnight, IsToldOnceWhateverTheClockDoes) {
    Passes();  // whatever the time is here
    int told = 0;
    const auto listener =
        UIEventComponent::Instance().AddListener(EventIdType::DAY_ENDED, [&told] { ++told; });
    const auto tellsAfter = [&](std::chrono::seconds jump) {
        client.world.Game().MoveClock(jump);
        client.Step(60);
        return std::exchange(told, 0);
    };
    const Period today = DaysComponent::Today();
    EXPECT_EQ(tellsAfter(1s), 0);
    EXPECT_EQ(tellsAfter(24h * 10), 1) << "the device has slept";
    EXPECT_TRUE(today.IsOver());
    EXPECT_EQ(tellsAfter(-24h * 10), 1) << "its clock was wrong";
    EXPECT_FALSE(today.IsOver());

    // A season, and a day where the clocks are five hours ahead.
    DaysComponent::Instance().Follow(TimeHelper::ServerNowSeconds() + 100);
    EXPECT_EQ(tellsAfter(100s), 1);
    client.app.clock.SetLocalOffset(5 * 3600);
    const Period here = DaysComponent::DeviceToday();
    EXPECT_EQ(here.end - here.begin, 86400);
    EXPECT_EQ((here.begin + 5 * 3600) % 86400, 0);
    EXPECT_TRUE(here.Has(TimeHelper::ServerNowSeconds()));
    UIEventComponent::Instance().RemoveListener(listener);
}

TEST_F(Midnight, PassesOverEveryOpenWindow) {
    auto& manager = UIComponent::Instance();
    // The manager's own; what stands before the sign-in; samples that want the bounties of the first day.
    const auto isLeftOut = [](const std::string& name) {
        const std::string_view starts[]{"UIBlackBg", "UILoadingTransfer", "UILogin", "UIPub"};
        return std::ranges::any_of(starts, [&](std::string_view start) { return name.starts_with(start); });
    };
    std::set<std::string> seen;
    for (const WindowEntry& entry : Game::Registry().All<WindowEntry>()) {
        if (isLeftOut(entry.name) || !seen.insert(entry.name).second) continue;
        SCOPED_TRACE(entry.name);
        Sample::Open(entry.name, client);
        client.Step(15);
        Passes(20);
        manager.HideAll();
        Game::EventSystem().Run(EventIdType::EndVorrim);
        // To the same midnight again: the samples are of a player's first days.
        client.world.Game().MoveClock(-1min);
        client.Step(5);
    }
    manager.Show("UILobby");
    EXPECT_TRUE(client.Shows("UILobby"));
}

TEST_F(Midnight, BringsBackTheDotOfTheDailyMissions) {
    const auto isDotted = [&] { return client.IsDotted("UILobbyTop/dailyTaskBtn"); };
    client.Click("UILobbyTop/dailyTaskBtn");
    client.Click("UIDailyMission/LoopList/0/getButton");
    ASSERT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    client.Click("UIDailyMission/closeBtn");
    ASSERT_TRUE(client.Until([&] { return !isDotted(); }));
    // Hours of play have brought his clock ahead of the server's.
    const std::int64_t left = DaysComponent::Today().EndTime() - TimeHelper::ServerNowSeconds();
    client.world.Game().MoveClock(std::chrono::seconds(left - 80));
    client.Step(10);
    TimeHelper::UpdateServerTime(TimeHelper::ServerNow() + 3000);
    client.Step(2000);
    EXPECT_FALSE(isDotted());
    EXPECT_TRUE(client.Until(isDotted));
}

TEST_F(Midnight, TheMarketGoesOnSellingAtThePricesThatItShows) {
    client.Click("UILobby/shopBtn");
    ASSERT_TRUE(client.Shows("UIShopView/list/0/priceButton"));
    client.Click("UIShopView/RefreshBtn");  // free
    client.Step(30);
    for (const int price : {20, 40}) PaysOnly(price, "UIShopView/RefreshBtn");
    EXPECT_EQ(client.Text("UIShopView/costText"), "80");
    client.Click("UIShopView/list/0/priceButton");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    client.world.Game().Next<show_shop_c2s>({.code = Practice::Refusal::NotPossible});
    Passes();
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    client.Until([] { return ShopComponent::Instance().TryGetShopData(1); });
    EXPECT_TRUE(ShopComponent::Instance().TryGetShopData(1)) << "a refused list is asked for again";
}

TEST_F(Midnight, AQuestionAboutBountiesIsAskedAnewOrCostsWhatItSays) {
    auto& pub = PubComponent::Instance();
    UIComponent::Instance().Show("UIPub");
    ASSERT_TRUE(client.Shows("UIPub/LoopList/0"));
    // A bounty that ends while he thinks about speeding it up pays its reward and costs nothing.
    client.Click("UIPub/LoopList/2/start_button");
    client.Click("UIPubTask/auto_fill_button");
    client.Click("UIPubTask/start_button");
    ASSERT_TRUE(client.Hides("UIPubTask"));
    client.Click("UIPub/LoopList/2/speedup_button");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    client.world.Game().MoveClock(12h);
    client.Step(60);
    const std::int64_t before = client.Diamonds();
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(Gets(client));
    EXPECT_GE(client.Diamonds(), before);
    client.Click("UIReward/btnCollect");

    client.Click("UIPub/refresh_button");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    const std::string yesterday = client.Text("UIConfirm/content_text");
    Passes();
    ASSERT_TRUE(client.Until([&] { return !pub.IsExpired(); }));
    const std::int64_t diamonds = client.Diamonds();
    client.Click("UIConfirm/yesBtn");
    ASSERT_TRUE(client.Shows("UIConfirm")) << "these are other bounties";
    EXPECT_EQ(client.Diamonds(), diamonds);
    PaysOnly(pub.GetRefreshCost(), "UIConfirm/yesBtn");
}

TEST_F(Midnight, EntriesAreBoughtAtTheNewDaysPrice) {
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/2/itemBtn");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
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
    EXPECT_TRUE(client.Text("UILevelTimesBuy/priceText").ends_with("/20"));
    client.Click("UILevelTimesBuy/okBtn");
    PaysOnly(20, "UIConfirm/yesBtn");
}

TEST_F(Midnight, GiftsAndLettersGoToFriendsAgain) {
    client.world.Game().Change(
        [](Practice::Player& player) { player.CountToday(AttrKeyDefine::FRIEND_SEND_MAIL_TIME, 99); });
    client.Click("UILobbyTop/friendBtn");
    const std::string gifts = "UIFriend/friendListViewRoot/oneKeyBtn";
    ASSERT_TRUE(client.Shows("UIFriend/friendListViewRoot/LoopList/0"));
    client.Click(gifts);
    ASSERT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");
    ASSERT_TRUE(client.Hides("UIReward"));
    client.Click(gifts);
    EXPECT_TRUE(client.Sees("UISystemTips")) << "nothing is left to give or to take";
    client.Click("UIFriend/friendListViewRoot/LoopList/0/headRoot/headBtn");
    client.Click("UIPlayerInformation/sendOutBtn");
    EXPECT_FALSE(client.Sees("UIFriendMail"));
    Passes();
    client.Click("UIPlayerInformation/sendOutBtn");
    EXPECT_TRUE(client.Shows("UIFriendMail"));
    UIComponent::Instance().Hide("UIFriendMail");
    client.Click("UIPlayerInformation/closeBtn");
    client.Click(gifts);  // his friend answers with one
    client.Step(10);
    client.Click(gifts);
    EXPECT_TRUE(Gets(client));
}
