/*
 * Tests the session between client and game server: matching replies to requests, locking the
 * screen, showing the waiting and reconnect windows, and surviving a bad connection. A test queues
 * faults in the practice server's transport, sends requests and steps the client, where 30 steps
 * make one second. Each finished request leaves its code in a list, and lock events are collected
 * in a global string, so the order of both can be compared. Nobody logs in, so an ordinary reply
 * carries the refusal for that, which is enough to prove that it arrived.
 */
#include "Hotfix/Net/Session.h"

#include <gtest/gtest.h>

#include <future>
#include <thread>

#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Net/MessageDispatherComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/account.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Model/Core/Game.h"
#include "Model/UI/UIComponent.h"
#include "Practice/Servers/Refusal.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using Practice::WebSocketServer;

namespace {

// Shared by the tests of this process. Connect() empties it, so tests that compare it must connect
// that way first.
std::string events;
const std::string notSignedIn = std::to_string(Practice::Refusal::NotSignedIn);

struct LockListener : AEvent<bool> {
    void Run(bool isLock) override { events += isLock ? "lock " : "unlock "; }
};
// A push that no feature handles.
struct Codes : AMHandler<update_coin_shop_info_s2c> {
    void Run(std::shared_ptr<const update_coin_shop_info_s2c> message) override {
        received.push_back(message->refresh_time());
    }
    // Static, because the registry creates the handler and the tests have no pointer to it.
    // SetUp() empties it before the client starts.
    inline static std::vector<int> received;
};

// A client with a session to the practice game server, before anybody has logged in.
struct SessionTest : testing::Test {
    Client client{{.logic = [](Framework::Registry& registry) {
        registry.Add<LockListener>(EventIdType::LockScreen);
        registry.Add<Codes>();
    }}};
    std::vector<std::string> answers;

    void SetUp() override {
        Codes::received.clear();
        client.Start();
        // Added only if the client's start hasn't already done so; without it, pushes would not
        // reach their handlers.
        if (!MessageDispatherComponent::InstanceOrNone())
            Game::Scene().AddComponent<MessageDispatherComponent>();
    }
    // Waits until the session is open and then forgets the events raised on the way, so that a
    // test sees only those of its own requests.
    void Connect() {
        Game::Scene().AddComponent<SessionComponent>(client.world.Game().Address());
        ASSERT_TRUE(client.Until([] { return SessionComponent::Instance().GetSession().IsConnected(); }));
        events.clear();
    }
    // Sends the request and returns without waiting. The answer is added to the list when it
    // arrives, so a test has to step the client with Answered() to see it.
    template <class Reply, class Request>
    void Call(Request request, Lock lock = Lock::Screen) {
        Note<Reply>(SendRequest(request, lock), answers).Forget();
    }
    // Takes the task by value, so the coroutine owns it while it is suspended. The list is only
    // referenced and must outlive the request. A null answer and a reply of another type are both
    // noted as "none".
    template <class Reply>
    static Engine::Task<> Note(Engine::Task<MessagePointer> answer, std::vector<std::string>& answers) {
        const MessagePointer message = co_await answer;
        const auto reply = std::dynamic_pointer_cast<const Reply>(message);
        answers.push_back(reply ? std::to_string(reply->code()) : "none");
    }
    // Counts the answers since the test began, not since the last call, so successive calls pass
    // 1, 2 and 3.
    bool Answered(std::size_t count) {
        return client.Until([&] { return answers.size() >= count; });
    }
    bool Shows(std::string_view window) { return Model::UIComponent::Instance().IsShowing(window); }
};

}  // namespace

TEST_F(SessionTest, RepliesReachTheirCallsAndPushesTheirHandlers) {
    Connect();
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    Call<syn_server_time_s2c>(syn_server_time_c2s(), Lock::Nothing);
    // The lock is raised during the call itself, before any step. The second request locks nothing
    // and therefore adds no event.
    EXPECT_EQ(events, "lock ");
    ASSERT_TRUE(Answered(2));
    EXPECT_EQ(answers, (std::vector<std::string>{notSignedIn, notSignedIn}));
    EXPECT_EQ(events, "lock unlock ");

    // Gives this request another code than the usual refusal, which shows that the code comes from
    // the server's reply.
    client.world.Game().Refuse<get_level_common_info_c2s>(1001);
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    ASSERT_TRUE(Answered(3));
    EXPECT_EQ(answers[2], "1001");

    for (int i = 0; i < 10'000; ++i) {
        update_coin_shop_info_s2c push;
        push.set_refresh_time(i);
        client.world.Game().Push(push);
    }
    // The full count shows that no push was lost, and the ascending numbers that none overtook
    // another.
    ASSERT_TRUE(client.Until([] { return Codes::received.size() == 10'000; }));
    EXPECT_TRUE(std::ranges::is_sorted(Codes::received));
}

// Pushes carry number 0 or any other, and may come between a request and its reply.
TEST_F(SessionTest, PushesAreNotTakenForReplies) {
    Connect();
    // Holds the reply back, so that the pushes below arrive while the request is still waiting.
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Delay});
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    constexpr int numbers = 1000;
    // The numbers 0 to 999 include the low ones that a young session gives its requests. If the
    // number alone decided, one of these pushes would end the request.
    for (int echo = 0; echo < numbers; ++echo) {
        update_coin_shop_info_s2c push;
        push.set_echo(echo);
        client.world.Game().Push(push);
    }
    ASSERT_TRUE(client.Until([] { return Codes::received.size() == numbers; }));
    EXPECT_EQ(events, "lock ");
    ASSERT_TRUE(Answered(1));
    EXPECT_EQ(answers[0], notSignedIn);
    EXPECT_EQ(events, "lock unlock ");
}

TEST_F(SessionTest, DuplicateBlockingRequestsAreRejected) {
    Connect();
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    {
        const ExpectedLog expected{"Duplicate Msg !!!get_level_common_info_c2s"};
        Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    }
    // The duplicate is answered with null at once, without a step, while the first request goes on
    // waiting. After its reply, the same request is accepted again.
    EXPECT_EQ(answers, std::vector<std::string>{"none"});
    ASSERT_TRUE(Answered(2));
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    ASSERT_TRUE(Answered(3));
}

TEST_F(SessionTest, SlowRepliesShowTheWaitingWindow) {
    Connect();
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Delay});
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    // A third of a second is too short for the window; 14 steps, nearly half a second, are enough.
    // Quick replies thus don't make it flicker.
    client.Step(10);
    EXPECT_FALSE(Shows("UIConnecting"));
    client.Step(4);
    EXPECT_TRUE(Shows("UIConnecting"));
    ASSERT_TRUE(Answered(1));
    EXPECT_FALSE(Shows("UIConnecting"));
}

TEST_F(SessionTest, UnknownMessagesAreIgnored) {
    Connect();
    const ExpectedLog expected{"60000"};
    client.world.Game().PushBytes("\x08\xe0\xd4\x03");
    // An ordinary request after the unknown message shows that the session is still usable.
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    ASSERT_TRUE(Answered(1));
    EXPECT_EQ(answers[0], notSignedIn);
}

TEST_F(SessionTest, MalformedDataLeadsBackToTheLogin) {
    Connect();
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Garbage});
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    {
        const ExpectedLog expected{"message without an opcode"};
        ASSERT_TRUE(client.Until([&] { return Shows("UIReconnect"); }));
    }
    // The request that was waiting must release the screen, or the player couldn't use the
    // reconnect window.
    EXPECT_EQ(events, "lock unlock ");
    // The scene gets a new id when the game restarts, so a changed id proves that the button led
    // to a restart and not just to a new connection.
    const auto life = Model::Game::Scene().InstanceId();
    client.Click("UIReconnect/ReconnectBtn");
    EXPECT_TRUE(client.Until([&] { return Model::Game::Scene().InstanceId() != life; }));
}

TEST_F(SessionTest, AfterSixFailedAttemptsThePlayerIsAsked) {
    auto& transport = client.world.Game().Transport();
    const ExpectedLog expected{"The game server's connection"};
    // Exactly six refusals: the attempt after the click is the seventh and succeeds.
    transport.Add({.fault = WebSocketServer::Fault::Refuse, .times = 6});
    // Connect() can't be used here, because it would wait for a connection that these faults
    // prevent.
    Game::Scene().AddComponent<SessionComponent>(client.world.Game().Address());
    client.Step(2);
    EXPECT_TRUE(Shows("UIConnecting"));
    ASSERT_TRUE(client.Until([&] { return Shows("UIReconnect"); }));
    EXPECT_EQ(expected.Count(), 6);
    EXPECT_FALSE(Shows("UIConnecting"));
    client.Click("UIReconnect/ReconnectBtn");
    EXPECT_TRUE(client.Until([] { return SessionComponent::Instance().GetSession().IsConnected(); }));
    EXPECT_FALSE(Shows("UIConnecting"));
}

TEST_F(SessionTest, ConnectingTimesOutAfterTenSeconds) {
    const ExpectedLog refused{"The game server's connection"};
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Refuse});
    // One of the two is for the second attempt, the other for the attempt after the click, which
    // must show the waiting window again.
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::NeverOpen, .times = 2});
    Game::Scene().AddComponent<SessionComponent>(client.world.Game().Address());
    // The second attempt starts at about step 30 and has 300 steps, so it ends near step 330: not
    // yet at 320, but before 340.
    client.Step(320);  // the second attempt begins after a second
    EXPECT_FALSE(Shows("UIReconnect"));
    client.Step(20);
    EXPECT_TRUE(Shows("UIReconnect"));
    EXPECT_FALSE(Shows("UIConnecting"));
    client.Click("UIReconnect/ReconnectBtn");
    EXPECT_TRUE(Shows("UIConnecting"));
}

TEST_F(SessionTest, DisconnectingDuringARequestLeadsBackToTheLogin) {
    Connect();
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Cut});
    const ExpectedLog expected{"The game server's connection"};
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    ASSERT_TRUE(client.Until([&] { return Shows("UIReconnect"); }));
    const int before = Engine::LiveCoroutines();
    // The request's coroutine is still suspended, as the cut hasn't answered it.
    EXPECT_GT(before, 0);
    client.Click("UIReconnect/ReconnectBtn");
    ASSERT_TRUE(client.Until([] { return SessionComponent::InstanceOrNone() == nullptr; }));
    // The request is dropped together with the session, so not even a null answer reaches the
    // list.
    EXPECT_TRUE(answers.empty());
}

// The connection is alive: other replies arrive.
TEST_F(SessionTest, AfterATimeoutThePlayerCanRestart) {
    Connect();
    const ExpectedLog expected{"The server doesn't answer get_level_common_info_c2s"};
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Ignore});
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    // The limit of 30 seconds is checked from both sides: after 29 the client still waits, after
    // 31 it asks the player.
    client.Step(29 * 30);
    EXPECT_TRUE(Shows("UIConnecting"));
    EXPECT_FALSE(Shows("UIReconnect"));
    client.Step(2 * 30);
    EXPECT_TRUE(Shows("UIReconnect"));
    EXPECT_FALSE(Shows("UIConnecting"));
    // This request is answered, which proves the connection alive. Its reply must not close the
    // window, which belongs to the request that is still open.
    Call<syn_server_time_s2c>(syn_server_time_c2s());
    ASSERT_TRUE(Answered(1));
    EXPECT_TRUE(Shows("UIReconnect")) << "the reply was for another request";
    const auto life = Model::Game::Scene().InstanceId();
    client.Click("UIReconnect/ReconnectBtn");
    EXPECT_TRUE(client.Until([&] { return Model::Game::Scene().InstanceId() != life; }));
}

TEST_F(SessionTest, ALateReplyClosesTheReconnectWindow) {
    Connect();
    const ExpectedLog expected{"The server doesn't answer get_level_common_info_c2s"};
    // The first promise tells that the server is held up, the second lets it go on. Both are
    // declared before the thread, so they still exist when its destructor joins it.
    std::promise<void> begin, end;
    std::jthread silence([&] {
        client.world.Game().Transport().Do([&] {
            begin.set_value();
            // The wait is limited, so a test that stops early can't block the join forever.
            end.get_future().wait_for(std::chrono::seconds(20));
        });
    });
    // The request must not be sent before the server is held up, or it could be answered in time.
    begin.get_future().wait();
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    client.Step(31 * 30);
    EXPECT_TRUE(Shows("UIReconnect"));
    end.set_value();
    ASSERT_TRUE(Answered(1));
    client.Step();
    EXPECT_FALSE(Shows("UIReconnect"));
    EXPECT_FALSE(Shows("UIConnecting"));
    EXPECT_EQ(events, "lock unlock ");
}

// The timeout must not include the time without a connection.
TEST_F(SessionTest, ReconnectingResetsTheTimeout) {
    const ExpectedLog expected{"The game server's connection"};
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Refuse, .times = 6});
    client.world.Game().Transport().Add({.fault = WebSocketServer::Fault::Delay});
    Game::Scene().AddComponent<SessionComponent>(client.world.Game().Address());
    // Sent before there is a connection, so it has to wait for one.
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    ASSERT_TRUE(client.Until([&] { return Shows("UIReconnect"); }));
    // Longer than the 30 seconds a reply may take. If this time counted, the window would come
    // back soon after the connection.
    client.Step(31 * 30);
    client.Click("UIReconnect/ReconnectBtn");
    bool isAskedAgain = false;
    ASSERT_TRUE(client.Until([&] {
        // Remembers the window even if it is shown only briefly, which a check after the reply
        // would miss.
        isAskedAgain = isAskedAgain || Shows("UIReconnect");
        return !answers.empty();
    }));
    EXPECT_FALSE(isAskedAgain);
}

// TCP still considers the connection open: only the ping fails.
TEST_F(SessionTest, AnUnresponsiveServerCountsAsDisconnected) {
    Connect();
    const ExpectedLog expected{"the server has stopped responding"}, unanswered{"The server doesn't answer"};
    std::promise<void> begin, end;
    std::jthread silence([&] {
        client.world.Game().Transport().Do([&] {
            begin.set_value();
            end.get_future().wait_for(std::chrono::seconds(20));
        });
    });
    begin.get_future().wait();
    Call<get_level_common_info_s2c>(get_level_common_info_c2s());
    Call<syn_server_time_s2c>(syn_server_time_c2s());
    // The connection counts as lost between 39 and 41 seconds, later than the 30 seconds for a
    // reply. So the reconnect window may already be open; the log count tells the two cases apart.
    client.Step(39 * 30);
    EXPECT_EQ(expected.Count(), 0);
    client.Step(2 * 30);
    EXPECT_EQ(expected.Count(), 1);
    EXPECT_TRUE(Shows("UIReconnect"));
    EXPECT_FALSE(Shows("UIConnecting"));
    const auto life = Model::Game::Scene().InstanceId();
    client.Click("UIReconnect/ReconnectBtn");
    // Released only after the click, so that the restarted client finds a server that answers.
    end.set_value();
    EXPECT_TRUE(client.Until([&] { return Model::Game::Scene().InstanceId() != life; }));
}

TEST_F(SessionTest, PingsKeepAnIdleConnectionAlive) {
    Connect();
    client.Step(95 * 30);
    // Three pings in 95 seconds: about one every 30 seconds.
    EXPECT_EQ(client.world.Game().Transport().Pings(), 3);
    EXPECT_TRUE(SessionComponent::Instance().GetSession().IsConnected()) << "the server has answered each";
}
