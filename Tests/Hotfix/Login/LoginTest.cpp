#include <gtest/gtest.h>

#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/PlayerComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Login/AutoLoginComponent.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/PlayerPrefsHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Hotfix;

namespace {

bool InLobby() { return UIComponent::InstanceOrNone() && UIComponent::Instance().Get("UILobby") != nullptr; }

}  // namespace

TEST(Login, ANewPlayerIsInTheLobbyWithoutHavingTypedAnything) {
    Client client({.logsIn = true});
    ASSERT_TRUE(client.Until(InLobby));
    EXPECT_EQ(LoginComponent::Instance().CurrentAccount()->Channel, "guest");
    EXPECT_FALSE(PlayerComponent::Instance().PlayerInfoData->PlayerName().empty());
    EXPECT_EQ(RoleComponent::Instance().GetRoleList().size(), 5u);
    EXPECT_EQ(PlayerPrefsHelper::GetInt("server", 0), 1);
    ASSERT_TRUE(client.Until([] { return AutoLoginComponent::LoadingFinish.Value(); }));
}
