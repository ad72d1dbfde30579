/*
 * Checks drawing heroes: which draws are free, what the others cost, and what the windows show
 * afterwards. The first test answers the pool request itself with made-up tables, and the others
 * click through the windows of a logged-in client and compare heroes and tickets with the numbers
 * before. The practice server keeps the real balance, so a draw that the client wrongly takes for
 * free or for paid shows up in the ticket count.
 */
#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Draws/PrizeDrawHelper.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/draw.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/GameRecords.h"
#include "Tests/Support/TestTables.h"

using namespace Hotfix;

namespace {

// Counts how often the guide is told that the display of a draw has finished. Other passed steps
// arrive through the same event, so the whole list is compared.
struct Finished : AEvent<std::vector<std::string>> {
    inline static int times = 0;
    void Run(std::vector<std::string> passed) override {
        if (passed == std::vector<std::string>{"UIPrizeDrawDisplayFinish"}) ++times;
    }
};

struct Caller : Client {
    Caller()
        : Client({.logic = [](Registry& registry) { registry.Add<Finished>(EventIdType::GUIDE_PASS); }}) {
        // The count is static and outlives the client of an earlier test.
        Finished::times = 0;
        LogIn();
    }
    std::int64_t Tickets() const { return Owns(CurrencyDefine::LotteryNormal); }
    static std::size_t Heroes() { return RoleComponent::Instance().GetRoleList().size(); }
};

struct DrawRecords : GameRecords {
    // Pool 2 has a free_time of 0, so it never offers a free draw, whatever its countdown says.
    DrawRecords() : GameRecords(TestTables({{"drawcard", "Id  free_time\n1  86400\n2  0\n"}})) {}
};

// Leaves the optional empty until the answer is there, so a missing answer can't pass for false.
// The optional is held by reference and must outlive the task.
Engine::Task<> Keep(Engine::Task<bool> answer, std::optional<bool>& kept) { kept = co_await answer; }

}  // namespace

TEST_F(DrawRecords, PoolsWithoutFreeDrawsShowNoRedDot) {
    for (const int wait : {100, -1}) {
        Answer<show_draw_card_c2s, show_draw_card_s2c>([&](const show_draw_card_c2s&) {
            show_draw_card_s2c reply;
            for (const int pool : {1, 2}) reply.add_cardinfos()->set_card_tid(pool);
            // Only pool 1 gets a countdown, 100 seconds ahead or 1 second ago. Pool 2 keeps 0, a
            // time long past, which must not count as a free draw in the first pass.
            reply.mutable_cardinfos(0)->set_count_down(static_cast<int>(TimeHelper::ServerNowSeconds()) +
                                                       wait);
            return reply;
        });
        std::optional<bool> isFree;
        Keep(PrizeDrawHelper::HasFree(), isFree).Forget();
        EXPECT_EQ(isFree, wait < 0);
    }
}

TEST(Draw, HeroesAreDrawnForFreeForTicketsAndTenAtOnce) {
    Caller client;
    const std::size_t heroes = Caller::Heroes();
    const std::int64_t tickets = client.Tickets();
    client.Click("UILobby/pubBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDraw/normalCard/oneFreeTipTxt"));
    EXPECT_FALSE(client.Sees("UIPrizeDraw/supremeCard/oneFreeTipTxt"));

    client.Click("UIPrizeDraw/normalCard/oneBtn");
    // The drawn card lies face down, and the close button appears once it has been flipped.
    client.Click("UIPrizeDrawResult/oneNodeRoot/backBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDrawResult/closeBtn"));
    EXPECT_EQ(Caller::Heroes(), heroes + 1);
    EXPECT_EQ(client.Tickets(), tickets);

    client.Click("UIPrizeDrawResult/againBtn");
    client.Click("UIPrizeDrawResult/oneNodeRoot/backBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDrawResult/closeBtn"));
    EXPECT_EQ(client.Tickets(), tickets - 1) << "only the first draw is free";
    client.Click("UIPrizeDrawResult/closeBtn");

    // Flip one card, then all others together.
    client.Click("UIPrizeDraw/normalCard/tenBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDrawResult/autoBtn"));
    client.Click("UIPrizeDrawResult/tenNodesRoot/4/backBtn");
    client.Click("UIPrizeDrawResult/autoBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDrawResult/closeBtn"));
    // One for the free draw, one for the paid draw and one for all ten cards together.
    EXPECT_EQ(Finished::times, 3);
    // 1 + 1 + 10 heroes since the start.
    EXPECT_EQ(Caller::Heroes(), heroes + 12);
    // The paid single draw and the ten together use up all tickets the player started with.
    EXPECT_EQ(client.Tickets(), 0);
    client.Click("UIPrizeDrawResult/closeBtn");

    // Each of the 12 draws gives a point. The gift takes 10 of them and leaves 2.
    EXPECT_EQ(client.Text("UIPrizeDraw/GiftScoreTxt"), "12/10");
    client.Click("UIPrizeDraw/GiftBtn");
    client.Click("UIReward/btnCollect");
    EXPECT_EQ(client.Text("UIPrizeDraw/GiftScoreTxt"), "2/10");
}

TEST(Draw, PricesAreUpdatedWhenTheWindowReturns) {
    Caller client;
    client.Click("UILobby/pubBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDraw/supremeCard/tenBtn"));
    // Without supreme tickets the price is shown in another currency.
    EXPECT_EQ(client.Text("UIPrizeDraw/supremeCard/tenPayTxt"), "2700");
    UIComponent::Instance().Show("UIVip");
    // The tickets must arrive while the window is hidden, so that only its return can update the
    // price.
    ASSERT_TRUE(client.Hides("UIPrizeDraw"));
    client.world.Game().Change([](Practice::Player& player) {
        player.Give({{CurrencyDefine::LotterySupreme, 10}}, nullptr);
    });
    // A few frames for the change to reach the client.
    client.Step(5);
    client.Click("UIVip/CloseBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDraw"));
    // The price is now 10 tickets instead of 2700.
    EXPECT_EQ(client.Text("UIPrizeDraw/supremeCard/tenPayTxt"), "10");
}

TEST(Draw, DrawsAreFreeOnlyIfTheServerHasSaidSo) {
    Caller client;
    // The window opens without learning about free draws, because its request is refused.
    client.world.Game().Refuse<show_draw_card_c2s>(1005);
    // Uses up the free draw of pool 1 by a bare request, past the window.
    client.Ask([] {
        draw_card_c2s request;
        request.set_card_tid(1);
        request.set_draw_type(1);
        request.set_is_free(1);
        return request;
    }());
    client.Click("UILobby/pubBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDraw/normalCard/oneBtn"));
    client.world.Game().Refuse<show_draw_card_c2s>(200);
    // Read after the bare request, so the difference below belongs to the click alone.
    const std::int64_t tickets = client.Tickets();
    client.Click("UIPrizeDraw/normalCard/oneBtn");
    ASSERT_TRUE(client.Shows("UIPrizeDrawResult"));
    // The client must not offer a free draw on a guess, so this one is paid with a ticket.
    EXPECT_EQ(client.Tickets(), tickets - 1);
}
