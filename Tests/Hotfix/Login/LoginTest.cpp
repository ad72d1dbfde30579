/*
 * Plays the login against practice account and game servers, with whole clients, and checks what
 * the player gets when it succeeds, is refused or breaks off. The tests first arrange the server's
 * world, then let the client log in, by LogIn() or by stepping a client made with logsIn through
 * Until(), and finally read the component singletons or the visible windows. Server faults must be
 * in place before the login is stepped, or it would pass them by. For failures, Refused() makes
 * faults that can be switched on and off, and Asked() reads the window in which the client asks
 * what to do.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Log.h"
#include "Hotfix/Adventure/IdleManagerComponent.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Login/AutoLoginComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Net/HttpPbHelper.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/account.pb.h"
#include "Hotfix/Proto/heroes.pb.h"
#include "Hotfix/Proto/idle.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Proto/levels.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/Proto/teams.pb.h"
#include "Model/Sdk/VendorLibraries.h"
#include "Model/UI/UIComponent.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Hotfix;

TEST(Login, NewPlayersAreLoggedInAutomatically) {
    Client client;
    client.LogIn();
    EXPECT_EQ(LoginComponent::Instance().CurrentAccount()->Channel, "guest");
    EXPECT_FALSE(PlayerComponent::Instance().PlayerInfoData->PlayerName().empty());
    EXPECT_EQ(RoleComponent::Instance().GetRoleList().size(), 5u);
    EXPECT_EQ(PlayerPrefsHelper::GetInt("server", 0), 1);
    EXPECT_TRUE(AutoLoginComponent::LoadingFinish.Value());
}

TEST(Login, ANewPlayerWhoStartsTwiceHasOneAccount) {
    const TemporaryFolder data;
    Client client({.data = data.path});
    // A second Settings object on the same file plays the other client. It saves after this client
    // was built but before it logs in, so the login has to notice an account that appeared on disk
    // in the meantime.
    Engine::Settings otherClient(data.path / "settings.json");
    otherClient.SetString("account", "first");
    otherClient.Save();
    client.LogIn();
    EXPECT_EQ(LoginComponent::Instance().CurrentAccount()->AccountId, "first");
}

TEST(Login, RepliesWithoutACodeAreAccepted) {
    Client client;
    // Refused() below uses 200 for success. Here the code is 0, which is also what a protobuf
    // number reads as when the sender left it out, and the replies must still count as successes.
    client.world.Accounts().Refuse<account_login_c2s>(0);
    client.world.Game().Refuse<get_bag_item_info_c2s>(0);
    client.world.Game().Refuse<get_bag_role_info_c2s>(0);
    client.LogIn();
    // Roles and gold come with the replies, so these values show that the contents were used and
    // not just that the login went on.
    EXPECT_EQ(RoleComponent::Instance().GetRoleList().size(), 5u);
    EXPECT_GT(client.Gold(), 0);
}

// Each record has two bytes in the reply, but a hundred in memory.
TEST(Login, OversizedRepliesAreRejected) {
    const Practice::HttpServer server([](const Practice::HttpServer::Request&) {
        // In protobuf's wire format 0x42 is (8 << 3) | 2, the tag of field 8 with a length, and
        // the zero after it is that length: one empty record. A million bytes therefore hold
        // 500,000 records. The characters are added as a list because a string literal would end
        // at its zero.
        std::string logs;
        while (logs.size() < 1'000'000) logs += {'\x42', '\0'};
        return Practice::HttpServer::Reply{200, logs};
    });
    // Declared after the server, so the client is destroyed first and the server outlives its
    // requests.
    Client client;
    client.Start();
    // Has to exist before the request is sent, since the log line is the only result that this
    // test looks at: Forget() drops the reply.
    const ExpectedLog expected{"account_login_s2c is too large"};
    HttpPbHelper::Request<account_login_s2c>(server.Address(), account_login_c2s(), {}).Forget();
    EXPECT_TRUE(client.Until([&] { return expected.Count() == 1; }));
}

namespace {

// Guides wait for this event: the objects that they point at must be visible.
struct LoadingOver : AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> passed) override {
        // The whole list is compared, so the event is ignored if it carries other names or more
        // than this one.
        if (passed != std::vector<std::string>{"LoadingFinish"}) return;
        isLoadingShown = Model::UIComponent::Instance().IsShowing(Model::UIType::UILoadingRes);
    }
    // Static because the test registers the type and never holds the object that receives the
    // event. Empty means that the event hasn't come yet, which a plain bool couldn't tell from
    // "not shown".
    inline static std::optional<bool> isLoadingShown;
};

}  // namespace

TEST(Login, GuidesStartAfterTheLoadingWindowHasClosed) {
    // The static value outlives a test run. Without the reset, an old value would end the wait
    // below at once when the test is repeated in one process.
    LoadingOver::isLoadingShown.reset();
    Client client({.logic = [](Registry& registry) { registry.Add<LoadingOver>(EventIdType::GUIDE_PASS); },
                   .logsIn = true});
    ASSERT_TRUE(client.Until([] { return LoadingOver::isLoadingShown.has_value(); }));
    EXPECT_FALSE(*LoadingOver::isLoadingShown);
}

TEST(Login, LoginStepsAreReportedInOrder) {
    Client client;
    client.LogIn();
    // Collects one word for each relevant call, so a missing, repeated or misplaced step shows up
    // in a single comparison.
    std::string reported;
    for (const auto& call : Model::VendorLibraries::Recorded()) {
        const std::string text = call.ToText();
        // Ends with the opening quote of the archive's id, so any archive matches while the player
        // and the server are fixed.
        const std::string player = R"("uid":"1001","server_id":"1","archive_id":")";
        if (text.starts_with("ovk.logCustomEvent(login_flow")) {
            // Skips the four letters of "step" and the three characters that separate it from its
            // value, then takes one character. This works for steps of one digit only. The suffix
            // is "p " if the ids are present, otherwise a space.
            reported += text.substr(text.find("step") + 7, 1) + (text.find(player) == text.npos ? " " : "p ");
        } else if (text.starts_with("ovk.setOnlineTimeParams") || text.starts_with("helpshift.login")) {
            reported += call.method + " ";
        }
        // Checked for all recorded calls, including those that aren't part of the login.
        EXPECT_EQ(text.find("practice-"), text.npos);
    }
    // p: with the player's ids, which are known from the game server's login on.
    EXPECT_EQ(reported, "1 2 3 4 5 setOnlineTimeParams 6p 7p ");

    // Adds another recorded call, which is why the next line takes the last one. The expected text
    // stops before the value of uid, which isn't checked.
    DataCollectHelper::ChangeEquipEvent(*RoleComponent::Instance().GetRoleList().front());
    const std::string change = Model::VendorLibraries::Recorded().back().ToText();
    EXPECT_NE(change.find(R"({"hero_sid":"h1","hero_tid":"1001","uid":)"), change.npos) << change;
}

namespace {

// A question to the player: the path of its button, and its text.
struct Question {
    std::string button, text;
};
// Returns nothing if neither window is visible. The paths are joined from the window's name, for
// example "UIConfirm" and "/yesBtn" to "UIConfirm/yesBtn", which can be passed to Click() as it
// is.
std::optional<Question> Asked(const Client& client) {
    std::optional<Question> asked;
    for (const auto& [window, content, button] :
         {std::array{"UIConfirm", "/content_text", "/yesBtn"},
          std::array{"UIReconnect", "/contentText", "/ReconnectBtn"}}) {
        // The loop goes on after a match, so that a second window that is open at the same time is
        // reported and not hidden by the first.
        if (!client.Sees(window)) continue;
        EXPECT_FALSE(asked) << "two questions at once";
        asked = {std::string(window) + button, client.Text(std::string(window) + content)};
    }
    return asked;
}

template <class Request>
std::pair<const char*, std::function<void(Practice::World&, bool)>> Refused() {
    // The name comes from the generated descriptor and labels the case in a failure. The function
    // is called twice per case: with true it makes the server answer 1001, with false it restores
    // 200.
    return {Request::descriptor()->name().c_str(), [](Practice::World& world, bool fails) {
                // Requests in this list are refused by the account server and all others by the
                // game server. A further account request has to be added here, or the refusal goes
                // to the wrong server.
                constexpr bool isOfAccounts = std::is_same_v<Request, account_login_c2s> ||
                                              std::is_same_v<Request, get_version_info_c2s> ||
                                              std::is_same_v<Request, get_server_list_c2s>;
                const int code = fails ? 1001 : 200;
                // Decided at compile time, so Refuse() is instantiated only on the server chosen
                // for the request.
                if constexpr (isOfAccounts) {
                    world.Accounts().template Refuse<Request>(code);
                } else {
                    world.Game().template Refuse<Request>(code);
                }
            }};
}

}  // namespace

TEST(Login, FailedStepsCanBeRetried) {
    std::vector<std::pair<std::string, std::function<void(Practice::World&, bool)>>> faults{
        Refused<account_login_c2s>(),         Refused<get_version_info_c2s>(),
        Refused<get_server_list_c2s>(),       Refused<login_c2s>(),
        Refused<get_level_common_info_c2s>(), Refused<get_hang_level_common_info_c2s>(),
        Refused<get_bag_item_info_c2s>(),     Refused<get_bag_role_info_c2s>(),
    };
    for (int after = 0; after < 3; ++after) {
        // `after` is captured by value because the function runs when this loop is long over.
        // Calling it with false does nothing: unlike a refusal, a transport fault isn't taken
        // back.
        faults.emplace_back("account request " + std::to_string(after),
                            [after](Practice::World& world, bool fails) {
                                if (fails)
                                    world.Accounts().Transport().Add(
                                        {.fault = Practice::HttpServer::Fault::Close, .after = after});
                            });
    }
    for (int after = 0; after < 8; ++after) {
        faults.emplace_back("game request " + std::to_string(after),
                            [after](Practice::World& world, bool fails) {
                                if (fails)
                                    world.Game().Transport().Add(
                                        {.fault = Practice::WebSocketServer::Fault::Cut, .after = after});
                            });
    }
    faults.emplace_back("nonsense", [](Practice::World& world, bool fails) {
        if (fails)
            world.Game().Transport().Add({.fault = Practice::WebSocketServer::Fault::Garbage, .after = 2});
    });
    // Each fault gets a client and a world of its own, so nothing is left over from the case
    // before.
    for (const auto& [name, fault] : faults) {
        SCOPED_TRACE(name);
        ExpectedLog log("");
        Engine::WriteLog(Engine::LogLevel::Warning, "Login with a fault: " + name);  // some log nothing
        Client client({.logsIn = true});
        const auto isInLobby = [&] { return client.Sees("UILobby"); };
        const auto isAskedOrIn = [&] { return isInLobby() || Asked(client); };
        fault(client.world, true);
        // Both outcomes are allowed, since the client may get over a fault without asking the
        // player.
        ASSERT_TRUE(client.Until(isAskedOrIn));
        // Lifted before the question is answered; otherwise the retry would meet the same refusal
        // again.
        fault(client.world, false);
        // Answers three questions at most. A client that keeps asking then fails the check for the
        // lobby instead of looping for ever.
        for (int questions = 0; questions < 3 && !isInLobby(); ++questions) {
            const auto question = Asked(client);
            if (!question) break;
            // A question must come with a real sentence, not with an empty or nearly empty text.
            EXPECT_GT(question->text.size(), 10u);
            client.Click(question->button);
            ASSERT_TRUE(client.Until(isAskedOrIn));
        }
        EXPECT_TRUE(isInLobby());
    }
}

TEST(Login, ProgressAndTeamsThatTheServerRefusesOnceAreLoadedAllTheSame) {
    Client client;
    auto& game = client.world.Game();
    // Set before the login, with values that can be recognised afterwards: a client that went on
    // without the refused replies couldn't show them.
    game.Change([](Practice::Player& player) {
        player.Of<Practice::Levels>().passed = 1007;
        player.Of<Practice::Idling>() = {1007, 1'000'000};
    });
    // Next() affects one request, unlike Refuse(), which stays until it is changed. The repeated
    // request can therefore succeed within the same login.
    game.Next<get_level_common_info_c2s>({.code = Practice::Refusal::NotPossible});
    game.Next<get_hang_level_common_info_c2s>({.code = Practice::Refusal::NotPossible});
    game.Next<get_hang_level_boss_info_c2s>({.code = Practice::Refusal::NotPossible});
    game.Next<get_team_info_c2s>({.code = Practice::Refusal::NotPossible});
    client.LogIn();
    // Level 1007 is the last one passed, so 1008 is next.
    EXPECT_EQ(MainLevelComponent::Instance().NextLevel(), 1008);
    EXPECT_EQ(IdleManagerComponent::Instance().GetIdleTime(), 1'000'000);
    EXPECT_EQ(TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetMemberCount(), 5);
}

TEST(Login, MaintenanceIsAnnouncedAndEndsTheClient) {
    Client client({.logsIn = true});
    client.world.Accounts().CloseGameServer(true);
    ASSERT_TRUE(client.Until([&] { return Asked(client).has_value(); }));
    const Question question = *Asked(client);
    EXPECT_NE(question.text.find("maintenance"), std::string::npos) << question.text;
    client.Click(question.button);
    // Quitting is checked after one more step, in which the client can act on the click.
    client.Step();
    EXPECT_TRUE(client.app.HasQuit());
}

TEST(Login, IfAQuestionIsMissingAnotherOneIsAsked) {
    Client client({.logsIn = true});
    // Removed while the client exists but before it has anything to ask, so the window fails to
    // load at the moment it is needed. The refused login below provides the reason to ask.
    std::filesystem::remove(client.world.ContentFolder() / "uiconfirm.bundle");
    client.world.Accounts().Refuse<account_login_c2s>(1001);
    const ExpectedLog reason{""};
    EXPECT_TRUE(client.Shows("UIConfirmPackage"));
}
