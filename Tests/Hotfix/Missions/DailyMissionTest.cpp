/*
 * Checks how daily missions progress, are claimed and start anew, and how the client recovers when
 * the server refuses its mission lists or counters. Tests change the player on the practice server
 * or move its clock, then step the client until its windows agree. Refusals with 201 last until a
 * test sets 200 again, so the tests decide when a recovery becomes possible. The last two tests
 * call MissionHelper's calculations without a client.
 */
#include <gtest/gtest.h>

#include "Hotfix/Access/UIJumpHelper.h"
#include "Hotfix/Missions/DailyMissionComponent.h"
#include "Hotfix/Missions/MissionHelper.h"
#include "Hotfix/Missions/TaskDataComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/Session.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Rewards.h"

using namespace Hotfix;
using namespace std::chrono_literals;
using Practice::Deed;

namespace {
// Turns the session's awaitable into the task that the hook in the red dot test has to return. The
// parameter is taken by value, so it lives in the coroutine while it waits.
Engine::Task<MessagePointer> Answer(Engine::Awaitable<MessagePointer> answer) { co_return co_await answer; }
}  // namespace

TEST(DailyMission, MissionsProgressByPlayingAndAreClaimedOncePerDay) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/dailyTaskBtn");
    ASSERT_TRUE(client.Shows("UIDailyMission/LoopList/0/getButton")) << "the mission to log in is complete";
    EXPECT_EQ(client.Text("UIDailyMission/LoopList/1/progressText"), "0/1");

    // The window is already open, so the new progress has to reach a cell that is on the screen.
    client.world.Game().Change([](Practice::Player& player) { player.Did(Deed::Draw); });
    const auto ready = [&] { return client.Text("UIDailyMission/LoopList/3/progressText") == "1/1"; };
    EXPECT_TRUE(client.Until(ready)) << "a push updates the cell";

    // Read before the claim. The exact sum below would also fail if a mission were paid twice.
    const auto diamonds = client.Diamonds();
    client.Click("UIDailyMission/autoGetBtn");
    ASSERT_TRUE(client.Shows("UILevelUp")) << "missions give experience";
    // The level-up window comes first and has to be closed before the rewards are shown.
    client.Click("UILevelUp/button");
    ASSERT_TRUE(Gets(client));
    EXPECT_EQ(client.Text("UIReward/titleText"), "Your rewards");
    EXPECT_EQ(client.Diamonds(), diamonds + 50 + 30);
    client.Click("UIReward/btnCollect");
    EXPECT_TRUE(client.Hides("UIReward"));
    EXPECT_TRUE(client.Until([&] { return !client.IsDotted("UILobbyTop/dailyTaskBtn"); }));
    client.Click("UIDailyMission/autoGetBtn");
    // Gives a wrong second reward time to appear; checked at once, its absence would prove
    // nothing.
    client.Step(30);
    EXPECT_FALSE(client.Sees("UIReward")) << "nothing is left to claim";

    // A full day crosses the daily reset whatever the hour is now. The client stays logged in, and
    // the mission to log in must be complete again all the same.
    client.world.Game().MoveClock(24h);
    EXPECT_TRUE(client.Shows("UIDailyMission/LoopList/0/getButton"));
    EXPECT_TRUE(client.Until([&] { return client.IsDotted("UILobbyTop/dailyTaskBtn"); }));
    client.Click("UIDailyMission/LoopList/0/getButton");
    EXPECT_TRUE(Gets(client)) << "a new day";
}

TEST(DailyMission, RefusedMissionsAreRequestedAgain) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/dailyTaskBtn");
    client.Click("UIDailyMission/LoopList/0/getButton");
    ASSERT_TRUE(client.Shows("UILevelUp"));
    client.Click("UILevelUp/button");
    ASSERT_TRUE(Gets(client));
    client.Click("UIReward/btnCollect");

    // Refused before the clock moves, so that the request for the new day's list is the one that
    // fails. The countdown then stays at zero.
    client.world.Game().Refuse<get_daily_mission_c2s>(201);
    client.world.Game().MoveClock(24h);
    EXPECT_TRUE(client.Until([&] { return client.Text("UIDailyMission/timeText") == "00:00:00"; }));
    client.Step(60);
    client.Click("UIDailyMission/LoopList/2/gotoButton");
    ASSERT_TRUE(client.Shows("UIPrizeDraw"));
    client.world.Game().Refuse<get_daily_mission_c2s>(200);
    // Coming back to the window is the occasion to ask again. A countdown other than zero shows
    // that a new list has arrived.
    client.Click("UIPrizeDraw/btnBack");
    EXPECT_TRUE(client.Until([&] { return client.Text("UIDailyMission/timeText") != "00:00:00"; }));
}

TEST(DailyMission, RefusedCountersAreRequestedAgain) {
    Client client;
    // Refused from before the login, so the client starts without any counters and the victories
    // below can't reach it through them.
    client.world.Game().Refuse<get_event_info_c2s>(201);
    client.LogIn();
    client.world.Game().Change([](Practice::Player& player) { player.Did(Deed::Victory, 4); });
    client.Step(600);  // the red dots request them
    UIComponent::Instance().Show("UIAdventureLicense");
    ASSERT_TRUE(client.Shows("UIAdventureLicense"));
    // This window was opened while the counters were refused. It is visited again at the end, to
    // show that the failed visit left no lasting gap.
    UIComponent::Instance().Hide("UIAdventureLicense");
    client.Click("UILobbyTop/activityOneBtn");
    client.Click("UIActivityNumbOne/tabGroup/1");
    ASSERT_TRUE(client.Shows("UIActivityNumbOne/fiveDayTargetView/LoopList/0"));
    // Lifted while the list is open: the button must appear in it without the window being opened
    // again.
    client.world.Game().Refuse<get_event_info_c2s>(200);
    EXPECT_TRUE(client.Shows("UIActivityNumbOne/fiveDayTargetView/LoopList/0/getBtn"));
    client.Click("UIActivityNumbOne/returnBtn");
    client.Click("UILobbyTop/dailyTaskBtn");
    EXPECT_TRUE(client.Shows("UIDailyMission/LoopList/0/getButton"));
    client.Click("UIDailyMission/closeBtn");
    client.Click("UILobbyTop/achieveBtn");
    ASSERT_TRUE(client.Shows("UIAchievement/LoopList/0"));
    // The same 4 victories appear against a target of 3 here and of 5 below, so both windows read
    // the recovered counters.
    EXPECT_EQ(client.Text("UIAchievement/LoopList/0/sliderText"), "4/3");
    UIComponent::Instance().Show("UIAdventureLicense");
    client.Click("UIAdventureLicense/UITabGroup/1");
    EXPECT_EQ(client.Text("UIAdventureLicense/MissionLoopList/0/sliderText"), "4/5");
}

TEST(DailyMission, RefusedRedDotsDoNotRefreshEachOtherForEver) {
    Client client;
    client.world.Game().Refuse<get_achievement_info_c2s>(201);
    client.LogIn();
    int asked = 0;
    // Replaces the way requests are sent, in order to count them. They are still passed on to the
    // session, so the server's refusals stay real.
    gameServerCall.Value() = [&](const google::protobuf::Message& request) {
        // Adds 1 or 0. Each message type has one descriptor, so comparing the pointers is enough.
        asked += request.GetDescriptor() == get_daily_mission_c2s::descriptor();
        return Answer(SessionComponent::Instance().GetSession().Call(request, Lock::Nothing));
    };
    client.world.Game().Refuse<get_daily_mission_c2s>(201);
    client.world.Game().MoveClock(24h);
    client.world.Game().Change([](Practice::Player& player) { player.Did(Deed::Victory); });
    // Plenty of steps for a loop to show itself if one failed refresh sets off the next.
    client.Step(600);
    // The function refers to a local variable and the hook outlives this test, so it has to be
    // removed before the test returns.
    gameServerCall.Value() = nullptr;
    // None would mean that the new day went unnoticed, and more than one that the red dots keep
    // each other going.
    EXPECT_EQ(asked, 1);
}

TEST(DailyMission, ThePlayerDoesNotWaitForBackgroundRequests) {
    Client client;
    client.LogIn();
    // Only the next request is delayed, so the order of the two calls below matters: the
    // background one must be first to take the delay.
    client.world.Game().Next<get_event_info_c2s>({.delay = 40s});
    auto& counters = TaskDataComponent::Instance();
    const auto background = counters.CheckTaskDataNeedRefresh(TaskDefine::TASKTYPE_DAILY, Lock::Nothing),
               player = counters.CheckTaskDataNeedRefresh(TaskDefine::TASKTYPE_DAILY);
    EXPECT_TRUE(client.Until([&] { return player.IsDone(); }));
    // Still waiting, which shows that the player's call neither joined the slow request nor sat
    // out its 40 seconds.
    EXPECT_FALSE(background.IsDone());
}

TEST(DailyMission, GoOpensThePlaceOfTheMission) {
    Client client;
    client.LogIn();
    client.Click("UILobbyTop/dailyTaskBtn");
    client.Click("UIDailyMission/LoopList/3/gotoButton");
    EXPECT_TRUE(client.Shows("UIPrizeDraw"));
    client.Click("UIPrizeDraw/btnBack");
    client.Click("UIDailyMission/LoopList/1/gotoButton");
    EXPECT_TRUE(client.Shows("UIBossChallenge")) << "not every main level has a boss";
    for (const mission_proto* mission : ConfigComponent::GetAll<mission_proto>()) {
        // Missions without a c_get_way have no place to go to and are skipped.
        if (mission->type != MissionDefine::TYPE_DAILY || mission->c_get_way.empty()) continue;
        // Clears away the place that the previous mission opened, so that each jump starts from
        // the same window.
        UIComponent::Instance().HideAll();
        UIComponent::Instance().Show("UIDailyMission");
        ASSERT_TRUE(client.Shows("UIDailyMission/LoopList/0")) << mission->c_desc;
        UIJumpHelper::Jump(mission->c_get_way);
        EXPECT_TRUE(client.Hides("UIDailyMission")) << mission->c_desc;
        client.Step(60);  // until it has opened
    }
}

TEST(MissionHelper, ExperienceGrowsWithTheLevel) {
    // Levels 0 and 1 both give the plain value; growth starts above them.
    EXPECT_EQ(MissionHelper::GetExpValue(0, 100), 100);
    EXPECT_EQ(MissionHelper::GetExpValue(1, 100), 100);
    EXPECT_EQ(MissionHelper::GetExpValue(10, 100), 762);
}

TEST(MissionHelper, ProgressIsValidWithoutATarget) {
    // Without a target, a value of 0 counts as complete and a negative one as no progress. With a
    // target, 50 of 20 would be 2.5 and is limited to 1.
    EXPECT_EQ(MissionHelper::GetProgress(0, 0), 1);
    EXPECT_EQ(MissionHelper::GetProgress(-1, 0), 0);
    EXPECT_EQ(MissionHelper::GetProgress(5, 20), 0.25f);
    EXPECT_EQ(MissionHelper::GetProgress(50, 20), 1);
}
