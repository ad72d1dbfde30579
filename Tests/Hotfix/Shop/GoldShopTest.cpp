/*
 * Checks the shop that gives gold for nothing once per period and for diamonds after that. The
 * first two tests click through its windows and compare gold, diamonds and the red dot in the
 * lobby. The third replaces the server's answer with extreme numbers and asks GoldShopComponent
 * directly, and the last one calls only the formula for the amounts.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/Button.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/GoldRules.h"
#include "Hotfix/Shop/GoldShopComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

TEST(GoldShop, GoldIsFreeOncePerPeriodAndCostsDiamondsAfterThat) {
    Client client;
    client.LogIn();
    ASSERT_TRUE(client.Until([&] { return client.IsDotted("UILobbyTop/coinAddBtn"); }));
    client.Click("UILobbyTop/coinAddBtn");
    ASSERT_TRUE(client.Shows("UIGoldShop"));

    const std::int64_t gold = client.Gold(), diamonds = client.Diamonds();
    client.Click("UIGoldShop/gridNode/0/collectBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Gold(), gold + 420);
    const auto canCollect = [&] {
        return client.Part("UIGoldShop/gridNode/0/collectBtn").Get<Engine::Button>()->IsInteractable();
    };
    EXPECT_FALSE(canCollect());
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobbyTop/coinAddBtn"); }));

    client.Click("UIGoldShop/gridNode/1/collectBtn");
    ASSERT_TRUE(client.Shows("UIConfirm"));
    // Nothing may be paid before the confirmation. The price of 20 is taken only after yesBtn.
    EXPECT_EQ(client.Diamonds(), diamonds);
    client.Click("UIConfirm/yesBtn");
    ASSERT_TRUE(client.Shows("UIReward"));
    EXPECT_EQ(client.Diamonds(), diamonds - 20);
    EXPECT_EQ(client.Gold(), gold + 420 + 2100);

    // The next period begins while the window is open …
    client.world.Game().MoveClock(std::chrono::hours(8) - std::chrono::seconds(1));
    // The jump is a second short of eight hours. Until steps through whatever is left of the
    // period, with the window still open.
    EXPECT_TRUE(client.Until(canCollect));

    // … and the one after that while it is closed.
    client.Click("UIReward/btnCollect");
    // Taking the free gold again puts the dot out, so that its return below can only come from the
    // next period.
    client.Click("UIGoldShop/gridNode/0/collectBtn");
    client.Click("UIReward/btnCollect");
    client.Click("UIGoldShop/closeBtn");
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobbyTop/coinAddBtn"); }));
    client.world.Game().MoveClock(std::chrono::hours(8) - std::chrono::seconds(1));
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobbyTop/coinAddBtn"); }));
}

TEST(GoldShop, DoubleClicksNeitherConfirmNorOpenWhatIsBelow) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/coinAddBtn");
    ASSERT_TRUE(client.Shows("UIGoldShop"));
    const auto tapTwice = [&](const std::string& part) {
        // The place is worked out once, so the second click lands on the same spot even if the
        // part is gone by then and something else lies there.
        const Engine::Vector2 place = Finger::Middle(client.Part(part));
        for (int times = 0; times < 2; ++times) {
            client.finger.Click(place);
            client.Step(3);
        }
    };
    const std::int64_t diamonds = client.Diamonds();
    tapTwice("UIGoldShop/gridNode/2/collectBtn");
    EXPECT_TRUE(client.Shows("UIConfirm"));
    // The second click must not have hit yesBtn, or diamonds would be missing.
    EXPECT_EQ(client.Diamonds(), diamonds);
    client.Click("UIConfirm/noBtn");
    ASSERT_TRUE(client.Shows("UIGoldShop/closeBtn"));
    client.Step(10);
    tapTwice("UIGoldShop/closeBtn");
    client.Step(10);
    EXPECT_TRUE(client.Shows("UILobbyTop/setBtn")) << "the second click hits this button";
    EXPECT_FALSE(client.Sees("UISetting"));
}

TEST(GoldShop, AbsurdNumbersDoNotOverflow) {
    Client client;
    client.LogIn();
    // Stands in for the server: whatever is asked, the answer is this shop.
    gameServerCall.Value() = [](const google::protobuf::Message&) -> Engine::Task<MessagePointer> {
        const auto reply = std::make_shared<get_shop_coin_s2c>();
        reply->set_code(200);
        reply->set_refresh_time(INT32_MAX);
        for (const int count : {INT32_MAX, INT32_MIN}) {
            shop_item& item = *reply->add_items();
            // The new item is already counted, so the first one gets index 0 and the second index
            // 1. The first therefore has INT32_MAX purchases and the second INT32_MIN.
            item.set_goods_id(GoldShopComponent::Proto().init_shop.at(reply->items_size() - 1u));
            item.set_purchase_num(count);
        }
        co_return reply;
    };
    auto& shop = GoldShopComponent::Instance();
    shop.SendGetGoldShopInfoRequest().Forget();
    // The answer never suspends, so the test expects it to be handled by now. The replacement is
    // removed before the checks.
    gameServerCall.Value() = nullptr;
    // The remaining time is added to the current time, so the sum needs more than 32 bits.
    EXPECT_GT(shop.RefreshEndTime(), INT32_MAX);
    EXPECT_LT(shop.GetCanBuyCount(shop.Proto().init_shop.at(0)), 0);
    // Subtracting -2147483648 from a limit of 0 or more doesn't fit into 32 bits and could turn
    // negative.
    EXPECT_GT(shop.GetCanBuyCount(shop.Proto().init_shop.at(1)), 0);
}

TEST(GoldShop, AmountsAreRoundedLikeOnTheServer) {
    // The results fit a product of the first two numbers and 4.2, raised by the third in
    // thousandths and rounded up: 18500 * 4.2 = 77700, times 1.15 is 89355, and 4.2 becomes 5. The
    // second case must not gain one more from an inexact fraction.
    EXPECT_EQ(GoldOfOffer(1000, 10, 100), 46200);
    EXPECT_EQ(GoldOfOffer(500, 37, 150), 89355);
    EXPECT_EQ(GoldOfOffer(1, 1, 0), 5);
}
