#include <gtest/gtest.h>

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Ui/TextInput.h"
#include "Engine/Ui/Toggle.h"
#include "Hotfix/Heroes/PlayerComponent.h"
#include "Hotfix/Profile/UIPlayersHeadComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/VendorLibraries.h"
#include "Model/View/AudioComponent.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Hotfix;

namespace {

bool IsOpen(std::string_view window) {
    return UIComponent::InstanceOrNone() && UIComponent::Instance().Get(window) != nullptr;
}

using Installed = Practice::World::Installed;

// A player who has come to the lobby.
struct Guest : Client {
    explicit Guest(std::filesystem::path data = {}, Installed installed = Installed::Everything)
        : Client({.installed = installed, .data = std::move(data), .logsIn = true}) {
        EXPECT_TRUE(Until([] { return IsOpen("UILobby"); }));
    }
    void Open(const std::string& window) {
        UIComponent::Instance().Show(window);
        Step(40);  // its opening animation
        ASSERT_TRUE(IsOpen(window));
    }
    // A part of a window, or of a panel in it.
    static SceneObject& Part(std::string_view window, std::string_view part, std::string_view panel = {}) {
        const UI& ui = *UIComponent::Instance().Get(window);
        if (panel.empty()) return ui.Require<SceneObject>(part);
        return *ui.Require<SceneObject>(panel).Get<Engine::ReferenceCollector>()->Get<SceneObject>(part);
    }
    static std::string Read(std::string_view part) {
        return Part("UIPlayer", part, "UIUserInfomation").Get<Text>()->GetText();
    }
    static bool IsOn(std::string_view window, std::string_view toggle, std::string_view panel = {}) {
        return Part(window, toggle, panel).Get<Engine::Toggle>()->IsOn();
    }
};

int AudioEvents() {
    return static_cast<int>(std::ranges::count_if(Model::VendorLibraries::Recorded(), [](const auto& call) {
        return call.ToText().find("ovk.logCustomEvent(switch_audio") != std::string::npos;
    }));
}

}  // namespace

TEST(Profile, WhoMutesTheGameComesBackToAMutedGame) {
    const TemporaryFolder data;
    {
        Guest player(data.path, Installed::FirstWindows);  // a new machine, which downloads the rest
        player.Step(60);
        player.Click("UILobbyTop/setBtn");
        player.Step(40);
        ASSERT_TRUE(IsOpen("UISetting"));
        EXPECT_TRUE(Guest::IsOn("UISetting", "musicToggleObject"));
        player.Click("UISetting/musicToggleObject");
        player.Click("UISetting/soundToggleObject");
        EXPECT_EQ(Model::AudioComponent::Instance().MusicVolume(), 0);
        EXPECT_EQ(AudioEvents(), 0);

        Model::Game::BackToLogin();
        player.Step(2);
        ASSERT_TRUE(player.Until([] { return IsOpen("UILobby"); }));
        EXPECT_EQ(Model::AudioComponent::Instance().MusicVolume(), 0);
        EXPECT_EQ(Model::AudioComponent::Instance().SoundVolume(), 0);
        player.Open("UISetting");
        EXPECT_FALSE(Guest::IsOn("UISetting", "musicToggleObject"));
        EXPECT_FALSE(Guest::IsOn("UISetting", "soundToggleObject"));
    }
    Guest again(data.path);
    again.Step(40);
    again.Click("UILobbyTop/head");
    again.Step(40);
    ASSERT_TRUE(IsOpen("UIPlayer"));
    EXPECT_FALSE(Guest::IsOn("UIPlayer", "musicToggleObject", "UISetting"));
    again.finger.Click(Guest::Part("UIPlayer", "soundToggleObject", "UISetting"));
    EXPECT_EQ(Model::AudioComponent::Instance().MusicVolume(), 0);
    EXPECT_EQ(Model::AudioComponent::Instance().SoundVolume(), 1);
    EXPECT_EQ(AudioEvents(), 1);
}

TEST(Profile, ShowsThePlayerAndHisNewName) {
    Guest player;
    auto& record = *PlayerComponent::Instance().PlayerInfoData;
    const std::string portrait = record.HeadImgName();
    player.Open("UIPlayer");
    EXPECT_EQ(Guest::Read("nameTxt"), "Name: " + record.PlayerName());
    EXPECT_EQ(Guest::Read("expTxt"), "0/100");
    player.finger.Click(Guest::Part("UIPlayer", "copyIDBtn", "UIUserInfomation"));
    EXPECT_EQ(player.app.device.Clipboard(), record.Sid);

    const auto rename = [&](const char* name) {
        Guest::Part("UIPlayerRename", "inputObj").Get<Engine::TextInput>()->SetText(name);
        player.Click("UIPlayerRename/confirmBtn");
        player.Step(30);
    };
    player.finger.Click(Guest::Part("UIPlayer", "renameBtn", "UIUserInfomation"));
    player.Step(30);
    EXPECT_FALSE(IsOpen("UIPlayer"));
    rename("two words");
    ASSERT_TRUE(IsOpen("UIPlayerRename"));
    const float rest = Guest::Part("UIPlayerRename", "content_rect").transform.Position().y;
    const auto place = [] { return Guest::Part("UIPlayerRename", "content_rect").transform.Position().y; };
    player.Click("UIPlayerRename/inputObj");
    player.Step(20);
    EXPECT_EQ(place(), rest);
    player.app.device.SetScreenKeyboard(true);
    player.Step(20);
    EXPECT_GT(place(), rest);
    player.finger.Click({5, 5});
    player.Step(20);
    EXPECT_TRUE(IsOpen("UIPlayerRename")) << "a touch beside ends the writing, and not more";
    EXPECT_EQ(place(), rest);
    rename("Wanda");
    EXPECT_TRUE(player.Until([] { return !IsOpen("UIPlayerRename"); }));
    EXPECT_EQ(record.PlayerName(), "Wanda");
    EXPECT_EQ(Guest::Part("UILobbyTop", "diamondText").Get<Text>()->GetText(), "300");
    EXPECT_EQ(record.HeadImgName(), portrait);

    player.Open("UIPlayerRename");
    player.Click("UIPlayerRename/closeBtn");
    player.Step(30);
    ASSERT_TRUE(IsOpen("UIPlayer"));
    EXPECT_EQ(Guest::Read("nameTxt"), "Name: Wanda");
}

// The cells of lists are used again: a boss' portrait must not stay on a player.
TEST(Profile, AHeadShowsWhomItWasGivenLast) {
    Guest player;
    player.Open("UIPlayer");
    auto& head = UIHelper::CreateComponent<UIPlayersHeadComponent>(
        *UIComponent::Instance().Get("UIPlayer"), Guest::Part("UIPlayer", "headRoot", "UIUserInfomation"));
    auto& portraits = head.mUI().AtlasComponent();
    const auto& shown = head.mUI().Require<Image>("iconImg");
    head.SetInfo("hero_nyx", 1);
    head.SetInfo(portraits.GetRoleHeadSprite("hero_kael"), 9);
    EXPECT_EQ(shown.GetSprite(), portraits.GetRoleHeadSprite("hero_kael"));
    head.SetInfo("hero_nyx", 1);
    EXPECT_EQ(shown.GetSprite(), portraits.GetRoleHeadSprite("hero_nyx"));
}

TEST(Profile, ANewPlayerTakesTheNameThatTheGameOffers) {
    Guest player;
    player.Open("UIPlayerSetName");
    const auto& input = *Guest::Part("UIPlayerSetName", "inputObj").Get<Engine::TextInput>();
    std::set<std::string> offered;
    for (int i = 0; i < 20; ++i) {
        player.Click("UIPlayerSetName/randomBtn");
        EXPECT_TRUE(InputFieldHelper::InputFieldNameLegality(input.GetText())) << input.GetText();
        offered.insert(input.GetText());
    }
    EXPECT_GT(offered.size(), 5u);
    const std::string name = input.GetText();
    player.Click("UIPlayerSetName/confirmBtn");
    EXPECT_TRUE(player.Until([] { return !IsOpen("UIPlayerSetName"); }));
    EXPECT_EQ(PlayerComponent::Instance().PlayerInfoData->PlayerName(), name);
}
