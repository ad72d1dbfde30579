/*
 * Checks the tavern's bounties both through the window that a player clicks in and through
 * PubComponent, which knows the client's tasks and working heroes. Every test but the last begins
 * with OpenTavern, which changes the player on the practice server, waits for the change to reach
 * the client and then shows UIPub. Results arrive some time after a click, so they are awaited
 * with Until, Shows or Hides before later steps rely on them. The last test needs no client and
 * feeds a table of cases to PubRules::AutoFill.
 */
#include <gtest/gtest.h>

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

// The item that use1_button consumes: OpenTavern gives one, and none is left after the click in
// APaidRefreshKeepsLockedBounties.
constexpr int bountyLetter = 1040005;

// Opens the tavern for a player with enough heroes for the easy bounties.
void OpenTavern(Client& client, int vipLevel = 0) {
    client.LogIn();
    client.world.Game().Change([&](Practice::Player& player) {
        player.Set(AttrKeyDefine::VIP_LEVEL, vipLevel);
        for (int hero = 1001; hero <= 1004; ++hero) player.possessions.AddHero(hero, 4);
        player.Give({{bountyLetter, 1}}, nullptr);
    });
    // The letter is given last and serves as the signal: once the client owns it, the heroes and
    // the VIP level are taken to have arrived too.
    ASSERT_TRUE(client.Until([&] { return client.Owns(bountyLetter) == 1; }));
    UIComponent::Instance().Show("UIPub");
    ASSERT_TRUE(client.Shows("UIPub/LoopList/0"));
}

std::string Row(int index, const std::string& part) {
    return "UIPub/LoopList/" + std::to_string(index) + "/" + part;
}

// Needs at least one bounty, as front() of an empty list is undefined. OpenTavern provides for
// that by waiting for row 0.
PubTask First() { return PubComponent::Instance().GetAllTask().front(); }

void CloseRewards(Client& client) {
    ASSERT_TRUE(client.Shows("UIReward"));
    // Clicks again on each try, so a click that comes too early to close the window does no harm.
    // The comma operator drops the result of the click, and the lambda returns only whether
    // UIReward is gone.
    ASSERT_TRUE(client.Until(
        [&] { return client.finger.Click(client.Part("UIReward/btnCollect")), !client.Sees("UIReward"); }));
}

}  // namespace

TEST(Tavern, ARunningBountyFinishesInTheOpenWindow) {
    Client client;
    // The tests that use auto_fill_button open the tavern with VIP level 2. At level 0 the button
    // is hidden, as BusyHeroesCannotBeSelected checks.
    OpenTavern(client, 2);
    const int count = client.Count("UIPub/LoopList");
    const PubTask cat = First();
    client.Click(Row(0, "start_button"));
    ASSERT_TRUE(client.Shows("UIPubTask"));
    client.Click("UIPubTask/start_button");  // ignored: no hero is selected
    EXPECT_EQ(cat->State(), PubDefine::TASK_STATE_UNSTART);
    EXPECT_FALSE(client.Sees("UIPubTask/condition_grid/0/mark"));
    client.Click("UIPubTask/auto_fill_button");
    EXPECT_TRUE(client.Sees("UIPubTask/condition_grid/0/mark"));
    client.Click("UIPubTask/start_button");
    ASSERT_TRUE(client.Hides("UIPubTask"));
    EXPECT_EQ(PubComponent::Instance().WorkingRoles().size(), 1);

    EXPECT_TRUE(client.Sees(Row(0, "speedup_button")));
    // Nothing is clicked while the bounty runs, so the open window has to swap speedup_button for
    // finish_button by itself.
    EXPECT_TRUE(client.Until([&] { return client.Sees(Row(0, "finish_button")); }));
    const std::int64_t gold = client.Gold();
    client.Click(Row(0, "finish_button"));
    CloseRewards(client);
    EXPECT_GT(client.Gold(), gold);
    EXPECT_EQ(client.Count("UIPub/LoopList"), count - 1);
    EXPECT_TRUE(PubComponent::Instance().WorkingRoles().empty());
}

TEST(Tavern, BusyHeroesCannotBeSelected) {
    Client client;
    OpenTavern(client);
    client.Click(Row(1, "start_button"));
    ASSERT_TRUE(client.Shows("UIPubTask"));
    EXPECT_FALSE(client.Sees("UIPubTask/auto_fill_button"));
    client.Click("UIPubTask/role_grid/0");
    ASSERT_TRUE(client.Shows("UIRoleQuickSelect"));
    // The first press takes away only the hero selection. The bounty's own window must stay, as
    // the next click goes to one of its slots.
    client.Click("UIPubTask/back_button");
    ASSERT_TRUE(client.Hides("UIRoleQuickSelect"));
    client.Click("UIPubTask/role_grid/0");
    ASSERT_TRUE(client.Shows("UIRoleQuickSelect"));
    // Tries the heroes in list order. Heroes 0 and 1 fill the two slots; if the condition has no
    // mark then, hero 1 is taken out and hero 2 put in, and so on. The full slots are examined
    // before the index is checked against the list's length, so the last hero is tried too. The
    // way out is the break after a successful start.
    for (int hero = 0; PubComponent::Instance().WorkingRoles().empty(); ++hero) {
        // There are two slots. Replace the hero who meets no condition.
        if (client.Sees("UIPubTask/role_grid/1/itemParent")) {
            if (client.Sees("UIPubTask/condition_grid/0/mark")) {
                client.Click("UIPubTask/start_button");
                ASSERT_TRUE(client.Hides("UIPubTask"));
                break;
            }
            client.Click("UIPubTask/role_grid/1");
        }
        ASSERT_LT(hero, client.Count("UIRoleQuickSelect/LoopList"));
        client.Click("UIRoleQuickSelect/LoopList/" + std::to_string(hero));
    }
    EXPECT_FALSE(client.Sees("UIRoleQuickSelect"));
    const auto busy = PubComponent::Instance().WorkingRoles();
    EXPECT_EQ(busy.size(), 2);

    // Running bounties can't be locked, but finished immediately for diamonds.
    const std::int64_t diamonds = client.Diamonds();
    client.Click(Row(1, "lock_button"));
    client.Click(Row(1, "speedup_button"));
    ASSERT_TRUE(client.Shows("UIConfirm"));
    client.Click("UIConfirm/yesBtn");
    CloseRewards(client);
    EXPECT_EQ(client.Diamonds(), diamonds - 5);
}

TEST(Tavern, APaidRefreshKeepsLockedBounties) {
    Client client;
    OpenTavern(client);
    auto& pub = PubComponent::Instance();
    client.Click("UIPub/use1_button");
    EXPECT_TRUE(client.Until([&] { return client.Count("UIPub/LoopList") == 6; }));
    EXPECT_EQ(client.Owns(bountyLetter), 0);

    // The price is 60 for six bounties and 50 once one of them is locked, which fits 10 for each
    // unlocked bounty.
    EXPECT_EQ(pub.GetRefreshCost(), 60);
    client.Click(Row(0, "lock_button"));
    ASSERT_TRUE(client.Until([&] { return pub.GetRefreshCost() == 50; }));
    const auto before = pub.GetAllTask();
    // The lower price awaited above shows that a bounty is locked, so the search has a match to
    // dereference.
    const PubTask kept = *std::ranges::find(before, true, &PubTaskData::IsLock);
    const std::int64_t diamonds = client.Diamonds();
    client.Click("UIPub/refresh_button");
    client.Click("UIConfirm/yesBtn");
    // The payment and the new list are awaited separately, so the test doesn't depend on which
    // comes first.
    ASSERT_TRUE(client.Until([&] { return client.Diamonds() == diamonds - 50; }));
    ASSERT_TRUE(client.Until([&] { return pub.GetAllTask() != before; }));
    const auto after = pub.GetAllTask();
    EXPECT_EQ(after.size(), before.size());
    // Compares a count with a bool, that is with 1 or 0: the kept bounty must occur once in the
    // old list, and every other one not at all.
    for (const PubTask& task : after) EXPECT_EQ(std::ranges::count(before, task), task == kept);
}

// The tavern is unlocked at level 8.
TEST(Tavern, AFinishedBountyShowsARedDotInTheLobby) {
    Client client;
    OpenTavern(client, 2);
    client.Click(Row(0, "start_button"));
    client.Click("UIPubTask/auto_fill_button");
    client.Click("UIPubTask/start_button");
    // The start has to be confirmed before the window is left, because the dot in the lobby
    // depends on this bounty running out.
    ASSERT_TRUE(client.Until([] { return !PubComponent::Instance().WorkingRoles().empty(); }));
    client.Click("UIBottomBackBar/backBtn");
    client.Swipe("UILobby/page1", {0, 400});
    client.Click("UILobby/BulletinBoardBtn");
    // OpenTavern shows the window directly through UIComponent, which works below the required
    // level. The way through the lobby must stay closed until the level is raised.
    EXPECT_FALSE(client.Sees("UIPub"));

    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 8); });
    // The new level brings up this window, which is closed before the test goes on in the lobby.
    ASSERT_TRUE(client.Shows("UILevelUp"));
    client.Click("UILevelUp/button");
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobby/BulletinBoardBtn"); }));
    client.Click("UILobby/BulletinBoardBtn");
    EXPECT_TRUE(client.Shows("UIPub"));
}

// The first request is refused and repeated.
TEST(Tavern, ANewDayReplacesTheBountiesOfTheOpenWindow) {
    Client client;
    OpenTavern(client);
    auto& pub = PubComponent::Instance();
    const std::int64_t end = pub.NextRefreshTime();
    const auto before = pub.GetAllTask();
    client.Click(Row(0, "start_button"));
    ASSERT_TRUE(client.Shows("UIPubTask"));
    // Sets the answer to the next request of this type, so it has to come before the clock is
    // moved, which makes the client ask for new bounties.
    client.world.Game().Next<request_pub_tasks_c2s>({.code = Practice::Refusal::NotPossible});
    client.world.Game().MoveClock(24h);
    // Fetches the server's time right after the jump. The task isn't awaited here; the wait for a
    // later refresh time covers it.
    TimeHelper::SyncServerTime(Lock::Screen).Forget();
    EXPECT_TRUE(client.Until([&] { return pub.NextRefreshTime() > end; }));
    EXPECT_NE(pub.GetAllTask(), before);
    EXPECT_TRUE(client.Hides("UIPubTask")) << "the bounty no longer exists";
}

TEST(Tavern, BountiesThatArriveBehindAnotherWindowRestartTheCountdown) {
    Client client;
    OpenTavern(client);
    // The late answer leaves time to put another window in front of UIPub before the new bounties
    // arrive.
    client.world.Game().Next<request_pub_tasks_c2s>({.delay = 5s});
    client.world.Game().MoveClock(24h);
    ASSERT_TRUE(client.Until([&] { return client.Text("UIPub/timeText") == "00:00:00"; }));
    client.Step(60);  // until they are requested
    UIComponent::Instance().Show("UIPrizeDraw");
    ASSERT_TRUE(client.Shows("UIPrizeDraw"));
    ASSERT_TRUE(client.Until([] { return !PubComponent::Instance().IsExpired(); }));
    client.Click("UIPrizeDraw/btnBack");
    ASSERT_TRUE(client.Shows("UIPub"));
    // The countdown stood at zero when the window was covered, so on its return it must take up
    // the new end time.
    EXPECT_NE(client.Text("UIPub/timeText"), "00:00:00");
}

TEST(Tavern, AutoFillSelectsTheWeakestHeroesWhoMeetAllConditions) {
    using Roles = std::vector<PubRoleData>;
    using Conditions = std::vector<PubTaskCondition>;
    constexpr int star = PubRules::CONDITION_STAR, race = PubRules::CONDITION_RACE,
                  cls = PubRules::CONDITION_CLASS;
    const struct {
        const char* what;
        Conditions conditions;
        int slots;
        // Each hero is given as star, race and class.
        Roles roles;
        // Holds indexes into roles, not hero ids. In the first case hero 1 brings race 2 and hero
        // 2 brings star 4, so hero 0 with star 5 can stay at home. In the fourth, all have star 1,
        // but hero 0 covers race 1 and class 200 and hero 2 covers race 3, so only {0, 2} meets
        // everything.
        std::vector<int> sent;  // empty: impossible
    } cases[]{
        {"the strongest hero isn't needed",
         {{star, 4}, {race, 2}},
         2,
         {{5, 2, 101}, {3, 2, 100}, {4, 1, 101}},
         {1, 2}},
        {"one hero meets all conditions",
         {{star, 4}, {race, 2}},
         1,
         {{4, 1, 100}, {3, 2, 100}, {5, 2, 100}},
         {2}},
        {"no conditions", {}, 2, {{3, 1, 100}, {1, 1, 100}, {2, 1, 100}}, {1, 2}},
        {"equally strong, but meeting different conditions",
         {{race, 1}, {race, 3}, {cls, 200}},
         2,
         {{1, 1, 200}, {1, 2, 100}, {1, 3, 100}},
         {0, 2}},
        {"an absurd star", {{star, 4}}, 1, {{INT32_MAX, 1, 100}, {4, 1, 100}}, {1}},
        {"no hero has the star", {{star, 4}}, 1, {{3, 1, 100}}, {}},
        {"too few heroes", {}, 2, {{3, 1, 100}}, {}},
    };
    for (const auto& each : cases) {
        // A missing result becomes an empty list, which is how the table writes an impossible
        // bounty.
        EXPECT_EQ(PubRules::AutoFill(each.conditions, each.slots, each.roles).value_or(std::vector<int>()),
                  each.sent)
            << each.what;
    }
}
