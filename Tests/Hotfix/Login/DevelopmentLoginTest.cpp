/*
 * Plays a developer who types an account id, picks a server, enters the lobby and comes back
 * through BackToLogin. Requests are refused by message type through client.world, and the code 200
 * lets them pass again, which makes it possible to fail the login at one stage after another.
 * Preferences outlast the way back to the login, so the tests use them to check what is remembered
 * for a device or an account. The server choice and the past accounts are also tested directly
 * through their helpers.
 */
#include <gtest/gtest.h>

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/Login/Windows/UILoginAgoAccountRecordComponent.h"
#include "Hotfix/Login/Windows/UILoginChannelComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/Proto/account.pb.h"
#include "Hotfix/Proto/items.pb.h"
#include "Hotfix/Proto/session.pb.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/Game.h"
#include "Practice/Servers/Player.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;

namespace {

// A developer in front of the login window.
class DevelopmentLogin : public testing::Test {
protected:
    // EXPECT rather than ASSERT, because a fatal assertion returns from its function with a value
    // and cannot stand in a constructor.
    DevelopmentLogin() { EXPECT_TRUE(client.Shows("UILogin")); }

    // Replaces the whole text and does not wait for the result, so callers wait for the enter
    // button themselves.
    void LogInAs(const std::string& id) {
        client.Part("UILogin/Account").Get<Engine::TextInput>()->SetText(id);
        client.Click("UILogin/LoginBtn");
    }
    // Selects a server by its position in the list.
    void ChooseServer(int index) {
        client.Click("UILogin/serverBtn");
        client.Click("UIServer/loopList/" + std::to_string(index));
        EXPECT_TRUE(client.Hides("UIServer"));
    }

    Client client{{.logsIn = true, .development = true}};
};

}  // namespace

TEST_F(DevelopmentLogin, AccountAndServerCanBeChosen) {
    LogInAs(" \u3000");  // the second is a Chinese space
    // An id of nothing but blanks leaves the login button where it is.
    EXPECT_TRUE(client.Sees("UILogin/LoginBtn"));
    LogInAs("tester");
    ASSERT_TRUE(client.Shows("UILogin/enterBtn"));
    EXPECT_EQ(client.Text("UILogin/serverNameText"), "Dawnkeep");

    client.Click("UILogin/noticeBtn");
    ASSERT_TRUE(client.Shows("UINotice"));
    EXPECT_NE(client.Text("UINotice/noticeText"), "");
    client.Click("UINotice/closeBtn");

    ChooseServer(1);
    EXPECT_EQ(client.Text("UILogin/serverNameText"), "Old Harbour(under maintenance)");
    client.Click("UILogin/enterBtn");
    // Gives a login that should not happen time to show itself.
    client.Step(30);
    EXPECT_FALSE(client.Sees("UILobby"));

    // The position in the list is not the server's id: position 2 is server 99, as the check in
    // the lobby shows.
    ChooseServer(2);
    EXPECT_EQ(client.Text("UILogin/serverNameText"), "Test");
    client.Click("UILogin/enterBtn");
    ASSERT_TRUE(client.Shows("UILobby"));
    EXPECT_TRUE(client.Hides("UILogin"));
    EXPECT_EQ(AccountHelper::AccountId.Value(), "tester");
    EXPECT_EQ(AccountHelper::CurrentServerId, 99);

    Model::Game::BackToLogin();
    client.Step(2);
    ASSERT_TRUE(client.Shows("UILogin/LoginBtn"));
    // The last id is filled in again after the return.
    EXPECT_EQ(client.Text("UILogin/Account"), "tester");
}

TEST_F(DevelopmentLogin, FailedLoginsCanBeRetried) {
    client.world.Accounts().Refuse<account_login_c2s>(1001);
    {
        // The inner block limits the expected message to this attempt; later ones must do without
        // it.
        ExpectedLog refused{"帐号服务器登录失败"};
        LogInAs("tester");
        ASSERT_TRUE(client.Until([&] { return refused.Count() > 0; }));
    }
    client.world.Accounts().Refuse<account_login_c2s>(200);
    client.Click("UILogin/LoginBtn");
    // The account login passes now and the login to the game server is refused instead, so the
    // failure moves on by one stage.
    client.world.Game().Refuse<login_c2s>(1001);
    client.Click("UILogin/enterBtn");
    client.Step(60);
    EXPECT_FALSE(client.Sees("UILobby"));
    client.world.Game().Refuse<login_c2s>(200);

    const auto passLevels = [this](int last) {
        client.world.Game().Change(
            [last](Practice::Player& player) { player.Of<Practice::Levels>().passed = last; });
    };
    // The third failure comes while data is being loaded. The level is set to 1003 for this
    // attempt and lowered to 1001 for the next, so a leftover from the failed one would show up as
    // the higher number.
    passLevels(1003);
    client.world.Game().Refuse<get_bag_item_info_c2s>(1001);
    client.Click("UILogin/enterBtn");
    // The loading window must first appear, or waiting for it to vanish would succeed at once.
    EXPECT_TRUE(client.Until([&] { return client.Sees("UILoading"); }));
    EXPECT_TRUE(client.Hides("UILoading"));
    EXPECT_FALSE(client.Sees("UILobby"));
    client.world.Game().Refuse<get_bag_item_info_c2s>(200);
    passLevels(1001);
    client.Click("UILogin/enterBtn");
    EXPECT_TRUE(client.Shows("UILobby"));
    EXPECT_EQ(MainLevelComponent::Instance().LastPassLevel(), 1001)
        << "data of the failed attempt has been discarded";
}

TEST_F(DevelopmentLogin, PrefersThePlayersLastServer) {
    LogInAs("tester");
    ASSERT_TRUE(client.Shows("UILogin/enterBtn"));
    google::protobuf::RepeatedPtrField<login_record> records;
    const auto record = [&records](int type, int id) {
        login_record& made = *records.Add();
        made.set_type(type);
        made.set_srv_id(id);
    };
    // Reads the records through a reference, so each call sees what has been added or changed
    // since.
    const auto chosen = [&records] { return ServerListHelper::GetServerProto(records)->ServerId; };
    EXPECT_EQ(chosen(), 1) << "the recommended one";
    record(ServerDefine::TYPE_TEST, 99);
    record(ServerDefine::TYPE_NORMAL, 2);
    EXPECT_EQ(chosen(), 99) << "the first record";
    // The choice stored on the device beats the records, even though the first of them names
    // server 99.
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER_TYPE, ServerDefine::TYPE_NORMAL);
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER, 2);
    EXPECT_EQ(chosen(), 2) << "the last one on this device";
    ServerListHelper::ClearServerInfo();
    // The first record now names a server that is not in the list. The choice falls back to the
    // recommended server and does not move on to the second record with server 2.
    records.Mutable(0)->set_srv_id(5);
    EXPECT_EQ(chosen(), 1) << "the recorded server no longer exists";
}

TEST_F(DevelopmentLogin, OffersThePastAccounts) {
    const auto offered = [&] {
        std::vector<std::string> ids;
        for (const auto* text : client.Part("UILogin/loginContent").GetAll<Text>()) {
            // Entries of a closed list may still exist as objects, so only those visible in the
            // hierarchy count.
            if (text->Owner().Name() == "AccountText" && text->Owner().IsActiveInHierarchy()) {
                ids.push_back(text->GetText());
            }
        }
        return ids;
    };
    using Ids = std::vector<std::string>;
    // Saving "ann" again moves it behind "bob" instead of adding a second entry, and the id with a
    // comma is not kept.
    for (const char* id : {"ann", "bob", "one,two", "", "ann", "cat"}) PastAccounts::SaveAccount(id);
    EXPECT_EQ(PastAccounts::Read(), (Ids{"bob", "ann", "cat"}));

    client.Part("UILogin/Account").Get<Engine::TextInput>()->SetText("ann");
    client.Click("UILogin/Account");
    client.Step(3);
    // The newest comes first, and the id already in the field is left out: bob, ann, cat becomes
    // cat, bob.
    EXPECT_EQ(offered(), (Ids{"cat", "bob"}));
    // A second click on the field closes the list.
    client.Click("UILogin/Account");
    client.Step();
    EXPECT_EQ(offered(), Ids());

    client.Click("UILogin/Account");
    client.Step(3);
    // Position 1 counts from the newest, so it is "bob", and choosing him closes the list as well.
    client.Click("UILogin/loginContent/LoopList/1");
    EXPECT_EQ(client.Text("UILogin/Account"), "bob");
    EXPECT_EQ(offered(), Ids());

    // The 30 new ids push out the oldest ones. From "9" to "29" makes 21 entries, which is the
    // most that is kept.
    for (int i = 0; i < 30; ++i) PastAccounts::SaveAccount(std::to_string(i));
    EXPECT_EQ(PastAccounts::Read().size(), 21u);
    EXPECT_EQ(PastAccounts::Read().front(), "9");
}

TEST_F(DevelopmentLogin, EachAccountHasItsOwnSettings) {
    const auto playAs = [&](const std::string& id) {
        ASSERT_TRUE(client.Shows("UILogin/LoginBtn"));
        LogInAs(id);
        client.Click("UILogin/enterBtn");
        ASSERT_TRUE(client.Shows("UILobby"));
    };
    const auto leave = [&] {
        Model::Game::BackToLogin();
        client.Step(2);
    };
    constexpr auto speed = PlayerPrefsDefine::BATTLE_TIME_SCALE;
    playAs("ann");
    PlayerPrefsHelper::SetInt(speed, 2);
    leave();
    playAs("bob");
    // The 1 is the fallback passed to GetInt, so bob has no value of his own yet and does not see
    // ann's 2.
    EXPECT_EQ(PlayerPrefsHelper::GetInt(speed, 1), 1);
    PlayerPrefsHelper::SetInt(speed, 3);
    leave();
    playAs("ann");
    // Bob's 3 has left ann's value alone.
    EXPECT_EQ(PlayerPrefsHelper::GetInt(speed, 1), 2);
}

TEST_F(DevelopmentLogin, FollowsTheOpeningAnimation) {
    const auto show = [&] {
        // The login window is hidden first, so that its later appearance must come from the end of
        // the animation or from skipping it.
        UIComponent::Instance().Hide("UILogin");
        UIComponent::Instance().Show("UILoginAnimation");
        client.Step(5);
        EXPECT_FALSE(client.Sees("UILoginAnimation/blockBtn")) << "the animation is playing";
    };
    show();
    client.Click("UILoginAnimation/blockBtn");  // waits until the animation has ended
    EXPECT_TRUE(client.Shows("UILogin"));
    EXPECT_FALSE(client.Sees("UILoginAnimation"));
    show();
    client.Click("UILoginAnimation/skipBtn");
    EXPECT_TRUE(client.Shows("UILogin"));
    EXPECT_FALSE(client.Sees("UILoginAnimation"));
}

TEST_F(DevelopmentLogin, ChannelWindowReportsTheChoice) {
    std::string chosen;
    const UILoginChannelComponent::Callback choose = [&](const std::string& channel) {
        chosen += channel + " ";
        // The window stays open until the callback hides it, so both entries can be clicked in
        // turn and are reported in that order.
        if (channel == "facebook") UIComponent::Instance().Hide("UILoginChannel");
    };
    UIComponent::Instance().Show("UILoginChannel", choose);
    EXPECT_EQ(client.Count("UILoginChannel/grid"), 2);
    client.Click("UILoginChannel/grid/0");
    client.Click("UILoginChannel/grid/1");
    EXPECT_EQ(chosen, "googleplay facebook ");
    EXPECT_TRUE(client.Hides("UILoginChannel"));
}
