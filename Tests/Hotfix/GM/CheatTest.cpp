/*
 * Runs the developer's cheat panel and the lobby's shortcuts through the real windows, and checks
 * that ordinary players see neither. The fixture logs in by hand and unfolds the shortcuts, and
 * from there each test clicks its way on. Commands go to the server, so most effects are awaited
 * as changes of the client's own data. The steps of a test build on each other, because balances,
 * experience and open windows carry over.
 */
#include <gtest/gtest.h>

#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/PlayerPrefsHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/PlainShow.h"

using namespace Hotfix;

namespace {

// A developer in the lobby, with the shortcuts unfolded.
class Cheats : public testing::Test {
protected:
    // Goes through the login window by hand. The player then arrives in UILevelChoose, so the
    // quick bar has to lead to the lobby before the shortcuts can be unfolded.
    void SetUp() override {
        LoginHelper::StartsInLobby = false;  // as in the program
        ASSERT_TRUE(client.Shows("UILogin/LoginBtn"));
        client.Type("UILogin/Account", "tester");
        client.Click("UILogin/LoginBtn");
        client.Click("UILogin/enterBtn");
        ASSERT_TRUE(client.Shows("UILevelChoose"));
        client.Click("UIQuickBar/btnGrid/2");
        client.Click("UILobby/TemporaryEnterSwitch");
    }

    // Sends a row of the panel. Empty arguments keep the panel's default values.
    void Send(int row, const std::string& count = "", const std::string& id = "") {
        const std::string path = "UIGM/btnGroup/" + std::to_string(row) + "/";
        if (!id.empty()) client.Type(path + "idText", id);
        if (!count.empty()) client.Type(path + "countText", count);
        client.Click(path + "btn");
    }

    // The development option brings the shortcuts. The last test starts a client without it and
    // finds none.
    Client client{{.logsIn = true, .development = true}};
};

}  // namespace

TEST_F(Cheats, EachCommandWorks) {
    client.Click("UILobby/我要作弊");
    ASSERT_TRUE(client.Shows("UIGM"));

    // Read before the first command, since the checks compare differences and not fixed balances.
    const std::int64_t gold = client.Gold(), diamonds = client.Diamonds();
    Send(0, "500");
    EXPECT_TRUE(client.Until([&] { return client.Gold() == gold + 500; }));
    Send(1, "7");
    EXPECT_TRUE(client.Until([&] { return client.Diamonds() == diamonds + 7; }));
    const std::int64_t practice = client.Owns(CurrencyDefine::RoleExp);
    Send(3, "50");
    EXPECT_TRUE(client.Until([&] { return client.Owns(CurrencyDefine::RoleExp) == practice + 50; }));
    constexpr int fragment = 1061001;
    Send(4, "3", std::to_string(fragment));
    EXPECT_TRUE(client.Until([&] { return client.Owns(fragment) == 3; }));
    // 2048 stands for all fragments. The row's own id isn't sent.
    Send(4, "2048");
    // 99 come on top of the 3 from the row before, and another fragment that the player didn't own
    // gets 99 as well.
    EXPECT_TRUE(client.Until([&] { return client.Owns(fragment) == 3 + 99 && client.Owns(1061008) == 99; }));
    const int heroes = RoleComponent::Instance().GetRoleCount();
    Send(5);
    // A lower bound, as the command may give more than 8 heroes.
    EXPECT_TRUE(client.Until([&] { return RoleComponent::Instance().GetRoleCount() >= heroes + 8; }));
    Send(6);

    // The reference is kept over several commands, so the checks rely on the data being updated in
    // place.
    const PlayerInfoData& player = *PlayerComponent::Instance().PlayerInfoData;
    Send(7, "30");
    EXPECT_TRUE(client.Until([&] { return player.VIPExp() == 30; }));
    Send(8);
    // This row adds a single point to the 30.
    EXPECT_TRUE(client.Until([&] { return player.VIPExp() == 31; }));
    Send(2, "99999");
    ASSERT_TRUE(client.Shows("UILevelUp"));
    // The level-up window has to be closed before the panel's next rows are clicked.
    client.Click("UILevelUp/button");

    Send(9);
    // Checked without waiting, because the saved account is a local setting and needs no reply.
    EXPECT_FALSE(PlayerPrefsHelper::HasKey(PlayerPrefsDefine::ACCOUNT));
    Send(10, "1203", "1");  // doesn't exist, and is refused
    Send(10, "1003", "1");
    // 1003 and not 1203, so the refused level has left no trace.
    EXPECT_TRUE(client.Until([] { return MainLevelComponent::Instance().LastPassLevel() == 1003; }));
    EXPECT_TRUE(client.Shows("UILevelChoose"));
}

TEST_F(Cheats, EachShortcutWorks) {
    const PlainShow show;
    // SetUp has unfolded the shortcuts, so this click folds them and the next one unfolds them
    // again.
    client.Click("UILobby/TemporaryEnterSwitch");
    EXPECT_FALSE(client.Sees("UILobby/TemporaryEnterRoot"));
    client.Click("UILobby/TemporaryEnterSwitch");
    client.Click("UILobby/VorrimTest");
    ComeBack(client);
    EXPECT_EQ(MainLevelComponent::Instance().LastPassLevel(), 0) << "test levels don't count";
    // The way back from the battle doesn't end at the unfolded shortcuts, so the two last clicks
    // of SetUp are repeated.
    client.Click("UIQuickBar/btnGrid/2");
    client.Click("UILobby/TemporaryEnterSwitch");
    client.Click("UILobby/重命名");
    ASSERT_TRUE(client.Shows("UIPlayerRename"));
    // The rename window lies over UIPlayer, so both have to be closed to reach the lobby's
    // buttons.
    client.Click("UIPlayerRename/closeBtn");
    client.Click("UIPlayer/closeBtn");
    client.Click("UILobby/load PrizePrefab");
    // Must stay the last shortcut, because it leaves the lobby for the login window.
    client.Click("UILobby/返回登录");
    EXPECT_TRUE(client.Shows("UILogin/LoginBtn"));
}

TEST(Players, HaveNoCheats) {
    Client client;
    client.LogIn();
    // Leaves time for the shortcuts to appear, so that their absence means something.
    client.Step(400);
    EXPECT_FALSE(client.Sees("UILobby/TemporaryEnterSwitch"));
    EXPECT_EQ(FindWindow("UIGM"), nullptr);
}
