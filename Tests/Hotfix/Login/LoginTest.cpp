#include <gtest/gtest.h>

#include "Hotfix/Core/Game.h"
#include "Hotfix/Heroes/PlayerComponent.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Login/AutoLoginComponent.h"
#include "Hotfix/Login/DataCollectHelper.h"
#include "Hotfix/Login/LoginComponent.h"
#include "Hotfix/Login/PlayerPrefsHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Sdk/VendorLibraries.h"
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

TEST(Login, EveryStepOfTheWayInIsReportedInOrder) {
    Client client({.logsIn = true});
    ASSERT_TRUE(client.Until(InLobby));
    ASSERT_TRUE(client.Until([] { return AutoLoginComponent::LoadingFinish.Value(); }));
    std::string reported;
    for (const auto& call : Model::VendorLibraries::Recorded()) {
        const std::string text = call.ToText();
        const std::string player = R"("uid":"1001","server_id":"1","archive_id":")";
        if (text.starts_with("ovk.logCustomEvent(login_flow")) {
            reported += text.substr(text.find("step") + 7, 1) + (text.find(player) == text.npos ? " " : "p ");
        } else if (text.starts_with("ovk.setOnlineTimeParams") || text.starts_with("helpshift.login")) {
            reported += call.method + " ";
        }
        EXPECT_EQ(text.find("practice-"), text.npos);
    }
    // From the game server's login on with the player's ids.
    EXPECT_EQ(reported, "1 2 3 4 5 setOnlineTimeParams login 6p 7p ");

    DataCollectHelper::ChangeEquipEvent(*RoleComponent::Instance().GetRoleList().front());
    const std::string change = Model::VendorLibraries::Recorded().back().ToText();
    EXPECT_NE(change.find(R"({"hero_sid":"h1","hero_tid":"1001","uid":)"), change.npos) << change;
}
