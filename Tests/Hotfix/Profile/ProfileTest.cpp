/*
 * Checks the windows around the player's own profile: sound settings, renaming, portraits, random
 * names and the level-up window. The tests start a Guest, which is logged in once it is
 * constructed, click through the windows and compare what is shown with the data behind it. That
 * data comes from global instances and not from the Guest. The settings test runs two clients one
 * after the other on one folder, the only thing the test hands from the first to the second.
 */
#include <gtest/gtest.h>

#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/Windows/UIPlayersHeadComponent.h"
#include "Hotfix/Res/AtlasComponent.h"
#include "Hotfix/UI/TextHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/Core/Game.h"
#include "Model/Sdk/VendorLibraries.h"
#include "Model/View/AudioComponent.h"
#include "Practice/Servers/Player.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Hotfix;

namespace {

using Installed = Practice::World::Installed;

// A player in the lobby.
struct Guest : Client {
    explicit Guest(std::filesystem::path data = {}, Installed installed = Installed::Everything)
        : Client({.installed = installed, .data = std::move(data)}) {
        LogIn();
    }
    // Shows the window through UIComponent, without the button that a player would use. A failed
    // assertion leaves only Open, so the calling test goes on.
    void Open(const std::string& window) {
        UIComponent::Instance().Show(window);
        ASSERT_TRUE(Shows(window));
    }
};

// Counts the recorded calls that have this event name right after the parenthesis. Longer names
// that begin with switch_audio count too.
int AudioEvents() {
    return static_cast<int>(std::ranges::count_if(Model::VendorLibraries::Recorded(), [](const auto& call) {
        return call.ToText().find("ovk.logCustomEvent(switch_audio") != std::string::npos;
    }));
}

}  // namespace

TEST(Profile, VolumeSettingsAreKept) {
    // Declared outside the block, so the folder outlives the first client and the second one can
    // read what was saved.
    const TemporaryFolder data;
    {
        Guest player(data.path, Installed::FirstWindows);  // a new installation, which downloads the rest
        player.Click("UILobbyTop/setBtn");
        ASSERT_TRUE(player.Shows("UISetting"));
        EXPECT_TRUE(player.IsOn("UISetting/musicToggleObject"));
        player.Click("UISetting/musicToggleObject");
        player.Click("UISetting/soundToggleObject");
        EXPECT_EQ(Model::AudioComponent::Instance().MusicVolume(), 0);
        EXPECT_EQ(AudioEvents(), 0);

        // Returning to the login within the same client must keep the settings too. The new client
        // further down tests the saved files.
        Model::Game::BackToLogin();
        player.Step(2);
        ASSERT_TRUE(player.Shows("UILobby"));
        EXPECT_EQ(Model::AudioComponent::Instance().MusicVolume(), 0);
        EXPECT_EQ(Model::AudioComponent::Instance().SoundVolume(), 0);
        player.Open("UISetting");
        EXPECT_FALSE(player.IsOn("UISetting/musicToggleObject"));
        EXPECT_FALSE(player.IsOn("UISetting/soundToggleObject"));
    }
    Guest again(data.path);
    again.Click("UILobbyTop/head");
    ASSERT_TRUE(again.Shows("UIPlayer"));
    EXPECT_FALSE(again.IsOn("UIPlayer/UISetting/musicToggleObject"));
    again.Click("UIPlayer/UISetting/soundToggleObject");
    // Only the sound was switched on again, so the music must still be silent. That switch is also
    // the one event counted below: the two clicks that switched off recorded none.
    EXPECT_EQ(Model::AudioComponent::Instance().MusicVolume(), 0);
    EXPECT_EQ(Model::AudioComponent::Instance().SoundVolume(), 1);
    EXPECT_EQ(AudioEvents(), 1);
}

TEST(Profile, ThePlayerCanBeRenamed) {
    Guest player;
    // This is a reference, so the checks after the rename read the new name through it. The
    // portrait's name is copied, because it is compared with the later one.
    auto& record = *PlayerComponent::Instance().PlayerInfoData;
    const std::string portrait = record.HeadImgName();
    player.Open("UIPlayer");
    EXPECT_EQ(player.Text("UIPlayer/nameTxt"), "Name: " + record.PlayerName());
    EXPECT_EQ(player.Text("UIPlayer/expTxt"), "0/100");
    player.Click("UIPlayer/UIUserInfomation/copyIDBtn");
    EXPECT_EQ(player.app.device.Clipboard(), record.Sid);

    const auto rename = [&](const char* name) {
        player.Type("UIPlayerRename/inputObj", name);
        player.Click("UIPlayerRename/confirmBtn");
    };
    player.Click("UIPlayer/renameBtn");
    ASSERT_TRUE(player.Shows("UIPlayerRename"));
    EXPECT_FALSE(player.Sees("UIPlayer"));
    // A name with a space must be refused, so the window has to be there after 30 more steps.
    rename("two words");
    player.Step(30);
    ASSERT_TRUE(player.Sees("UIPlayerRename"));
    const auto place = [&] { return player.Part("UIPlayerRename/content_rect").transform.Position().y; };
    // A click into the field alone must not move the window, only the screen keyboard lifts it.
    // The height is compared exactly, so the window has to return to the very same place.
    const float rest = place();
    player.Click("UIPlayerRename/inputObj");
    player.Step(20);
    EXPECT_EQ(place(), rest);
    player.app.device.SetScreenKeyboard(true);
    EXPECT_TRUE(player.Until([&] { return place() > rest; }));
    player.finger.Click({5, 5});
    EXPECT_TRUE(player.Until([&] { return place() == rest; }));
    EXPECT_TRUE(player.Sees("UIPlayerRename")) << "a touch outside the field only ends the input";
    rename("Wanda");
    EXPECT_TRUE(player.Hides("UIPlayerRename"));
    EXPECT_EQ(record.PlayerName(), "Wanda");
    EXPECT_EQ(player.Diamonds(), 300);
    EXPECT_EQ(record.HeadImgName(), portrait);

    player.Open("UIPlayerRename");
    player.Click("UIPlayerRename/closeBtn");
    ASSERT_TRUE(player.Shows("UIPlayer"));
    EXPECT_EQ(player.Text("UIPlayer/nameTxt"), "Name: Wanda");
}

TEST(Profile, UnfinishedFeaturesSaySo) {
    Guest player;
    player.Open("UIPlayer");
    for (const char* button : {"serverBtn", "ReplaceHeadBtn", "GuildBtn", "RepairBtn", "communityBtn",
                               "faqBtn", "redeemCodeBtn", "languageBtn", "serviceBtn"}) {
        SCOPED_TRACE(button);
        player.Click(std::string("UIPlayer/") + button);
        EXPECT_TRUE(player.Until([&] { return player.Sees("UISystemTips/tips/0"); }));
        // The tip must be gone before the next button is clicked, or it would satisfy that
        // button's check as well.
        EXPECT_TRUE(player.Hides("UISystemTips/tips/0"));
    }
}

// Cells of lists are reused: a boss's portrait must not stay on a player.
TEST(Profile, ReusedPortraitsShowTheNewPlayer) {
    Guest player;
    player.Open("UIPlayer");
    auto& head = UIHelper::CreateComponent<UIPlayersHeadComponent>(*UIComponent::Instance().Get("UIPlayer"),
                                                                   player.Part("UIPlayer/headRoot"));
    auto& portraits = head.mUI().AtlasComponent();
    const auto& shown = head.mUI().Require<Image>("iconImg");
    head.SetInfo("hero_nyx", 1);
    head.SetInfo(portraits.GetRoleHeadSprite("hero_kael"), 9);
    EXPECT_EQ(shown.GetSprite(), portraits.GetRoleHeadSprite("hero_kael"));
    // Returns to the name that was set before the sprite. A head that remembered only the last
    // name and skipped equal ones would still show hero_kael here.
    head.SetInfo("hero_nyx", 1);
    EXPECT_EQ(shown.GetSprite(), portraits.GetRoleHeadSprite("hero_nyx"));
    head.SetInfo("", 1);
    EXPECT_EQ(shown.GetSprite(), portraits.GetRoleHeadSprite("ui_any_race_star"))
        << "players without a portrait get the default one";
}

TEST(Profile, RandomNamesAreValid) {
    Guest player;
    player.Open("UIPlayerSetName");
    std::set<std::string> offered;
    std::string name;
    // The 20 draws may repeat names, so the set only needs more than 5 different ones. The last
    // name is kept outside the loop, because it is the one that gets confirmed and compared.
    for (int i = 0; i < 20; ++i) {
        player.Click("UIPlayerSetName/randomBtn");
        name = player.Text("UIPlayerSetName/inputObj");
        EXPECT_TRUE(InputFieldHelper::InputFieldNameLegality(name)) << name;
        offered.insert(name);
    }
    EXPECT_GT(offered.size(), 5u);
    player.Click("UIPlayerSetName/confirmBtn");
    EXPECT_TRUE(player.Hides("UIPlayerSetName"));
    EXPECT_EQ(PlayerComponent::Instance().PlayerInfoData->PlayerName(), name);
}

TEST(LevelUp, SeveralLevelsShareOneWindow) {
    Guest player;
    const auto rise = [&](int level) {
        player.world.Game().Change(
            [level](Practice::Player& who) { who.Set(AttrKeyDefine::PLAYER_LEVEL, level); });
    };
    // The test doesn't step between these changes, so the window has to show the last level and
    // not the first.
    for (const int level : {3, 4, 5}) rise(level);
    ASSERT_TRUE(player.Shows("UILevelUp"));
    EXPECT_EQ(player.Text("UILevelUp/levelText"), "Lv.5");
    rise(6);
    EXPECT_TRUE(player.Until([&] { return player.Text("UILevelUp/levelText") == "Lv.6"; }));
    player.Click("UILevelUp/button");
    // One click must be enough. If each level had queued a window of its own, another one could
    // show up during these steps.
    player.Step(30);
    EXPECT_FALSE(player.Sees("UILevelUp"));
}
