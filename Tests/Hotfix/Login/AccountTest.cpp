/*
 * Puts a scripted phone in place of the platforms' sign-in libraries and follows their answers up
 * through the sign-in service, the account window and the login. The libraries are reached through
 * one static hook, VendorLibraries::call, which a Phone occupies from its construction to its
 * destruction. Its user decides whether a sign-in succeeds, and an answer can be held back until
 * the test delivers it. On this basis the tests check the order of library calls, binding and
 * switching accounts, late answers and the renewal of expired tokens.
 */
#include <gtest/gtest.h>

#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/Windows/UIAccountComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/account.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/SignInService.h"
#include "Model/Sdk/VendorLibraries.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using Model::EventParams;
using Model::VendorCall;
using Model::VendorLibraries;

namespace {

EventParams Params(std::initializer_list<std::pair<const char*, const char*>> entries) {
    EventParams params;
    for (const auto& [key, value] : entries) params.Set(key, value);
    return params;
}

// A phone with the platforms' libraries, where `user` has signed in with all of them.
struct Phone {
    // While user is empty, sign-ins are answered with a failure. The method names in calls are
    // each followed by a space and pile up until a test clears them.
    std::string user, calls;
    std::string accessToken;  // of an earlier sign-in, cached by Facebook's library
    bool answersLater = false;
    // Holds one listener at a time; a later request overwrites it.
    VendorCall::Listener waiting;  // receives the delayed answer

    Phone() {
        // The hook captures this, so a Phone must stay where it was built, and a second one would
        // take over the hook.
        VendorLibraries::call = [this](const VendorCall& call) -> std::string {
            // Sorts sign-in calls from the rest: whatever goes to playgames counts, and so does
            // the query for a cached token, although it needs no listener. Other calls need one
            // and must not be an init or go to helpshift or firebase. Calls outside this group are
            // neither recorded nor answered.
            const bool isSignIn = call.library == "playgames" || call.method == "getCurrentAccessToken" ||
                                  (call.listener && call.library != "helpshift" &&
                                   call.library != "firebase" && call.method != "init");
            if (isSignIn) calls += call.method + " ";
            // The cached token is the return value itself and bypasses the listener, so neither
            // user nor answersLater affects it.
            if (call.method == "getCurrentAccessToken") return accessToken;
            if (call.method == "logOut") accessToken.clear();
            if (!isSignIn || !call.listener) return {};
            if (answersLater) {
                waiting = call.listener;
                return {};
            }
            const auto result = user.empty() ? Params({{"error", "no network"}})
                                             : Params({{"userId", user.c_str()}, {"token", "t"}});
            // The listener runs inside the library call, so the result is there before the caller
            // gets control back.
            call.listener(user.empty() ? "failed" : "signedIn", result);
            return {};
        };
    }
    // Clears the hook, which would otherwise point into a destroyed Phone.
    ~Phone() { VendorLibraries::call = nullptr; }
};

}  // namespace

TEST(SignIn, EachPlatformsLibraryIsCalledInOrder) {
    Client client;
    client.Start();
    Phone phone;
    // The answer is compared right after SignIn returns, which works because the phone answers at
    // once here. Success, id and token must all match the phone's user; the error text is left to
    // the caller.
    const auto signIn = [&](const char* channel) {
        phone.calls.clear();
        Model::SignInResult answer;
        Model::SignInService::SignIn(channel, [&](const Model::SignInResult& result) { answer = result; });
        EXPECT_EQ(answer.succeeded, !phone.user.empty());
        EXPECT_EQ(answer.accountId, phone.user);
        EXPECT_EQ(answer.token, answer.succeeded ? "t" : "");
        return answer.error;
    };
    // Two channels put their own words before the library's message, while gamecenter passes it on
    // unchanged.
    EXPECT_EQ(signIn("googleplay"), "Google Play Login Error : no network");
    EXPECT_EQ(signIn("facebook"), "facebook login error : no network");
    EXPECT_EQ(signIn("gamecenter"), "no network");
    phone.user = "wanda";
    signIn("googleplay");
    EXPECT_EQ(phone.calls, "initialize setDebugLogEnabled activate authenticate ");
    signIn("facebook");
    EXPECT_EQ(phone.calls, "getCurrentAccessToken logInWithReadPermissions ");
    // With a cached token one query is enough. Without one, as in the sign-in before, the query is
    // followed by a real login.
    phone.accessToken = R"({"userId":"wanda","token":"t"})";
    signIn("facebook");
    EXPECT_EQ(phone.calls, "getCurrentAccessToken ");
    // This channel takes two calls, and the phone answers both.
    signIn("gamecenter");
    EXPECT_EQ(phone.calls, "authenticate verifyUser ");
}

TEST(SignIn, AnswersFromBeforeARestartAreIgnored) {
    Client client;
    const auto isReady = [] { return UIComponent::InstanceOrNone() != nullptr; };
    ASSERT_TRUE(client.Until(isReady));
    Phone phone;
    phone.answersLater = true;
    int answers = 0;
    const auto signIn = [&answers] {
        Model::SignInService::SignIn("googleplay", [&answers](const auto&) { ++answers; });
    };
    signIn();
    Model::Game::BackToLogin();
    client.Step();
    // The old listener is called twice, one frame after the restart and again when the new UI is
    // ready. Neither call may reach the callback.
    phone.waiting("signedIn", {});
    ASSERT_TRUE(client.Until(isReady));
    phone.waiting("signedIn", {});
    EXPECT_EQ(answers, 0);
    // A new sign-in stores a new listener, whose answer counts. Answers are thus dropped for the
    // old session alone and not from then on.
    signIn();
    phone.waiting("signedIn", {});
    EXPECT_EQ(answers, 1);
}

namespace {

class AccountWindow : public testing::Test {
protected:
    // The phone has no user yet, so the tests begin with a guest.
    AccountWindow() { client.LogIn(); }

    // Opens one of the window's lists and clicks a platform.
    void Choose(const std::string& button, const std::string& grid, int platform) {
        // Tests that choose a second time hide the window first, so that it opens afresh. The
        // platform is a position in the grid: 0 stands for googleplay and 1 for facebook.
        UIComponent::Instance().Show("UIAccount");
        client.Click("UIAccount/" + button);
        client.Click("UIAccount/" + grid + "/" + std::to_string(platform));
        client.Step(20);
    }
    static const AccountComponent& Account() { return *LoginComponent::Instance().CurrentAccount(); }

    struct TipReader : AEvent<std::string> {
        void Run(std::string text) override { tips.push_back(text); }
        // Static, because the reader is registered by its type and the test holds no object of it.
        // The tips outlive a test and must be cleared before they are counted.
        inline static std::vector<std::string> tips;
    };

    // Declared before the client, so the hook is in place when the client is built and stays until
    // the client is gone.
    Phone phone;
    Client client{
        {.logic = [](Registry& registry) { registry.Add<TipReader>(EventIdType::ShowSystemTips); }}};
};

}  // namespace

TEST_F(AccountWindow, AGuestWhoBindsHisAccountKeepsHisPlayer) {
    Choose("bindButton", "bindGrid", 0);
    EXPECT_TRUE(Account().IsGuest()) << "he could not sign in";

    phone.user = "wanda@play";
    // Binding changes the account id but must keep this player, even after the next login.
    const int player = AccountHelper::ServerAccountId;
    UIComponent::Instance().Hide("UIAccount");
    Choose("bindButton", "bindGrid", 0);
    ASSERT_TRUE(client.Until([] { return !Account().IsGuest(); }));
    EXPECT_EQ(Account().AccountId, "wanda@play");

    // The login that follows uses the remembered account and reaches the lobby without a click.
    Model::Game::BackToLogin();
    client.Step(2);
    ASSERT_TRUE(client.Shows("UILobby"));
    EXPECT_EQ(Account().Channel, "googleplay");
    EXPECT_EQ(AccountHelper::ServerAccountId, player);
}

TEST_F(AccountWindow, RepeatedClicksBindOnceWithoutErrors) {
    Choose("bindButton", "bindGrid", 1);  // without a network, to open the list
    phone.user = "wanda@play";
    // Drops what the failed attempt may have reported, so that the list can be compared as a
    // whole.
    TipReader::tips.clear();
    auto& platforms = UIComponent::Instance().Get("UIAccount")->Require<SceneObject>("bindGrid");
    // The second click comes in the same frame as the first and the third one frame later; then 60
    // frames pass for the answers. Just one success message may result, and no error beside it.
    for (const int frames : {0, 1, 60}) {
        platforms.Child(0)->GetInDescendants<Button>()->onClick.Raise();
        client.Step(frames);
    }
    EXPECT_EQ(Account().AccountId, "wanda@play");
    EXPECT_EQ(TipReader::tips, std::vector{LanguageHelper::Get(LanguageKey::ACCOUNT_BINDING_SUCCESS)});
}

TEST_F(AccountWindow, SwitchingRequiresAnAccountWithAPlayer) {
    phone.user = "wanda@play";
    const std::string guest = Account().AccountId;
    Choose("changeButton", "changeGrid", 0);
    client.Click("UIConfirm/noBtn");
    EXPECT_TRUE(client.Hides("UIConfirm"));
    // Declining the question must end the matter before a library is called.
    EXPECT_EQ(phone.calls, "");

    UIComponent::Instance().Hide("UIAccount");
    Choose("changeButton", "changeGrid", 0);
    client.Click("UIConfirm/yesBtn");
    client.Step(30);
    EXPECT_EQ(Account().AccountId, guest) << "the other account has no player yet";

    // From here on the account has a player on the server, which is what the attempt before
    // lacked.
    client.world.Accounts().BindAccount("wanda@play", "wanda");
    UIComponent::Instance().Hide("UIAccount");
    Choose("changeButton", "changeGrid", 0);
    client.Click("UIConfirm/yesBtn");
    // The old lobby is still open at first, so waiting for it to vanish proves the restart; Shows
    // alone could succeed at once.
    ASSERT_TRUE(client.Hides("UILobby"));
    ASSERT_TRUE(client.Shows("UILobby"));
    EXPECT_EQ(Account().AccountId, "wanda@play");
}

// Even if the platform's library has cached the expired token.
TEST(AccountChoice, ExpiredPlatformTokensAreRenewed) {
    Phone phone;
    phone.answersLater = true;
    Client client({.logsIn = true});
    for (const char* const channel : {"googleplay", "facebook"}) {
        SCOPED_TRACE(channel);
        ASSERT_TRUE(client.Shows("UILobby"));
        phone.user = "wanda@" + std::string(channel);
        // The library's cache holds the same expired token as the preferences, so asking the cache
        // cannot help.
        phone.accessToken = R"({"userId":")" + phone.user + R"(","token":"yesterday's"})";
        // Forgets the listener of the previous round, or the wait below would end at once.
        phone.waiting = nullptr;
        PlayerPrefsHelper::SetString(PlayerPrefsDefine::LOGIN_CHANNEL, channel);
        PlayerPrefsHelper::SetString(PlayerPrefsDefine::ACCOUNT, phone.user);
        PlayerPrefsHelper::SetString(PlayerPrefsDefine::TOKEN, "yesterday's");
        client.world.Accounts().Refuse<account_login_c2s>(1004);
        Model::Game::BackToLogin();
        // A listener arrives only if the client goes beyond the cached token and requests a real
        // sign-in after the refusal.
        ASSERT_TRUE(client.Until([&] { return phone.waiting != nullptr; }));
        // The refusal has to be lifted before the phone answers, since the answer leads to the
        // next login attempt.
        client.world.Accounts().Refuse<account_login_c2s>(200);
        phone.waiting("signedIn", Params({{"userId", phone.user.c_str()}, {"token", "today's"}}));
        // Either window ends the wait, so a login that stops with a question is noticed without
        // waiting for the lobby in vain.
        EXPECT_TRUE(client.Until([&] { return client.Sees("UILobby") || client.Sees("UIConfirm"); }));
        EXPECT_FALSE(client.Sees("UIConfirm"));
        EXPECT_EQ(AccountHelper::AccountId.Value(), phone.user);
        EXPECT_EQ(PlayerPrefsHelper::GetString(PlayerPrefsDefine::TOKEN), "today's");
    }
}

TEST(AccountChoice, WithoutAnAccountIdThePlayerChoosesAPlatform) {
    Phone phone;
    Client client({.logsIn = true, .development = true});
    ASSERT_TRUE(client.Shows("UILogin/LoginBtn"));
    PlayerPrefsHelper::SetString(PlayerPrefsDefine::LOGIN_CHANNEL, "facebook");
    // A channel is remembered but no account id goes with it, so the login cannot continue by
    // itself.
    PlayerPrefsHelper::SetString(PlayerPrefsDefine::ACCOUNT, "");
    Model::Game::BackToLogin();
    client.Step(2);
    const auto choose = [&] {
        ASSERT_TRUE(client.Shows("UIAccount/changeGrid"));
        // Without a back button the player has no way round the choice.
        EXPECT_FALSE(client.Sees("UIAccount/backButton"));
        client.Click("UIAccount/changeGrid/1");
        client.Step(2);
    };
    choose();  // and is asked again, as that fails
    EXPECT_EQ(PlayerPrefsHelper::GetString(PlayerPrefsDefine::ACCOUNT), "") << "not a guest's id";
    // The same platform now succeeds, and the login goes on to the window with the enter button.
    phone.user = "wanda@book";
    choose();
    ASSERT_TRUE(client.Shows("UILogin/enterBtn"));
    EXPECT_FALSE(client.Sees("UILogin/serverBtn"));
    client.Click("UILogin/enterBtn");
    ASSERT_TRUE(client.Shows("UILobby"));
    EXPECT_EQ(AccountHelper::LoginChannel.Value(), "facebook");
    EXPECT_EQ(AccountHelper::AccountId.Value(), "wanda@book");
}
