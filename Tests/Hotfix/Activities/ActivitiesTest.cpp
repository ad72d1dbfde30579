/*
 * Plays through the activity windows as a player would, against a practice server whose clock and
 * replies the tests control. Each test gets a fresh client that has logged in, clicks through tabs
 * and rewards, moves the clock to begin or end days, and checks what is on the screen. Next makes
 * the server refuse one coming request, which shows whether the client repeats or sends it. Checks
 * that something doesn't happen first run some steps, so that it would have had time to appear.
 */
#include <gtest/gtest.h>

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"

using namespace std::chrono_literals;

namespace {

// GoogleTest creates a new fixture for each test, so no claims or clock changes carry over from
// one to the next.
struct Activities : testing::Test {
    Client client;
    const std::string days = "UIActivityNumbOne/sevenDaySignInView";

    Activities() { client.LogIn(); }
    // Closes the reward window.
    void Collect() {
        // A failed ASSERT leaves only this function, not the test that called it. It also requires
        // the function to return void.
        ASSERT_TRUE(client.Shows("UIReward"));
        client.Click("UIReward/btnCollect");
        // Waits until the window is gone, so a later check for a reward can't see this one.
        ASSERT_TRUE(client.Hides("UIReward"));
    }
};

}  // namespace

TEST_F(Activities, EachDayOfTheSignInIsClaimedOnce) {
    client.Click("UILobbyTop/activityOneBtn");
    ASSERT_TRUE(client.Shows(days + "/tabGroup/0"));
    for (int day = 1; day <= 3; ++day) {
        // Days count from 1 and tabs from 0. The dot is awaited because the client has to notice
        // the new day first.
        EXPECT_TRUE(
            client.Until([&] { return client.IsDotted(days + "/tabGroup/" + std::to_string(day - 1)); }));
        client.Click(days + "/signInBtn");
        Collect();
        EXPECT_FALSE(client.IsDotted(days + "/tabGroup/" + std::to_string(day - 1)));
        // Taps a second time on the same day, which must not bring another reward.
        client.finger.Click(client.Part(days + "/signInBtn"));
        client.Step(10);
        EXPECT_FALSE(client.Sees("UIReward")) << "the next day hasn't begun";
        client.world.Game().MoveClock(24h);
    }
    // Together with the three days of the loop this is 23 days after the start, beyond the end of
    // the activity.
    client.world.Game().MoveClock(24h * 20);
    ASSERT_TRUE(client.Shows("UIConfirm"));
    EXPECT_EQ(client.Text("UIActivityNumbOne/tabGroup/0/countdownTxt"), "00:00:00");
    client.Step(60);
    EXPECT_FALSE(client.Sees("UISystemTips")) << "an activity that has ended isn't reloaded";
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(client.Hides("UIActivityNumbOne")) << "the activity has ended";
}

TEST_F(Activities, AnActivityThatEndsBehindAnotherWindowSaysSoAfterwards) {
    client.Click("UILobbyTop/activityOneBtn");
    ASSERT_TRUE(client.Shows(days + "/tabGroup/0"));
    // Opens a window on top without leaving the activity, so that it ends while it is covered.
    Hotfix::UIComponent::Instance().Show("UIPrizeDraw");
    ASSERT_TRUE(client.Shows("UIPrizeDraw"));
    client.world.Game().MoveClock(24h * 20);
    client.Step(60);
    // The notice has to hold back while the other window is in front, and comes once that one is
    // closed.
    EXPECT_FALSE(client.Sees("UIConfirm"));
    client.Click("UIPrizeDraw/btnBack");
    client.Click("UIConfirm/yesBtn");
    EXPECT_TRUE(client.Hides("UIActivityNumbOne"));
}

TEST_F(Activities, ActivitiesOfOneTypeShareAViewButNotTheirData) {
    for (int day = 0; day < 3; ++day) {
        // One login on each of three days, so there are days to claim when the window opens.
        client.Ask(Hotfix::get_activity_info_c2s());  // counts as a login
        client.world.Game().MoveClock(24h);
    }
    client.Click("UILobbyTop/activityOneBtn");
    client.Click(days + "/signInBtn");
    Collect();
    const std::string first = client.Text(days + "/titleTxt");
    // Refuses the next request for sign-in days, so the other activity opens without its data.
    client.world.Game().Next<Hotfix::get_activity_n_login_c2s>({.code = 1001});
    client.Click("UIActivityNumbOne/tabGroup/2");
    EXPECT_TRUE(client.Until([&] { return client.Count(days + "/tabGroup") == 3; }));
    // The view is the same object path for both activities; a different title proves that it was
    // filled anew.
    EXPECT_NE(client.Text(days + "/titleTxt"), first);
    // Without loaded days the button must do nothing, even though the first activity had just been
    // claimed in this view.
    client.finger.Click(client.Part(days + "/signInBtn"));
    client.Step(10);
    EXPECT_FALSE(client.Sees("UIReward")) << "the days aren't loaded";
    EXPECT_TRUE(client.Until([&] { return client.IsDotted(days + "/tabGroup/0"); }))
        << "the request is repeated";
    client.Click(days + "/signInBtn");
    Collect();
}

TEST_F(Activities, WhoMissedTheDaysBeforeAnActivityGetsItsFirstGift) {
    // Three days pass without the request that counts as a login, so the activity's count starts
    // only now.
    client.world.Game().MoveClock(24h * 3);
    client.Ask(Hotfix::get_activity_info_c2s());  // counts as a login
    Hotfix::get_activity_n_login_c2s feast;
    feast.set_activity_id(3);
    const auto reply = client.Ask(feast);
    // The cast to a reference throws if the server answers with another type, which fails the test
    // as well.
    EXPECT_EQ(dynamic_cast<const Hotfix::get_activity_n_login_s2c&>(*reply).acc_day(), 1);
}

TEST_F(Activities, DailyGoalsCountWhatThePlayerDoes) {
    client.Click("UILobbyTop/activityOneBtn");
    client.Click("UIActivityNumbOne/tabGroup/1");
    const std::string goals = "UIActivityNumbOne/fiveDayTargetView";
    ASSERT_TRUE(client.Shows(goals + "/LoopList/0"));
    // Three victories are what the first goal asks for, so its reward can be claimed.
    client.world.Game().Change([](Practice::Player& player) { player.Did(Practice::Deed::Victory, 3); });
    client.Click(goals + "/LoopList/0/getBtn");
    Collect();
    // The claimed goal was at index 0 and is expected at index 3 after the list is sorted again.
    EXPECT_TRUE(client.Sees(goals + "/LoopList/3/doneState")) << "claimed missions come last";
    client.Click(goals + "/tabGroup/1");
    EXPECT_EQ(client.Text(goals + "/LoopList/0/progressTxt"), "0/10") << "goals of later days are locked";
}

TEST_F(Activities, ChangesBehindAnotherWindowAreShownAfterwards) {
    const std::string goal = "UIActivityNumbOne/fiveDayTargetView/LoopList/0";
    const std::string fund = "UIActivityNumbTwo/levelFundView/LoopList/0";
    // Covers the current window, changes the player on the server and lets 30 steps pass, so the
    // news arrives while the activity can't be seen.
    const auto leave = [&](const std::function<void(Practice::Player&)>& andDo) {
        Hotfix::UIComponent::Instance().Show("UIPrizeDraw");
        ASSERT_TRUE(client.Shows("UIPrizeDraw"));
        client.world.Game().Change(andDo);
        client.Step(30);
    };
    client.Click("UILobbyTop/activityOneBtn");
    client.Click("UIActivityNumbOne/tabGroup/1");
    ASSERT_TRUE(client.Shows(goal));
    leave([](Practice::Player& player) { player.Did(Practice::Deed::Victory, 2); });
    client.Click("UIPrizeDraw/btnBack");
    ASSERT_TRUE(client.Shows(goal));
    // Two of three victories: the number must be up to date although the change came while the
    // view was covered.
    EXPECT_EQ(client.Text(goal + "/progressTxt"), "2/3");
    client.Click("UIActivityNumbOne/returnBtn");

    client.Click("UILobbyTop/activityTwoBtn");
    client.Click("UIActivityNumbTwo/tabGroup/1");
    ASSERT_TRUE(client.Shows(fund));
    leave([](Practice::Player& player) {
        player.Give({{Hotfix::CurrencyDefine::PlayerExp, 2000}}, nullptr);
    });
    // The experience raises the player's level, and the window that announces it lies on top, so
    // it has to be closed before the prize draw.
    client.Click("UILevelUp/button");
    client.Click("UIPrizeDraw/btnBack");
    // The fund had nothing to claim at level 1; the button works only if the view took in the new
    // level.
    client.Click(fund + "/getBtn");
    Collect();
}

TEST_F(Activities, SignInsAndLevelsAreRewarded) {
    // Refuses the first request for the sign-in list. The view still opens, and leaving its tab
    // and coming back must send the request again.
    client.world.Game().Next<Hotfix::activity_sign_list_c2s>({.code = 1001});
    client.Click("UILobbyTop/activityTwoBtn");
    const std::string signIn = "UIActivityNumbTwo/signInView", fund = "UIActivityNumbTwo/levelFundView";
    ASSERT_TRUE(client.Shows(signIn));
    client.Click("UIActivityNumbTwo/tabGroup/1");
    client.Click("UIActivityNumbTwo/tabGroup/0");
    ASSERT_TRUE(client.Shows(signIn + "/LoopList/0")) << "the refused request is repeated";
    client.world.Game().MoveClock(24h);
    // The next day is the second entry, so index 1 becomes the one to claim.
    EXPECT_TRUE(client.Until([&] { return client.Sees(signIn + "/LoopList/1/effectRoot"); }));
    client.Click(signIn + "/signInBtn");
    Collect();
    EXPECT_TRUE(client.Sees(signIn + "/LoopList/1/getImg"));

    client.Click("UIActivityNumbTwo/tabGroup/1");
    ASSERT_TRUE(client.Shows(fund + "/LoopList/0"));
    // Taps a reward that isn't reached yet; nothing may open.
    client.finger.Click(client.Part(fund + "/LoopList/0/getBtn"));
    client.Step(10);
    EXPECT_FALSE(client.Sees("UIReward")) << "the player has level 1";
    client.Click("UIActivityNumbTwo/tabGroup/2");
    EXPECT_TRUE(client.Shows("UIActivityNumbTwo/specialSaleView/LoopList/0"));
}

TEST_F(Activities, ExpiredDealsAreReloadedOnlyWhileTheyAreVisible) {
    const std::string deals = "UIActivityNumbTwo/specialSaleView/LoopList/0";
    client.Click("UILobbyTop/activityTwoBtn");
    client.Click("UIActivityNumbTwo/tabGroup/2");
    ASSERT_TRUE(client.Shows(deals));
    // Leaves the deals by another tab, which keeps the window open but hides them.
    client.Click("UIActivityNumbTwo/tabGroup/0");
    // Prepares a refusal for the next request for deals. A reload would then show itself by a
    // system tip, so no tip means that none was sent.
    client.world.Game().Next<Hotfix::activity_limit_purchase_c2s>({.code = 1001});
    client.world.Game().MoveClock(24h * 8);
    client.Step(60);
    EXPECT_FALSE(client.Sees("UISystemTips")) << "the deals aren't visible";
    // Returning makes the expired deals visible, so they are requested now, and the refusal
    // prepared above brings up the tip.
    client.Click("UIActivityNumbTwo/tabGroup/2");
    EXPECT_TRUE(client.Shows("UISystemTips"));
}
