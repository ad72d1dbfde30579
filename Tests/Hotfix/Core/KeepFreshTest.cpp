/*
 * Checks that stale data is loaded again until it is fresh, without disturbing the player more
 * than once. The first test drives KeepFresh directly with a counted load, and the others go
 * through real windows against the practice game server. There the usual path is to open a window,
 * refuse or delay the server's replies, move its clock a day ahead so that the lists expire, and
 * step frames. Two listeners count the shown tips and the screen locks, and the tests judge by
 * these counters how visible the reloads were.
 */
#include "Hotfix/Core/KeepFresh.h"

#include <gtest/gtest.h>

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Missions/DailyMissionComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Proto/tavern.pb.h"
#include "Hotfix/Proto/turntable.pb.h"
#include "Hotfix/Shop/ShopComponent.h"
#include "Hotfix/Tavern/PubComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Practice/Servers/Refusal.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using namespace std::chrono_literals;

namespace {

// The listeners are registered by type, so the tests have no object to ask, and the counts live
// out here. They run on until a test sets them back to 0.
int tips, locks;

struct TipListener : AEvent<std::string> {
    void Run(std::string) override { ++tips; }
};
struct LockListener : AEvent<bool> {
    // Unlocking adds 0, so only the locks are counted.
    void Run(bool isLock) override { locks += isLock; }
};

struct KeepFreshTest : testing::Test {
    Client client{{.logic = [](Framework::Registry& registry) {
        registry.Add<TipListener>(EventIdType::ShowSystemTips);
        registry.Add<LockListener>(EventIdType::LockScreen);
    }}};
    // The client runs 30 frames a second, so minute / 3 is 20 seconds.
    static constexpr int minute = 60 * 30;  // frames

    // Waits for a fresh list, and then a second longer, so that the tips and locks of the opening
    // itself are over before the counters are reset.
    void OpenPub() {
        UIComponent::Instance().Show("UIPub");
        ASSERT_TRUE(client.Until([] { return !PubComponent::Instance().IsExpired(); }));
        client.Step(30);
        tips = locks = 0;
    }
};

// Ends at once without making anything fresh, which KeepFresh has to treat like a failed load.
Engine::Task<> Done() { co_return; }

}  // namespace

TEST_F(KeepFreshTest, FailedLoadsAreRepeatedWithGrowingPauses) {
    client.Start();
    // The loop belongs to this component and has to end when it is removed.
    const Component& owner = Game::Scene().AddComponent<PubComponent>();
    bool isStale = true;
    std::vector<std::int64_t> times;
    const auto load = [&](Lock lock) {
        // Only the first load may lock the screen. Repeats run in the background.
        EXPECT_EQ(lock, times.empty() ? Lock::Screen : Lock::Nothing);
        times.push_back(TimeHelper::ClientNow());
        return Done();
    };
    const auto pauses = [&] {
        std::vector<std::int64_t> seconds;
        // Client times are in milliseconds. The division drops the few frames by which a load
        // comes late.
        for (std::size_t i = 1; i < times.size(); ++i) seconds.push_back((times[i] - times[i - 1]) / 1000);
        return seconds;
    };
    KeepFresh(
        owner, [&] { return isStale; }, load)
        .Forget();
    // The loads fall at about 0, 5, 15, 35, 75, 135 and 195 seconds. The next one would come at
    // 255, after these four minutes.
    client.Step(4 * minute);
    EXPECT_EQ(pauses(), (std::vector<std::int64_t>{5, 10, 20, 40, 60, 60}));

    // The pauses begin anew after a success.
    isStale = false;
    // Longer than the longest pause of 60 seconds, so the loop surely notices that the data is
    // fresh.
    client.Step(2 * minute);
    EXPECT_EQ(times.size(), 7);
    // Keeps the last load only, so that the list isn't empty and the check in load still expects
    // no lock.
    times.erase(times.begin(), times.end() - 1);
    isStale = true;
    client.Step(minute / 3);
    // The kept load and three new ones: one soon after the data went stale, then one after 5 and
    // one after 10 more seconds. The next pause of 20 wouldn't fit into these 20 seconds.
    EXPECT_EQ(times.size(), 4);
    EXPECT_EQ(pauses().back(), 10);

    // The data is still stale, so only the missing owner can stop the repeats.
    Game::Scene().RemoveComponent<PubComponent>();
    client.Step(2 * minute);
    EXPECT_EQ(times.size(), 4);
}

TEST_F(KeepFreshTest, ThePlayerIsToldOnceThatNewListsAreRefused) {
    client.LogIn();
    auto& game = client.world.Game();
    constexpr int shop = 2;
    const struct {
        const char* name;
        std::function<void()> open;
        std::function<void(int code)> refuse;
        std::function<bool()> isStale;
    } windows[]{
        {"UIPub", [] { UIComponent::Instance().Show("UIPub"); },
         [&](int code) { game.Refuse<request_pub_tasks_c2s>(code); },
         [] { return PubComponent::Instance().IsExpired(); }},
        {"UIDailyMission", [] { UIComponent::Instance().Show("UIDailyMission"); },
         [&](int code) { game.Refuse<get_daily_mission_c2s>(code); },
         [] { return DailyMissionComponent::Instance().DailyTimeIsExpired(); }},
        {"UIShopView", [] { ShopHelper::OpenShopAsync(shop); },
         [&](int code) { game.Refuse<show_shop_c2s>(code); },
         [] { return !ShopComponent::Instance().TryGetShopData(shop); }},
    };
    for (const auto& window : windows) {
        SCOPED_TRACE(window.name);
        window.open();
        ASSERT_TRUE(client.Shows(window.name));
        ASSERT_FALSE(window.isStale());
        tips = locks = 0;
        // Refused before the clock moves, so that already the first reload fails.
        window.refuse(Practice::Refusal::NotPossible);
        game.MoveClock(24h);
        client.Step(2 * minute);
        EXPECT_TRUE(window.isStale());
        // Several reloads fail within the two minutes, but only the first failure shows a tip.
        EXPECT_EQ(tips, 1);
        // 200 lets the requests succeed again. Pauses grow to 60 seconds at most, so the next try
        // falls within the minute.
        window.refuse(200);
        client.Step(minute);
        EXPECT_FALSE(window.isStale());
        EXPECT_EQ(locks, 0);
        // The next pass moves the clock by another day, which makes this list stale too. A hidden
        // window doesn't reload, so it can't add to the next window's counts.
        UIComponent::Instance().Hide(window.name);
    }
}

TEST_F(KeepFreshTest, EmptyWindowsFillThemselvesAfterARefusal) {
    client.LogIn();
    constexpr Practice::GameServer::ReplyOptions refused{.code = Practice::Refusal::NotPossible};
    // Next changes a single reply, while Refuse lasts until another code is set. Each window
    // therefore fails once and is filled by its own repeat, which makes three tips.
    client.world.Game().Next<get_activity_info_c2s>(refused);
    client.world.Game().Next<level_fund_list_c2s>(refused);
    client.world.Game().Next<get_level_res_coin_info_c2s>(refused);
    UIComponent::Instance().Show("UIActivityNumbOne");
    EXPECT_TRUE(client.Shows("UIActivityNumbOne/tabGroup/0"));
    UIComponent::Instance().Show("UIActivityNumbTwo");
    client.Click("UIActivityNumbTwo/tabGroup/1");
    EXPECT_TRUE(client.Shows("UIActivityNumbTwo/levelFundView/LoopList/0"));
    UIComponent::Instance().Show("UILevelRes");
    EXPECT_TRUE(client.Shows("UILevelRes/LoopList/0"));
    EXPECT_EQ(tips, 3);
}

TEST_F(KeepFreshTest, ListsThatArriveWhileTheirWindowIsCoveredAreShown) {
    client.LogIn();
    constexpr Practice::GameServer::ReplyOptions late{.delay = 500ms};
    client.world.Game().Next<get_level_res_coin_info_c2s>(late);
    client.world.Game().Next<get_turntable_info_c2s>(late);
    client.world.Game().Next<get_turntable_logs_c2s>(late);
    for (const std::string cell :
         {"UILevelRes/LoopList/0", "UITurntableDraw/nodes/0/node", "UITurntableLog/LoopList/0"}) {
        // The part before the first slash is the window, as UILevelRes in UILevelRes/LoopList/0.
        const std::string window = cell.substr(0, cell.find('/'));
        UIComponent::Instance().Show(window, 1);
        // 8 frames are about 270 ms, less than the delay of 500 ms, so the reply comes while the
        // bag covers the window. The 60 frames below leave two seconds for it.
        client.Step(8);  // the list has been requested
        UIComponent::Instance().Show("UIBag");
        client.Step(60);
        UIComponent::Instance().Hide("UIBag");
        EXPECT_TRUE(client.Shows(cell)) << cell;
    }
}

TEST_F(KeepFreshTest, AnUnansweredRequestIsRepeated) {
    client.LogIn();
    OpenPub();
    // After 30 seconds the list is still missing, after 45 it is there. The wait shows neither a
    // tip nor a lock.
    client.world.Game().Next<request_pub_tasks_c2s>({.delay = 40s});
    client.world.Game().MoveClock(24h);
    client.Step(minute / 2);
    EXPECT_TRUE(PubComponent::Instance().IsExpired());
    client.Step(minute / 4);
    EXPECT_FALSE(PubComponent::Instance().IsExpired());
    EXPECT_EQ(tips, 0);
    EXPECT_EQ(locks, 0);
}

TEST_F(KeepFreshTest, ReloadsEndWithTheirWindowAndWithTheLogin) {
    client.LogIn();
    OpenPub();
    auto& game = client.world.Game();
    game.Refuse<request_pub_tasks_c2s>(Practice::Refusal::NotPossible);
    game.MoveClock(24h);
    ASSERT_TRUE(client.Until([] { return tips == 1; }));
    UIComponent::Instance().Hide("UIPub");
    // The server would answer again from here on, so the list can stay expired only because nobody
    // asks for it.
    game.Refuse<request_pub_tasks_c2s>(200);
    client.Step(2 * minute);
    EXPECT_TRUE(PubComponent::Instance().IsExpired());
    EXPECT_EQ(locks, 0);

    // The player asks for it himself.
    game.Refuse<request_pub_tasks_c2s>(Practice::Refusal::NotPossible);
    // Opening the window anew is a first load again: it locks the screen and may show a second
    // tip.
    UIComponent::Instance().Show("UIPub");
    EXPECT_TRUE(client.Until([] { return tips == 2; }));
    EXPECT_GT(locks, 0);

    Model::Game::BackToLogin();
    client.Step();
    ASSERT_TRUE(client.Until([&] { return client.Sees("UILobby"); }));
    // Requests are still refused here, so a reload that had outlived the login would raise the
    // tips to 3.
    client.Step(2 * minute);
    EXPECT_EQ(tips, 2);
    game.Refuse<request_pub_tasks_c2s>(200);
    // Loading must still work after the second login.
    OpenPub();
}
