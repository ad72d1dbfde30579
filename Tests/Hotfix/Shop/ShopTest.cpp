/*
 * Plays a customer through the shop window against a practice game server, covering refreshes,
 * purchases, expiry and refused requests. Customer logs in and receives diamonds. The tests then
 * tap parts by their paths, step the client, move the server's clock or make the server refuse
 * requests, and compare the window with the data in ShopComponent. The arithmetic of FreeRefreshes
 * is checked on its own, without a client.
 */
#include <gtest/gtest.h>

#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

// Shops are numbered from 1, but the tabs of the window from 0: merging is shop 2 and
// tabBarObject/1.
constexpr int market = 1, merging = 2, travel = 3;

struct Customer : Client {
    Customer() {
        LogIn();
        world.Game().Change([](Practice::Player& player) { player.Give({{1010002, 5000}}, nullptr); });
        // The comparison is strict, so it relies on the player owning from 1 to 5000 diamonds
        // before the gift: with 1 of his own he reaches 5001, and only after the gift has arrived.
        Until([this] { return Diamonds() > 5000; });
    }
    void Enter(int shop) {
        ShopHelper::OpenShopAsync(shop);
        ASSERT_TRUE(Shows("UIShopView/list/0/priceButton"));
    }
    // Returns the cell of the first offer that can be bought once.
    std::string PlaceOfSingle(int shop) {
        auto goods = ShopComponent::Instance().GetShopData(shop)->ShopItems();
        // The window lists goods by descending c_sort, so an index in this order is also the
        // number of a cell. If no offer has a limit of 1, the index equals the number of goods and
        // names no cell.
        std::ranges::sort(goods, std::greater(), [](const auto& each) { return each.Proto().c_sort; });
        const auto single =
            std::ranges::find(goods, 1, [](const auto& each) { return each.Proto().limit_buy_num; });
        return "UIShopView/list/" + std::to_string(single - goods.begin()) + "/";
    }
    std::set<int> Goods(int shop) {
        std::set<int> ids;
        for (const auto& goods : ShopComponent::Instance().GetShopData(shop)->ShopItems())
            ids.insert(goods.Tid);
        return ids;
    }
};

}  // namespace

TEST(Shop, GoodsSellOutAndAreRefreshedForFreeOrForDiamonds) {
    Customer client;
    client.Click("UILobby/shopBtn");
    ASSERT_TRUE(client.Shows("UIShopView/list/0/priceButton"));
    EXPECT_EQ(client.Count("UIShopView/list"), 14);

    // The first refresh is free. After that, the price increases each time.
    std::set<int> goods = client.Goods(market);
    std::int64_t diamonds = client.Diamonds();
    // The refreshes cost 0 + 20 + 40 + 80 = 140 diamonds in all. The expected balance is
    // calculated here rather than read again, so a second charge at any step shows up as a
    // difference.
    for (const int price : {0, 20, 40, 80}) {
        if (price > 0) EXPECT_EQ(client.Text("UIShopView/costText"), std::to_string(price));
        client.Click("UIShopView/RefreshBtn");
        ASSERT_TRUE(client.Until([&] { return client.Goods(market) != goods; }));
        goods = client.Goods(market);
        diamonds -= price;
        client.finger.Click(client.Part("UIShopView/RefreshBtn"));
        client.Step(10);
        EXPECT_EQ(client.Diamonds(), diamonds) << "the second click of a double click is ignored";
    }
    EXPECT_TRUE(client.Shows("UIShopView/resetBtn"));
    client.world.Game().MoveClock(4h);
    EXPECT_TRUE(client.Shows("UIShopView/RefreshBtn")) << "a free refresh has been regained";

    // The cell is looked up after the last refresh, as a refresh replaces the goods and so may
    // move the single offer.
    const std::string goodsToBuy = client.PlaceOfSingle(market);
    client.Click(goodsToBuy + "priceButton");
    client.Click("UIConfirm/yesBtn");
    client.Click("UIReward/btnCollect");
    EXPECT_TRUE(client.Shows(goodsToBuy + "sellout"));
    client.finger.Click(client.Part(goodsToBuy + "priceButton"));
    client.Step(5);
    EXPECT_FALSE(client.Sees("UIConfirm"));

    // Purchases may also raise the VIP level.
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::VIP_LEVEL, 3); });
    EXPECT_TRUE(client.Until([&] { return client.Text("UIShopView/freeText") == "Free 1/3"; }));
}

TEST(Shop, ItemsLinkToTheShopThatSellsThem) {
    Customer client;
    client.Enter(market);
    constexpr int ticket = 1040007;  // sold by the travel shop
    UIComponent::Instance().Show("UIItemInfo", ticket);
    client.Click("UIItemInfo/obtainWayButton");
    client.Click("UIItemObtainWay/grid/0");
    ASSERT_TRUE(client.Hides("UIItemInfo"));
    ASSERT_TRUE(client.Shows("UIShopView/list/0/priceButton"));
    EXPECT_EQ(client.Count("UIShopView/list"), std::ssize(client.Goods(travel)));
    EXPECT_NE(client.Goods(travel), client.Goods(market));
    client.Click("UIBottomBackBar/backBtn");
    EXPECT_TRUE(client.Shows("UILobby"));
    EXPECT_FALSE(client.Sees("UIItemInfo"));
}

TEST(Shop, ReplacedGoodsCannotBeBought) {
    Customer client;
    client.Enter(merging);
    const std::int64_t diamonds = client.Diamonds(), gold = client.Gold();
    client.Click("UIShopView/list/0/priceButton");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    // The goods expire while the player is being asked to confirm, so the question has to close by
    // itself and nothing may be paid.
    client.world.Game().MoveClock(4h);
    EXPECT_TRUE(client.Hides("UIConfirm"));
    EXPECT_TRUE(client.Until([] { return ShopComponent::Instance().TryGetShopData(merging); }));
    EXPECT_EQ(client.Diamonds(), diamonds);
    EXPECT_EQ(client.Gold(), gold);

    // Expired goods can't be bought until the new ones are loaded.
    client.world.Game().Refuse<show_shop_c2s>(Practice::Refusal::NotPossible);
    client.world.Game().MoveClock(4h);
    ASSERT_TRUE(client.Until([&] { return client.Text("UIShopView/timeText") == "00:00:00"; }));
    client.Step(150);
    client.Click("UIShopView/list/0/priceButton");
    EXPECT_TRUE(client.Sees("UISystemTips"));
    EXPECT_FALSE(client.Sees("UIConfirm"));
    client.world.Game().Refuse<show_shop_c2s>(200);
    EXPECT_TRUE(client.Until([] { return ShopComponent::Instance().TryGetShopData(merging); }));
    EXPECT_TRUE(client.Until([&] { return client.Text("UIShopView/timeText") != "00:00:00"; }));

    // Select another tab and return.
    client.Click("UIShopView/tabBarObject/2");
    EXPECT_TRUE(client.Hides("UIShopView/refresh_Content"));
    client.Click("UIShopView/tabBarObject/1");
    EXPECT_TRUE(client.Shows("UIShopView/refresh_Content"));
    EXPECT_EQ(client.Count("UIShopView/list"), 8);
}

TEST(Shop, CountdownsEndWhenAnotherTabIsSelected) {
    Customer client;
    client.Enter(merging);
    // Answers every request with a shop that has one free refresh and no times set. EXPECT_EQ
    // doesn't leave the test when it fails, so the reset to nullptr below is still reached and
    // later tests don't get this answer.
    gameServerCall.Value() = [](const google::protobuf::Message&) -> Engine::Task<MessagePointer> {
        const auto neverRefreshed = std::make_shared<show_shop_s2c>();
        neverRefreshed->set_code(200);
        neverRefreshed->mutable_shop_infos()->set_free_refresh_count(1);
        co_return neverRefreshed;
    };
    client.Click("UIShopView/tabBarObject/0");
    // A countdown of the merging shop that still ran would write its time over "Free" during these
    // steps.
    client.Step(60);
    EXPECT_EQ(client.Text("UIShopView/timeText"), "Free");
    gameServerCall.Value() = nullptr;
}

TEST(Shop, GoodsAreReloadedAfterAnotherWindowHasCoveredThem) {
    Customer client;
    client.Enter(merging);
    UIComponent::Instance().Show("UIVip");
    ASSERT_TRUE(client.Hides("UIShopView"));
    client.world.Game().MoveClock(4h);
    // The expired data must be gone while the window is still covered; otherwise the next check
    // would pass with the old goods.
    ASSERT_TRUE(client.Until([] { return !ShopComponent::Instance().TryGetShopData(merging); }));
    client.Click("UIVip/CloseBtn");
    EXPECT_TRUE(client.Until([] { return ShopComponent::Instance().TryGetShopData(merging); }));
    client.Step(5);
    EXPECT_NE(client.Text("UIShopView/timeText"), "00:00:00");
}

TEST(Shop, RefusedGoodsAreRequestedAgain) {
    Customer client;
    client.world.Game().Next<show_shop_c2s>({.code = 1005});
    ShopHelper::OpenShopAsync(travel);
    client.Step(10);
    EXPECT_FALSE(client.Sees("UIShopView"));
    client.Enter(travel);
    client.world.Game().Refuse<show_shop_c2s>(1005);
    client.Click("UIShopView/tabBarObject/1");
    ASSERT_TRUE(client.Shows("UISystemTips"));
    UIComponent::Instance().Hide("UISystemTips");
    client.Step(300);
    EXPECT_FALSE(client.Sees("UISystemTips")) << "the player is told once";
    // Nothing is tapped after this, so the list fills only if the window has kept asking on its
    // own.
    client.world.Game().Refuse<show_shop_c2s>(200);
    EXPECT_TRUE(client.Until([&] { return client.Count("UIShopView/list") == 8; }));
}

TEST(Shop, GoodsAreReloadedUntilTheServerHasRenewedThem) {
    Customer client;
    client.Enter(merging);
    const auto isOver = [&] { return client.Text("UIShopView/timeText") == "00:00:00"; };
    client.world.Game().MoveClock(4h - 60s);
    client.Step(10);
    // The client now reaches zero before the server does, so the first reload can still bring the
    // old goods and must be followed by others.
    TimeHelper::UpdateServerTime(TimeHelper::ServerNow() + 3000);  // ahead of the server's clock
    EXPECT_TRUE(client.Until(isOver));
    EXPECT_TRUE(client.Until([&] { return !isOver(); }));
}

TEST(Shop, FreeRefreshesAreRegainedOverTime) {
    struct Case {
        FreeRefreshes refreshes;
        int now, count;
        std::int64_t next;
    };
    constexpr int start = 1'000'000, hour = 3600;
    // Each whole interval since the stored time adds one refresh, up to the limit: 7199 seconds
    // hold one whole hour, giving 1 + 1 = 2 and the next at start + 7200. At the limit, NextTime
    // returns the stored time. If the clock is behind the stored time, 10 seconds change nothing,
    // but a full hour takes one away: 2 - 1 = 1. An interval of 0 adds nothing.
    for (const Case& each : {
             Case{{1, start, hour, 3}, start + 7199, 2, start + 7200},
             Case{{1, start, hour, 3}, start + 7200, 3, start},
             Case{{1, start, hour, 3}, start + 36000, 3, start},
             Case{{0, start, hour, 3}, start - 10, 0, start + hour},
             Case{{2, start, hour, 3}, start - hour, 1, start},
             Case{{5, start, hour, 3}, start, 3, start},
             Case{{1, start, 0, 3}, start + 500, 1, start},
         }) {
        EXPECT_EQ(each.refreshes.Count(each.now), each.count) << each.now;
        EXPECT_EQ(each.refreshes.NextTime(each.now), each.next) << each.now;
    }
}

TEST(Shop, ConcurrentRequestsAllSucceed) {
    Customer client;
    auto& shops = ShopComponent::Instance();
    // No step lies between the calls, so the market is requested again before the client has moved
    // on. The second task has to finish as well.
    const auto first = shops.GetShopDataAsync(market), same = shops.GetShopDataAsync(market),
               other = shops.GetShopDataAsync(travel);
    EXPECT_TRUE(client.Until([&] { return first.IsDone() && same.IsDone() && other.IsDone(); }));
    EXPECT_TRUE(shops.TryGetShopData(market) && shops.TryGetShopData(travel));
}
