/*
 * Runs the practice server inside the test and talks to it over real web sockets with a minimal
 * client. A request is encoded, sent and followed by one step of the application, and whatever
 * comes back is decoded and noted by name until the test collects it. Server.Change() reaches past
 * the protocol to the player of the first account, either to prepare something or to read state.
 * The tests of rules at the end need no server at all and use a Rulebook directly.
 */
#include "Practice/Servers/GameServer.h"

#include <gtest/gtest.h>

#include <mutex>

#include "Engine/Core/Application.h"
#include "Engine/Net/WebSocket.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Proto/draw.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Proto/missions.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Practice/Pack/Content.h"
#include "Practice/Servers/AccountServer.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/Neighbours.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using namespace std::chrono_literals;
using Practice::GameServer;
using Practice::Player;
using Practice::Refusal;
using Practice::Rulebook;

namespace {

constexpr int whetstone = 1050103;

// A client that has only a connection.
class TestClient {
public:
    // Steps the application until the connection is open, so that tests can send at once.
    explicit TestClient(const GameServer& server)
        : socket(server.Address(), {.message = [this](std::string_view bytes) { Record(bytes); }}) {
        while (!socket.IsOpen()) Engine::Application::Current().Step();
    }
    void Ask(const google::protobuf::Message& request) {
        // Sends and then steps once, which is enough for an ordinary reply to be there when this
        // returns.
        socket.Send(Rulebook::Encode(request));
        Engine::Application::Current().Step();
    }
    void LogIn(int account) {
        login_c2s login;
        login.set_uid(account);
        login.set_sign(Practice::AccountServer::Sign(account, 0, 0));
        Ask(login);
    }
    void Sell(int count) {
        item_sale_c2s sale;
        sale.set_item_tid(whetstone);
        sale.set_item_num(count);
        Ask(sale);
    }
    // Returns the messages received since the last call: "update_item_s2c item_sale_s2c:200".
    std::string Received() {
        // Handing the text over empties it, so each call starts a new list. Record() adds to it
        // under the same lock.
        std::lock_guard guard(lock);
        return std::exchange(received, {});
    }

private:
    void Record(std::string_view bytes) {
        // The opcode at the start of the bytes decides which message type is created to parse
        // them.
        const auto* prototype = OpcodeRegistry::Instance().Prototype(Rulebook::OpcodeOf(bytes));
        const std::unique_ptr<google::protobuf::Message> message(prototype->New());
        message->ParseFromArray(bytes.data(), static_cast<int>(bytes.size()));
        std::lock_guard guard(lock);
        received += (received.empty() ? "" : " ") + message->GetDescriptor()->name();
        // Replies have a code and are noted with it, as in "login_s2c:200". Messages that the
        // server pushes have none and appear as a bare name.
        if (message->GetDescriptor()->FindFieldByName("code"))
            received += ":" + std::to_string(Rulebook::CodeOf(*message));
    }

    // The socket is declared last, so it is created after and destroyed before the lock and the
    // text that its callback uses.
    std::mutex lock;
    std::string received;
    Engine::WebSocket socket;
};

struct PracticeGame : testing::Test {
    // Comes before the server, which therefore ends while the application still exists. Clients
    // find it through Application::Current().
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    GameServer server{Practice::ContentFolder()};
    static constexpr int first = GameServer::FirstAccount, second = first + 1;
};

}  // namespace

TEST_F(PracticeGame, PlayersAreNotifiedOfChangesAndOutliveTheirConnections) {
    TestClient guest(server);
    guest.Sell(1);
    EXPECT_EQ(guest.Received(), "item_sale_s2c:1004") << "not logged in yet";
    guest.LogIn(second);
    EXPECT_EQ(guest.Received(), "login_s2c:200");
    {
        TestClient visitor(server);
        visitor.LogIn(first);
        visitor.Received();
        // Both accounts get items here: the first through its own player, the second through the
        // world they share.
        server.Change([](Practice::Player& player) {
            player.possessions.AddItem(whetstone, 5);
            player.world.Find(Practice::Player::SidOf(second)).Give({{whetstone, 1}}, nullptr);
        });
        visitor.Sell(2);
        // One update is for the five added items and one for the sale. The update precedes the
        // reply to the sale.
        EXPECT_EQ(visitor.Received(), "update_item_s2c update_item_s2c item_sale_s2c:200");
        EXPECT_EQ(guest.Received(), "update_item_s2c");
    }
    TestClient again(server);
    again.LogIn(first);
    // 5 - 2 = 3 items are left from the closed connection. Selling them works, and one more is
    // refused with 1001.
    again.Sell(3);
    again.Sell(1);
    EXPECT_EQ(again.Received(), "login_s2c:200 update_item_s2c item_sale_s2c:200 item_sale_s2c:1001");

    TestClient elsewhere(server);
    // A second login to the same account replaces the first connection, which is told so.
    elsewhere.LogIn(second);
    app.Step();
    EXPECT_EQ(guest.Received(), "kick_user_s2c");
}

TEST_F(PracticeGame, OnlineTimeAddsUpOverConnections) {
    for (int visit = 0; visit < 2; ++visit) {
        TestClient visitor(server);
        visitor.LogIn(first);
        app.Step(20 * Engine::Clock::FramesPerSecond);
        visitor.Sell(1);
        // The jump of eight hours must not count as time online. Only twice 20 seconds do.
        server.MoveClock(8h);
    }
    server.Change([](Practice::Player& player) { EXPECT_NEAR(player.OnlineSeconds(), 40, 1); });
}

TEST_F(PracticeGame, TestsCanChangeTheNextReply) {
    TestClient visitor(server);
    visitor.LogIn(first);
    server.Change([](Practice::Player& player) { player.possessions.AddItem(whetstone, 5); });
    app.Step();
    // Drops the messages about the login and the added items, so that only sales are compared
    // below.
    visitor.Received();
    // Prepared replies wait in a queue, and each sale uses up one of them in this order.
    server.Next<item_sale_c2s>({.code = Refusal::NotEnough});
    server.Next<item_sale_c2s>({.pushesComeLate = true});
    server.Next<item_sale_c2s>({.delay = 1s});
    visitor.Sell(1);
    EXPECT_EQ(visitor.Received(), "item_sale_s2c:1001");
    visitor.Sell(1);
    // The update normally comes before the reply. Here it is late and comes after it.
    EXPECT_EQ(visitor.Received(), "item_sale_s2c:200 update_item_s2c");
    visitor.Sell(1);
    // Together with the step in Sell(), 26 frames have passed, which is less than the delay of one
    // second. The next 10 go beyond it.
    app.Step(25);
    EXPECT_EQ(visitor.Received(), "");
    app.Step(10);
    EXPECT_EQ(visitor.Received(), "update_item_s2c item_sale_s2c:200");
}

TEST_F(PracticeGame, DailyStateIsResetEveryDay) {
    // State is kept by type, so a struct known only to this test can't collide with that of a
    // rule.
    struct Luck {
        int draws = 0;
    };
    constexpr int achievement = 6, gifts = AttrKeyDefine::FRIEND_GIFT_GIVE_TIME;
    // Reads five counters afresh: a permanent one, three that belong to the day, and the deeds of
    // an achievement.
    const auto has = [this] {
        std::vector<int> counts;
        server.Change([&counts](Practice::Player& player) {
            counts = {player.Of<Luck>().draws, player.OfToday<Luck>().draws, player.CountOfToday(gifts),
                      player.AllDeeds().Count(Practice::Deeds::Daily, Practice::Deed::Draw),
                      player.AllDeeds().Count(achievement, Practice::Deed::Draw)};
        });
        return counts;
    };
    server.Change([](Practice::Player& player) {
        player.Of<Luck>().draws = player.OfToday<Luck>().draws = 3;
        player.CountToday(gifts);
        // The call before counts one, this one two more, which makes 3 like the others.
        player.CountToday(gifts, 2);
        player.Did(Practice::Deed::Draw, 3);
    });
    EXPECT_EQ(has(), (std::vector{3, 3, 3, 3, 3}));
    server.MoveClock(24h);
    // Only the three daily counters start again. The permanent one and the achievement keep their
    // 3.
    EXPECT_EQ(has(), (std::vector{3, 0, 0, 0, 3}));
}

TEST_F(PracticeGame, CountersArePushedOnceTheClientHasRequestedThem) {
    TestClient visitor(server);
    visitor.LogIn(first);
    const auto draw = [&] {
        server.Change([](Practice::Player& player) { player.Did(Practice::Deed::Draw); });
        app.Step();
    };
    visitor.Received();
    // This draw is counted, but the client hasn't asked for such counters yet and hears nothing.
    draw();
    EXPECT_EQ(visitor.Received(), "");
    get_event_info_c2s request;
    request.set_task_type(Practice::Deeds::Daily);
    visitor.Ask(request);
    draw();
    EXPECT_EQ(visitor.Received(), "get_event_info_s2c:200 update_event_s2c");
}

TEST_F(PracticeGame, ExperienceRaisesThePlayersLevel) {
    server.Change([](Practice::Player& player) {
        player.Set(AttrKeyDefine::PLAYER_LEVEL, 1);
        // Both amounts add up to 530. Going from level 1 to 3 takes 500 of them, and 30 remain as
        // experience towards the next level. None of it is kept as an item.
        player.Give({{CurrencyDefine::PlayerExp, 130}, {CurrencyDefine::PlayerExp, 400}}, nullptr);
        EXPECT_EQ(player.Get(AttrKeyDefine::PLAYER_LEVEL), 3);
        EXPECT_EQ(player.Get(AttrKeyDefine::PLAYER_EXP), 30);
        EXPECT_EQ(player.possessions.Count(CurrencyDefine::PlayerExp), 0);
    });
}

TEST_F(PracticeGame, NeighboursAreCompletePlayers) {
    server.Change([](Practice::Player& player) {
        const auto neighbours = Practice::Neighbours(player.world);
        // Compares pointers: a second call returns the same players instead of making new ones.
        EXPECT_EQ(neighbours, Practice::Neighbours(player.world));
        ASSERT_GT(neighbours.size(), 3u);
        const Practice::Player& first = *neighbours.front();
        EXPECT_EQ(&player.world.Find(first.Sid()), &first);
        EXPECT_EQ(first.possessions.Heroes().size(), 5u);
        EXPECT_FALSE(first.Info().img().empty());
    });
}

// The log tells developers of a window which rules its server lacks.
TEST(PracticeRules, RequestsWithoutARuleAreRefusedAndLogged) {
    const ExpectedLog expected{"no rule for draw_card_c2s"};
    // The 5 is sent along with the request and must come back in echo. Even without a rule, the
    // reply has the type that belongs to the request.
    const std::string bytes = Rulebook().Answer(Rulebook::Encode(draw_card_c2s(), 5));
    draw_card_s2c reply;
    ASSERT_TRUE(reply.ParseFromString(bytes));
    EXPECT_EQ(reply.name(), OpcodeOf<draw_card_s2c>());
    EXPECT_EQ(reply.echo(), 5);
    EXPECT_EQ(reply.code(), Refusal::NoRule);
}

TEST(PracticeRules, InvalidRulesCannotBeRegistered) {
    Rulebook rules;
    // The parameter types tell the Rulebook which request and reply a rule is for, so an empty
    // body is enough.
    const auto sell = [](Practice::Player&, const item_sale_c2s&, item_sale_s2c&) {};
    rules.On(sell);
    EXPECT_THROW(rules.On(sell), std::logic_error) << "two rules for one request";
    // The reply must belong to the request.
    EXPECT_THROW(rules.On([](Practice::Player&, const draw_card_c2s&, item_sale_s2c&) {}), std::logic_error);
    // Drawing has a reply, so its rule can't leave that out. The last rule shows that a request
    // without one is accepted in this form.
    EXPECT_THROW(rules.On([](Practice::Player&, const draw_card_c2s&) {}), std::logic_error);
    rules.On([](Practice::Player&, const battle_check_c2s&) {});
}

TEST_F(PracticeGame, HugeAndNegativeCountsAreSafe) {
    server.Change([](Practice::Player& player) {
        Practice::Possessions& owned = player.possessions;
        constexpr std::int64_t most = std::numeric_limits<std::int64_t>::max();
        owned.AddItem(whetstone, most);
        // Stays at the largest value instead of overflowing to a negative one.
        owned.AddItem(whetstone, 1);
        EXPECT_EQ(owned.Count(whetstone), most);
        // Paying -1 times would add items, so anything below 1 is refused.
        for (const int times : {0, -1}) EXPECT_FALSE(owned.Pay({{whetstone, 1}}, times));
        owned.AddItem(CurrencyDefine::Gold, 10);
        // Each price alone is covered by the 10, but together they cost 12. Entries for the same
        // item have to be added up before they are compared.
        EXPECT_FALSE(owned.Pay({{CurrencyDefine::Gold, 6}, {CurrencyDefine::Gold, 6}}));
        // The product is 10^18. It fits into 64 bits but not into 32, so it must be multiplied in
        // the wide type.
        player.Pay({{whetstone, 1'000'000'000}}, 1'000'000'000);
        EXPECT_EQ(owned.Count(whetstone), most - 1'000'000'000'000'000'000);
    });
}
