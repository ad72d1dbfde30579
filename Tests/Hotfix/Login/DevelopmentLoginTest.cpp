#include <gtest/gtest.h>

#include "Engine/Ui/TextInput.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/PlayerPrefsHelper.h"
#include "Hotfix/Login/ServerListHelper.h"
#include "Hotfix/Login/UILoginAgoAccountRecordComponent.h"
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
    DevelopmentLogin() {
        EXPECT_TRUE(client.Until([&] { return Sees("UILogin", "LoginBtn"); }));
    }

    static SceneObject* Part(std::string_view window, std::string_view part) {
        const UI* ui = UIComponent::InstanceOrNone() ? UIComponent::Instance().Get(window) : nullptr;
        return ui ? ui->Find<SceneObject>(part) : nullptr;
    }
    static bool Sees(std::string_view window, std::string_view part) {
        const auto* object = Part(window, part);
        return object && object->IsActiveInHierarchy();
    }
    static std::string Read(std::string_view part) { return Part("UILogin", part)->Get<Text>()->GetText(); }
    static bool InLobby() { return UIComponent::Instance().Get("UILobby") != nullptr; }

    void LogInAs(const std::string& id) {
        Part("UILogin", "Account")->Get<Engine::TextInput>()->SetText(id);
        client.Click("UILogin/LoginBtn");
    }
    // Chooses the server by its place in the list.
    void ChooseServer(int index) {
        client.Click("UILogin/serverBtn");
        ASSERT_TRUE(client.Until([] { return Sees("UIServer", "loopList"); }));
        client.Step(5);
        std::vector<SceneObject*> servers;
        for (auto* button : Part("UIServer", "loopList")->GetAll<Button>()) {
            if (button->IsRunning()) servers.push_back(&button->Owner());
        }
        ASSERT_EQ(servers.size(), 3u);
        client.finger.Click(*servers[static_cast<std::size_t>(index)]);
        client.Step(2);
        EXPECT_EQ(UIComponent::Instance().Get("UIServer"), nullptr);
    }

    Client client{{.logsIn = true, .development = true}};
};

}  // namespace

TEST_F(DevelopmentLogin, AccountAndServerAreChosenByHand) {
    LogInAs("  ");
    EXPECT_TRUE(Sees("UILogin", "LoginBtn"));
    LogInAs("tester");
    ASSERT_TRUE(client.Until([] { return Sees("UILogin", "enterBtn"); }));
    EXPECT_EQ(Read("serverNameText"), "Dawnkeep");

    client.Click("UILogin/noticeBtn");
    ASSERT_TRUE(client.Until([] { return Sees("UINotice", "noticeText"); }));
    EXPECT_NE(Part("UINotice", "noticeText")->Get<Text>()->GetText(), "");
    client.Step(10);
    client.Click("UINotice/closeBtn");

    ChooseServer(1);
    EXPECT_EQ(Read("serverNameText"), "Old Harbour (under maintenance)");
    client.Click("UILogin/enterBtn");
    client.Step(30);
    EXPECT_FALSE(InLobby());

    ChooseServer(2);
    EXPECT_EQ(Read("serverNameText"), "Test");
    client.Click("UILogin/enterBtn");
    ASSERT_TRUE(client.Until(InLobby));
    client.Step(5);
    EXPECT_EQ(UIComponent::Instance().Get("UILogin"), nullptr);
    EXPECT_EQ(AccountHelper::AccountId.Value(), "tester");
    EXPECT_EQ(AccountHelper::CurrentServerId, 99);

    Model::Game::BackToLogin();
    client.Step(2);
    ASSERT_TRUE(client.Until([] { return Sees("UILogin", "LoginBtn"); }));
    EXPECT_EQ(Part("UILogin", "Account")->Get<Engine::TextInput>()->GetText(), "tester");
}

TEST_F(DevelopmentLogin, WhatIsRefusedCanBeTriedAgain) {
    client.world.Accounts().Refuse<account_login_c2s>(1001);
    {
        ExpectedLog refused{"帐号服务器登录失败"};
        LogInAs("tester");
        ASSERT_TRUE(client.Until([&] { return refused.Count() > 0; }));
    }
    client.world.Accounts().Refuse<account_login_c2s>(200);
    client.Step(2);
    client.Click("UILogin/LoginBtn");
    ASSERT_TRUE(client.Until([] { return Sees("UILogin", "enterBtn"); }));

    client.world.Game().Refuse<login_c2s>(1001);
    client.Click("UILogin/enterBtn");
    client.Step(60);
    EXPECT_FALSE(InLobby());
    client.world.Game().Refuse<login_c2s>(200);

    const auto passLevels = [this](int last) {
        client.world.Game().Change(
            [last](Practice::Player& player) { player.Of<Practice::Levels>().passed = last; });
    };
    passLevels(1003);
    client.world.Game().Refuse<get_bag_item_info_c2s>(1001);
    client.Click("UILogin/enterBtn");
    EXPECT_TRUE(client.Until([] { return Sees("UILoading", "slider"); }));
    client.Step(90);
    EXPECT_FALSE(Sees("UILoading", "slider"));
    EXPECT_FALSE(InLobby());
    client.world.Game().Refuse<get_bag_item_info_c2s>(200);
    passLevels(1001);
    client.Click("UILogin/enterBtn");
    EXPECT_TRUE(client.Until(InLobby));
    EXPECT_EQ(MainLevelComponent::Instance().LastPassLevel(), 1001) << "what the failed try had loaded is gone";
}

TEST_F(DevelopmentLogin, LeadsToTheServerThatThePlayerKnows) {
    LogInAs("tester");
    ASSERT_TRUE(client.Until([] { return Sees("UILogin", "enterBtn"); }));
    google::protobuf::RepeatedPtrField<login_record> records;
    const auto record = [&records](int type, int id) {
        login_record& made = *records.Add();
        made.set_type(type);
        made.set_srv_id(id);
    };
    const auto chosen = [&records] { return ServerListHelper::GetServerProto(records)->ServerId; };
    EXPECT_EQ(chosen(), 1) << "the recommended one";
    record(ServerDefine::TYPE_TEST, 99);
    record(ServerDefine::TYPE_NORMAL, 2);
    EXPECT_EQ(chosen(), 99) << "the first record";
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER_TYPE, ServerDefine::TYPE_NORMAL);
    PlayerPrefsHelper::SetInt(PlayerPrefsDefine::SERVER, 2);
    EXPECT_EQ(chosen(), 2) << "this device knows better";
    ServerListHelper::ClearServerInfo();
    records.Mutable(0)->set_srv_id(5);
    EXPECT_EQ(chosen(), 1) << "that server is gone";
}

TEST_F(DevelopmentLogin, OffersThePastAccounts) {
    const auto offered = [] {
        std::vector<std::string> ids;
        for (const auto* text : Part("UILogin", "loginContent")->GetAll<Text>()) {
            if (text->Owner().Name() == "AccountText" && text->Owner().IsActiveInHierarchy()) {
                ids.push_back(text->GetText());
            }
        }
        return ids;
    };
    using Ids = std::vector<std::string>;
    for (const char* id : {"ann", "bob", "one,two", "", "ann", "cat"}) PastAccounts::SaveAccount(id);
    EXPECT_EQ(PastAccounts::Read(), (Ids{"bob", "ann", "cat"}));

    Part("UILogin", "Account")->Get<Engine::TextInput>()->SetText("ann");
    client.Click("UILogin/Account");
    client.Step(3);
    EXPECT_EQ(offered(), (Ids{"cat", "bob"}));
    client.Click("UILogin/Account");
    client.Step();
    EXPECT_EQ(offered(), Ids());

    client.Click("UILogin/Account");
    client.Step(3);
    for (auto* button : Part("UILogin", "loginContent")->GetAll<Button>()) {
        const auto* text =
            button->Owner().Name() == "LoginBtn" ? nullptr : button->Owner().Find("AccountText");
        if (text && text->Get<Text>()->GetText() == "bob") client.finger.Click(button->Owner());
    }
    EXPECT_EQ(Part("UILogin", "Account")->Get<Engine::TextInput>()->GetText(), "bob");
    EXPECT_EQ(offered(), Ids());

    for (int i = 0; i < 30; ++i) PastAccounts::SaveAccount(std::to_string(i));
    EXPECT_EQ(PastAccounts::Read().size(), 21u);
    EXPECT_EQ(PastAccounts::Read().front(), "9");
}

TEST_F(DevelopmentLogin, TwoAccountsKeepTheirSettingsApart) {
    const auto playAs = [&](const std::string& id) {
        ASSERT_TRUE(client.Until([] { return Sees("UILogin", "LoginBtn"); }));
        LogInAs(id);
        ASSERT_TRUE(client.Until([] { return Sees("UILogin", "enterBtn"); }));
        client.Click("UILogin/enterBtn");
        ASSERT_TRUE(client.Until(InLobby));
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
    EXPECT_EQ(PlayerPrefsHelper::GetInt(speed, 1), 1);
    PlayerPrefsHelper::SetInt(speed, 3);
    leave();
    playAs("ann");
    EXPECT_EQ(PlayerPrefsHelper::GetInt(speed, 1), 2);
}
