/*
 * Tests the host's helpers for stored settings, players, scene objects and child processes. All
 * but the process test first create an application or a client, because the helpers work on its
 * settings and scene. Some of the state is static and outlives the application, so a test that
 * changes it has to put it back.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Core/Game.h"
#include "Model/Core/PlayerComponent.h"
#include "Model/Core/PlayerPrefsHelper.h"
#include "Model/Core/ProcessHelper.h"
#include "Model/View/UtilsGame.h"
#include "Tests/Support/Client.h"

using namespace Model;

TEST(PlayerPrefs, AccountsShareGlobalKeysOnly) {
    Engine::Application app({.time = Engine::Clock::Mode::Stepped});
    PlayerPrefsHelper::AccountId = "abc";
    PlayerPrefsHelper::ServerId = 7;
    PlayerPrefsHelper::SetInt("guide", 5);
    PlayerPrefsHelper::SetFloat("sound_volume", 0.5f);
    EXPECT_EQ(app.settings.GetInt("Thrakel_Vorrim_abc_7_guide"), 5);
    PlayerPrefsHelper::AccountId = "other";
    // "guide" was stored under account abc and server 7, so another account doesn't find it. The
    // sound volume has no such prefix and is shared.
    EXPECT_FALSE(PlayerPrefsHelper::HasKey("guide"));
    EXPECT_EQ(PlayerPrefsHelper::GetFloat("sound_volume", 1), 0.5f);

    app.settings.SetString("token", "secret");  // as earlier versions stored it
    // Reading the old entry also moves it: the value is returned and the plain setting is gone
    // afterwards.
    EXPECT_EQ(PlayerPrefsHelper::GetString("token"), "secret");
    EXPECT_FALSE(app.settings.Has("token")) << "moved to the credentials";
    // These are static and would otherwise change the keys in later tests of the same process.
    PlayerPrefsHelper::AccountId.clear();
    PlayerPrefsHelper::ServerId = 0;
}

TEST(HostPlayers, AreDisposedWithTheirComponent) {
    Client client;
    ASSERT_TRUE(client.Until([] { return PlayerComponent::InstanceOrNone() != nullptr; }));
    // Creating a player also enters it in the PlayerComponent, which is why the client must have
    // got that far and why the same id is refused a second time.
    Player& player = PlayerFactory::Create(42);
    EXPECT_THROW(PlayerFactory::Create(42), std::invalid_argument);
    EXPECT_EQ(PlayerComponent::Instance().Get(42), &player);
    Game::Scene().RemoveComponent<PlayerComponent>();
    EXPECT_TRUE(player.IsDisposed());
}

TEST(SceneLight, CanBeTurnedOffAndOn) {
    Engine::Application app({.time = Engine::Clock::Mode::Stepped});
    DeviceHelper::HideSceneLight();  // there is none
    DeviceHelper::ShowSceneLight();
    auto& light = Engine::SceneObject::Create("light");
    light.SetTag("scene_light");
    DeviceHelper::HideSceneLight();
    EXPECT_FALSE(light.IsActive());
    // The light is inactive by now and must be reached all the same.
    DeviceHelper::ShowSceneLight();
    EXPECT_TRUE(light.IsActive());
}

TEST(ObjectTrees, AreSearchedAndChangedWithAllDescendants) {
    Engine::Application app({.time = Engine::Clock::Mode::Stepped});
    using Engine::SceneObject;
    SceneObject& root = SceneObject::Create("root");
    // The arm is created first, as it is an argument, so it comes before the near hand among the
    // root's children. A search that went down each branch first would return the deep hand.
    SceneObject& deep = SceneObject::Create("hand", &SceneObject::Create("arm", &root));
    SceneObject& near = SceneObject::Create("hand", &root);
    EXPECT_EQ(UtilsGame::GetChild(root, "hand"), &near) << "children come before grandchildren";
    EXPECT_EQ(UtilsGame::GetChild(*deep.Parent(), "hand"), &deep);
    EXPECT_EQ(UtilsGame::GetChild(root, "root"), nullptr);

    root.SetActive(false);
    deep.SetActive(false);
    // Both objects are off, so switching on the root alone would leave the deep one inactive.
    UtilsGame::SetActive(root);
    EXPECT_TRUE(deep.IsActiveInHierarchy());

    deep.SetLayer(3);
    // Only objects on layer 3 change: the root stays on 0. Below, -1 matches no object and isn't a
    // wildcard.
    UtilsGame::ChangeObjectLayer(5, &root, 3);
    EXPECT_EQ(root.Layer(), 0);
    EXPECT_EQ(deep.Layer(), 5);
    UtilsGame::ChangeObjectLayer(7, &root, -1);
    EXPECT_EQ(deep.Layer(), 5);
    UtilsGame::SetObjectLayerByLayer(7, &root);
    // All three objects are on layer 7 now, whatever they had before.
    EXPECT_EQ(root.Layer() + deep.Layer() + near.Layer(), 21);
}

TEST(Process, FailuresNameTheCommandAndItsOutput) {
    // The text reaches echo as one argument; a shell would have split it at the semicolon.
    EXPECT_EQ(ProcessHelper::Run("echo", {"a b; c"}, ".", ProcessHelper::Exit::Wait)->Output(), "a b; c\n");
    try {
        ProcessHelper::Run("ls", {"/no such folder"}, "", ProcessHelper::Exit::Wait);
        FAIL();
    } catch (const std::exception& e) {
        EXPECT_NE(std::string(e.what()).find("command: ls /no such folder"), std::string::npos);
        // The outer exception names the command and the nested one carries the cause. Without a
        // nested one nothing would be thrown here.
        EXPECT_THROW(std::rethrow_if_nested(e), std::runtime_error);
    }
}
