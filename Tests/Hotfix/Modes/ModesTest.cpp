/*
 * Plays the modes beside the main levels: resource levels, the boss challenge, the tower and the
 * seasonal entry in their list. The focus is on tickets, which are spent by fights, refill with
 * time and can be bought for diamonds, and on windows that must follow the server's clock while
 * they are open. Tests set a player's tickets through Practice::Entries before the login, so that
 * the client loads them as its starting state, and then move the clock to cause refills and season
 * changes.
 */
#include "Engine/Ui/Button.h"
#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelManagerComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Servers/Rules/Entries.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

// Unlocks the boss challenge and the tower.
void LogInWithTwoLevelsWon(Client& client) {
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    // Both fights start from where the client is, so the second relies on the place to which the
    // first returns.
    FightHere(client);
    FightHere(client);
}

}  // namespace

TEST(Modes, ResourceLevelsCostTicketsAndReturnToTheirList) {
    const Watched watched;
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/2/itemBtn");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
    const std::int64_t diamonds = client.Diamonds();
    client.Click("UILevelRes/LoopList/0/enterBtn");
    Enlist(client, {0, 1, 2});
    ComeBack(client, "UILevelRes");
    // One of three tickets has been spent. Buying one brings it back to three for 20 diamonds.
    EXPECT_EQ(client.Text("UILevelRes/ticketNode/timesText"), "2");
    client.Click("UILevelRes/ticketNode/addBtn");
    client.Click("UILevelTimesBuy/okBtn");
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(client.Until([&] { return client.Text("UILevelRes/ticketNode/timesText") == "3"; }));
    EXPECT_EQ(client.Diamonds(), diamonds - 20);
}

TEST(Modes, BuyingTicketsDoesntScrollTheListOfLevels) {
    Client client;
    client.LogIn();
    // A higher level opens more resource levels, which makes the list long enough to scroll. It
    // also brings up the level-up window, which has to be closed first.
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 30); });
    client.Click("UILevelUp/button");
    UIComponent::Instance().Show("UILevelRes");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/4")) << "the newest";
    client.Swipe("UILevelRes/LoopList", {0, -500});
    // Lets the list come to rest, so that `before` isn't read while it is still moving.
    client.Step(60);
    const auto place = [&] { return client.Part("UILevelRes/LoopList/0").transform.Position().y; };
    const float before = place();
    client.Click("UILevelRes/ticketNode/addBtn");
    client.Click("UILevelTimesBuy/okBtn");
    client.Click("UIConfirm/yesBtn");
    ASSERT_TRUE(client.Until([&] { return client.Text("UILevelRes/ticketNode/timesText") == "4"; }));
    // The purchase refreshes the window. The first cell must stay where it was, or the player
    // would lose their place.
    EXPECT_NEAR(place(), before, 0.01f);
}

TEST(Modes, APassedBossLevelEarnsIdleRewards) {
    const Watched watched;
    Client client;
    LogInWithTwoLevelsWon(client);
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/0/itemBtn");
    ASSERT_TRUE(client.Shows("UIBossChallenge/battleBtn"));
    // Without a victory over the boss there are no idle rewards, so the button is off.
    EXPECT_FALSE(client.Part("UIBossChallenge/rightBtn").Get<Engine::Button>()->IsInteractable());
    client.Click("UIBossChallenge/battleBtn");
    Enlist(client);
    ComeBack(client, "UIBossChallenge");
    EXPECT_EQ(client.Text("UIBossChallenge/ticketNode/timesText"), "Attempts 4");
    EXPECT_GT(BossChallengeComponent::Instance().GetBrokenPartCount(2001, 211), 0);

    client.world.Game().MoveClock(2h);
    // Read after the clock has moved but before collecting, so the difference contains the reward.
    // Two hours are 120 minutes, and at 60 gold a minute that is at least 7200.
    const std::int64_t gold = client.Gold();
    client.Click("UIBossChallenge/rightBtn");
    ASSERT_TRUE(Gets(client, "UILevelReward"));
    client.Click("UILevelReward/collectBtn");
    EXPECT_GE(client.Gold() - gold, 120 * 60);
    // 20 minutes are too short for a reward, but 40 are enough. If the early touch had restarted
    // the count, only the second 20 minutes would be there and the last check would fail.
    client.world.Game().MoveClock(20min);
    client.Step(10);
    client.Click("UIBossChallenge/rightBtn");
    EXPECT_TRUE(client.Shows("UISystemTips")) << "there is nothing new to collect";
    client.world.Game().MoveClock(20min);
    client.Step(10);
    client.Click("UIBossChallenge/rightBtn");
    EXPECT_TRUE(Gets(client, "UILevelReward")) << "the touch that was too early cost no time";
}

TEST(Modes, TowerTicketsRunOutRefillAndAreSold) {
    const Watched watched;
    Client client;
    client.world.Game().Change([](Practice::Player& player) {
        // A single ticket, so one fight is enough to use them up.
        Practice::Entries::Of(player, LevelDefine::LEVEL_TYPE_TOWER).count = 1;
    });
    LogInWithTwoLevelsWon(client);
    client.Click("UIQuickBar/btnGrid/0");
    client.Click("UILevelGroup/LoopList/1/itemBtn");
    ASSERT_TRUE(client.Shows("UITowerMain/LoopList"));
    client.Click("UITowerMain/LoopList/10");  // the lowest
    client.Click("UITowerSingleBossInfo/enterBtn");
    Enlist(client);
    ComeBack(client, "UITowerMain");
    const auto left = [&] { return client.Text("UITowerMain/ticketNode/timesText"); };
    EXPECT_EQ(left(), "Attempts 0");
    client.Click("UITowerMain/LoopList/9");
    client.Click("UITowerSingleBossInfo/enterBtn");
    EXPECT_TRUE(client.Shows("UISystemTips"));
    // The hint must replace the choice of a team, not just appear before it.
    EXPECT_FALSE(client.Sees("UIRoleTeam"));

    // One hour refills one ticket. The tower's window isn't reopened, so its text has to change by
    // itself.
    client.world.Game().MoveClock(1h);
    EXPECT_TRUE(client.Until([&] { return left() == "Attempts 1"; })) << "while the window is open";
    client.Click("UITowerSingleBossInfo/closeBtn");
    client.Click("UITowerMain/ticketNode/addBtn");
    client.Click("UILevelTimesBuy/okBtn");
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(client.Until([&] { return left() == "Attempts 2"; }));
}

TEST(Modes, TicketsWithoutARefillHaveNoCountdown) {
    Client client;
    client.world.Game().Change([](Practice::Player& player) {
        Practice::Entries::Of(player, LevelDefine::LEVEL_TYPE_TOWER).count = 1;
    });
    client.LogIn();
    // Changes the loaded table in place, before the window reads it: with zeros there is no refill
    // to count down to.
    const_cast<std::vector<int>&>(
        ConstHelper::GetConstList(ConstProtoDefine::TOWER_LEVEL_ENTERTIMES_ADDSPEED)) = {0, 0};
    UIComponent::Instance().Show("UITowerMain");
    ASSERT_TRUE(client.Shows("UITowerMain/ticketNode/ticketText"));
    EXPECT_EQ(client.Text("UITowerMain/ticketNode/ticketText"), "Attempts 1");
    EXPECT_FALSE(client.Sees("UITowerMain/ticketNode/countDownText"));
}

TEST(Modes, TicketsRefillAtTheDevicesMidnight) {
    // One zone behind UTC and one ahead of it, so a refill at midnight UTC would be caught in
    // both.
    for (const int hours : {-8, 9}) {
        Client client;
        client.app.clock.SetLocalOffset(hours * 3600);
        client.world.Game().Change([](Practice::Player& player) {
            auto& entries = Practice::Entries::Of(player, LevelDefine::LEVEL_TYPE_RES_GOLD);
            // Keeps the stored time and uses it for the purchases as well, so the spent ticket and
            // the 99 bought ones belong to the current day. That uses up the purchases, which
            // midnight has to restore too.
            entries = {.count = 1, .time = entries.time, .bought = 99, .buyTime = entries.time};
        });
        client.LogIn();
        client.Click("UIQuickBar/btnGrid/0");
        client.Click("UILevelGroup/LoopList/2/itemBtn");
        ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
        const auto left = [&] { return client.Text("UILevelRes/ticketNode/timesText"); };
        const auto& tickets =
            *LevelManagerComponent::Instance().GetTicketDataByKey(LevelDefine::LEVEL_TYPE_RES_GOLD);
        EXPECT_EQ(tickets.CanBuyCount(), 0);
        // Moves on by one hour at a time and stops at the first refill. If it starts at 15:20 on
        // the device, nine moves lead to 00:20, whose hour is 0 as expected below. An earlier or
        // later refill would stop at another hour.
        for (int hour = 0; hour < 24 && left() == "1"; ++hour) {
            client.world.Game().MoveClock(1h);
            client.Step(40);
        }
        EXPECT_EQ(left(), "3");
        EXPECT_GT(tickets.CanBuyCount(), 0);
        EXPECT_EQ(Model::TimeHelper::TimeToDate(TimeHelper::ServerNowSeconds(), true).hour, 0);
    }
}

TEST(Modes, TheListShowsWhenASeasonEnds) {
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/0");
    ASSERT_TRUE(client.Shows("UILevelGroup/LoopList/3"));
    const auto ends = [&] { return client.Text("UILevelGroup/LoopList/3/countdownText"); };
    ASSERT_TRUE(client.Until([&] { return ends().starts_with("Ends in "); }));
    // A minute before the next season.
    const std::int64_t now = TimeHelper::ServerNowSeconds(), week = 7 * 86400;
    client.world.Game().MoveClock(std::chrono::seconds(week - now % week - 60));
    ASSERT_TRUE(client.Until([&] { return ends().starts_with("Ends in 00:00:"); })) << ends();
    // After the change the countdown starts again with six days and some hours. The second Until()
    // extends the wait, as the last minute may take longer than one of them allows.
    EXPECT_TRUE(client.Until([&] { return ends().starts_with("Ends in 6"); }) || client.Until([&] {
        return ends().starts_with("Ends in 6");
    })) << ends();
}

TEST(Modes, ResourceLevelsOpenIfTheDayEndsBehindAnotherWindow) {
    Client client;
    client.world.Game().Change([](Practice::Player& player) {
        // Without a ticket the level couldn't be entered, so reaching the team window at the end
        // shows that the refill was noticed.
        Practice::Entries::Of(player, LevelDefine::LEVEL_TYPE_RES_GOLD).count = 0;
    });
    client.LogIn();
    UIComponent::Instance().Show("UILevelRes");
    ASSERT_TRUE(client.Shows("UILevelRes/LoopList/0"));
    UIComponent::Instance().Show("UIShopView", 1);
    ASSERT_TRUE(client.Shows("UIShopView/list/0"));
    // The day ends while the shop covers the list, so the list must be up to date when the player
    // comes back to it.
    client.world.Game().MoveClock(24h);
    client.Step(60);
    client.Click("UIBottomBackBar/backBtn");
    client.Click("UILevelRes/LoopList/0/enterBtn");
    EXPECT_TRUE(client.Shows("UIRoleTeam"));
}
