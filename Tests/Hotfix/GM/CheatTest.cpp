#include <gtest/gtest.h>

#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;

TEST(Cheats, DevelopersHaveWhatTheyNeed) {
    Client client({.logsIn = true, .development = true});
    ASSERT_TRUE(client.Shows("UILogin/LoginBtn"));
    client.Type("UILogin/Account", "tester");
    client.Click("UILogin/LoginBtn");
    client.Click("UILogin/enterBtn");
    ASSERT_TRUE(client.Shows("UILobby/TemporaryEnterSwitch"));
    client.Click("UILobby/TemporaryEnterSwitch");
    client.Click("UILobby/我要作弊");
    ASSERT_TRUE(client.Shows("UIGM"));

    const std::int64_t gold = client.Gold();
    client.Type("UIGM/btnGroup/0/countText", "500");
    client.Click("UIGM/btnGroup/0/btn");
    EXPECT_TRUE(client.Until([&] { return client.Gold() == gold + 500; }));
    // This number stands for all of them.
    const int heroes = RoleComponent::Instance().GetRoleCount();
    client.Click("UIGM/btnGroup/5/btn");
    EXPECT_TRUE(client.Until([&] { return RoleComponent::Instance().GetRoleCount() >= heroes + 8; }));

    client.Type("UIGM/btnGroup/10/idText", "1");
    client.Type("UIGM/btnGroup/10/countText", "1003");
    client.Click("UIGM/btnGroup/10/btn");
    EXPECT_TRUE(client.Until([] { return MainLevelComponent::Instance().LastPassLevel() == 1003; }));
}

TEST(Cheats, PlayersHaveNone) {
    Client client;
    client.LogIn();
    client.Step(400);
    EXPECT_FALSE(client.Sees("UILobby/TemporaryEnterSwitch"));
    EXPECT_EQ(FindWindow("UIGM"), nullptr);
}
