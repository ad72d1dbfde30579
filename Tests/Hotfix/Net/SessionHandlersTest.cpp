/*
 * Plays a logged-in client against the practice server and checks how it reacts to notices, clock
 * updates and error codes. The server pushes a message or is given a fault, the client is stepped
 * until a window opens, and the test reads the window's text or clicks its button. A fault is set
 * before the request that should meet it. Steps are frames of game time, so the waits don't depend
 * on the speed of the machine.
 */
#include <gtest/gtest.h>

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Config/LanguageConfigComponent.h"
#include "Model/Core/TimerComponent.h"
#include "Model/UI/UIComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;

namespace {

// A player in the lobby who receives messages from the server.
struct ServerNotices : testing::Test {
    Client client{{.logsIn = true}};

    // A failed assertion here keeps the test body from running without a lobby.
    void SetUp() override { ASSERT_TRUE(Opens("UILobby")); }
    // The component is missing while the client is between scenes, so its existence is checked on
    // each step before the window is looked up.
    bool Opens(const char* window) {
        return client.Until(
            [&] { return UIComponent::InstanceOrNone() && UIComponent::Instance().Get(window); });
    }
    static std::string Notice() {
        return UIComponent::Instance().Get("UIMessageBox")->Require<Text>("contentText").GetText();
    }
    // Reads the last text in the window, which belongs to the newest tip. A tip must have been
    // shown before.
    static std::string LastTip() {
        return UIComponent::Instance().Get("UISystemTips")->RootObject->GetAll<Text>().back()->GetText();
    }
};

}  // namespace

TEST_F(ServerNotices, SigningInElsewhereIsReported) {
    client.world.Game().Push(kick_user_s2c());
    ASSERT_TRUE(Opens("UIMessageBox"));
    client.Step(12);
    EXPECT_EQ(Notice(), "Your account has signed in on another device.");

    // Next, the server disconnects. That must not hide the reason, or the player would sign in again.
    const ExpectedLog cut{"The game server's connection"};
    client.world.Game().Transport().Add({Practice::WebSocketServer::Fault::Cut});
    SendRequest(get_red_dot_info_c2s(), Lock::Screen).Forget();
    client.Step(60);
    EXPECT_FALSE(Model::UIComponent::Instance().IsShowing("UIReconnect"));
    // Neither must a change of scenes.
    auto& windows = UIComponent::Instance();
    // Hiding all windows and showing the loading window imitates a change of scenes; the message
    // box must still be there to be clicked afterwards.
    windows.HideAll();
    windows.Show("UILoading");
    client.Step(12);
    client.Click("UIMessageBox/OKBtn");
    EXPECT_TRUE(client.Until([] { return !UIComponent::InstanceOrNone(); })) << "back to the login";
    EXPECT_TRUE(Opens("UILobby"));
}

// The server has stopped answering before it announces the maintenance.
TEST_F(ServerNotices, TheReasonReplacesTheOfferToReconnect) {
    const ExpectedLog expected{"The server doesn't answer"};
    client.world.Game().Transport().Add({Practice::WebSocketServer::Fault::Ignore});
    SendRequest(get_red_dot_info_c2s(), Lock::Screen).Forget();
    ASSERT_TRUE(client.Until([] { return Model::UIComponent::Instance().IsShowing("UIReconnect"); }));
    client.world.Game().Push(update_system_maintenance_s2c());
    ASSERT_TRUE(Opens("UIMessageBox"));
    client.Click("UIMessageBox/OKBtn");
}

TEST_F(ServerNotices, MaintenanceQuitsTheGameAfterConfirmation) {
    client.world.Game().Push(update_system_maintenance_s2c());
    ASSERT_TRUE(Opens("UIMessageBox"));
    client.Step(12);
    EXPECT_EQ(Notice(), "The server is closing for maintenance. Please come back later.");
    // The message alone must not quit the game; only the button does, and the quit shows after one
    // more step.
    EXPECT_FALSE(client.app.HasQuit());
    client.Click("UIMessageBox/OKBtn");
    client.Step();
    EXPECT_TRUE(client.app.HasQuit());
}

TEST_F(ServerNotices, TheServerSetsTheClock) {
    client.Step(5);  // the reply to the client's own request would reset the clock
    // One day in milliseconds: 24 * 60 * 60 * 1000.
    constexpr std::int64_t tomorrow = 86'400'000;
    const std::int64_t before = TimeHelper::ServerNow();
    client.world.Game().Push(syn_server_time_s2c());  // ignored: it contains no time
    client.world.Game().MoveClock(std::chrono::hours(24));
    EXPECT_TRUE(client.Until([&] { return TimeHelper::ServerNow() >= before + tomorrow; }));
    // The upper bound leaves a minute for the time that passes during the test, and would catch a
    // day that is added twice.
    EXPECT_LT(TimeHelper::ServerNow(), before + tomorrow + 60'000);
}

// The client requests it every minute.
TEST_F(ServerNotices, ALateReplyDoesNotSetTheClockBack) {
    client.Step(5);
    // Stands in for the server: it notes the time first and then waits five seconds, so the time
    // in the reply is five seconds old when it arrives. Applied as it is, it would turn the clock
    // back.
    gameServerCall.Value() = [](const google::protobuf::Message&) -> Engine::Task<MessagePointer> {
        const auto reply = std::make_shared<syn_server_time_s2c>();
        reply->set_code(200);
        reply->set_server_time(TimeHelper::ServerNow());
        co_await TimeHelper::Timer().WaitAsync(5000);
        co_return reply;
    };
    client.Step(300);
    // Each check stores the new reading and compares it with the previous one. Zero makes the
    // first comparison false, and the wait has to run out without seeing a smaller time.
    std::int64_t last = 0;
    EXPECT_FALSE(
        client.Until([&] { return TimeHelper::ServerNow() < std::exchange(last, TimeHelper::ServerNow()); }));
    gameServerCall.Value() = nullptr;
}

TEST_F(ServerNotices, ErrorsAreShownInThePlayersLanguage) {
    EXPECT_TRUE(NetMsgHelper::VerifiesValidity(200));
    EXPECT_FALSE(NetMsgHelper::VerifiesValidity(1001));
    EXPECT_EQ(LastTip(), "You don't have enough of this");
    LanguageHelper::SetAppLanguage(Model::LanguageDefine::Chinese);
    EXPECT_FALSE(NetMsgHelper::VerifiesValidity(1001));
    EXPECT_EQ(LastTip(), "道具不足");
    // The code is still refused, but no tip is added, so the last one is that of the call before.
    EXPECT_FALSE(NetMsgHelper::VerifiesValidity(1002, NetMsgHelper::Tips::Hidden));
    EXPECT_EQ(LastTip(), "道具不足");
}
