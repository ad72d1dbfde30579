/*
 * Plays the adventure part through its windows: editing the formation, winning levels, changing
 * maps, exploring rooms and steering with the joystick. Tests set up the player's progress in the
 * practice world, act through clicks or direct component calls, and wait for windows or positions
 * before they check anything. Loading and walking take many frames, so those waits are part of the
 * required order. The exploration tests read the leader's place from the camera's follow target.
 */
#include "Engine/Ui/Button.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Battle/PictureStage.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Login/LoginHelper.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Model/View/CameraComponent.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

TEST(Adventure, TheFormationIsEditedByTappingAndDragging) {
    const Watched watched;
    Client client;
    client.LogIn();
    const TeamMembers before = MainTeam();
    client.Click("UIQuickBar/btnGrid/1");
    client.Click("UILevelChoose/btnEnter");
    ASSERT_TRUE(client.Shows("UIRoleTeam/LoopList/4"));

    // Dropping a hero on an occupied place swaps the two, and tapping a place empties it. Places 0
    // and 3 are therefore exchanged and 1 is empty in the saved team.
    client.Drag("UIRoleTeam/nodes/0", "UIRoleTeam/nodes/3");
    client.Click("UIRoleTeam/nodes/1");
    EXPECT_EQ(MainTeam(), before) << "a copy is edited";
    client.Click("UIRoleTeam/saveBtn");
    ASSERT_TRUE(client.Hides("UIRoleTeam"));
    EXPECT_EQ(MainTeam(), (TeamMembers{before[3], "", before[2], before[0], before[4]}));
    ComeBack(client);

    // An empty team can't fight.
    client.Click("UILevelChoose/btnEnter");
    client.Click("UIRoleTeam/foldBtn");
    client.Click("UIRoleTeam/raceGrid/1");
    client.Click("UIRoleTeam/blockBtn");
    const int ofElement = client.Count("UIRoleTeam/LoopList");
    // Place 1 was already emptied and saved above, so tapping the other four leaves nobody in the
    // team.
    for (const int place : {0, 2, 3, 4}) client.Click("UIRoleTeam/nodes/" + std::to_string(place));
    EXPECT_EQ(client.Count("UIRoleTeam/LoopList"), ofElement) << "the chosen element is kept";
    EXPECT_FALSE(client.Part("UIRoleTeam/saveBtn").Get<Engine::Button>()->IsInteractable());
    client.Click("UIRoleTeam/LoopList/0");
    // Closing without saving discards the edited copy, so place 0 still holds the hero that the
    // first edit put there.
    client.Click("UIRoleTeam/closeBtn");
    EXPECT_EQ(MainTeam()[0], before[3]);
}

TEST(Adventure, AFinishedChapterLeadsToTheNext) {
    const Watched watched;
    Client client;
    client.world.Game().Change([](Practice::Player& player) { player.Of<Practice::Levels>().passed = 1004; });
    client.LogIn();
    // The heroes are raised after the login and before the first fight, because the test needs
    // both fights to be won.
    client.world.Game().Change([](Practice::Player& player) {
        for (const role_info& hero : player.possessions.Heroes())
            player.possessions.Set(player.Hero(hero.sid()), AttrKeyDefine::LEVEL, 40);
    });
    client.Click("UIQuickBar/btnGrid/1");
    // With 1004 passed this fight is for 1005, so the next scene shown is 1-6, the last level of
    // the first map.
    FightHere(client);
    EXPECT_EQ(client.Text("UISceneName/text"), "Dusk Forest 1-6");

    // Idle rewards aren't lost after a victory.
    client.world.Game().MoveClock(std::chrono::hours(2));
    FightHere(client);
    ASSERT_TRUE(client.Shows("UILevelChoose/collectBtn"));
    const std::int64_t gold = client.Gold();
    client.Click("UILevelChoose/collectBtn");
    ASSERT_TRUE(Gets(client, "UILevelReward"));
    // Accepts 02:00 to 02:09, since the fight itself also adds some idle time.
    EXPECT_EQ(client.Text("UILevelReward/timeText").substr(0, 4), "02:0");
    client.Click("UILevelReward/collectBtn");
    // Two hours are 7200 / 5 = 1440 steps of 4 gold, or 5760. The tolerance of 500 gold equals 125
    // steps, a little over ten minutes.
    EXPECT_NEAR(static_cast<double>(client.Gold() - gold), 7200 / 5 * 4, 500);
    EXPECT_TRUE(client.Hides("UILevelChoose/collectBtn"));

    EXPECT_TRUE(client.Until([] { return MainLevelComponent::Instance().IsCurMapPass(); }));
    client.Click("UILevelChoose/btnEnter");
    // The map is clicked only after this object has gone.
    ASSERT_TRUE(client.Hides("UIWorldMap/stopInputObj"));
    client.Click("UIWorldMap/mapEnter/1");
    client.Click("UIMapInformation/enterBtn");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_EQ(MainLevelComponent::Instance().CurMap(), 2);
    EXPECT_EQ(client.Text("UISceneName/text"), "Frozen Coast 2-1");
}

TEST(Adventure, ThePlayerIsToldWhyTheNextChapterIsLocked) {
    Client client;
    client.world.Game().Change([](Practice::Player& player) { player.Of<Practice::Levels>().passed = 1006; });
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    client.Click("UILevelChoose/btnEnter");
    EXPECT_TRUE(client.Shows("UISystemTips"));
    // The button text has to change while the window stays open, without another click or login.
    client.world.Game().Change([](Practice::Player& player) { player.Set(AttrKeyDefine::PLAYER_LEVEL, 5); });
    EXPECT_TRUE(client.Until([&] { return client.Text("UILevelChoose/enterText") == "Next land"; }));
}

TEST(Adventure, TheGameStartsInTheExplorationScene) {
    Client client({.logsIn = true});
    // Set once the client exists but before the first wait, so that the login under way ends in
    // the exploration scene.
    LoginHelper::StartsInLobby = false;
    EXPECT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_TRUE(Model::CameraComponent::Instance().FollowTarget());
}

TEST(Adventure, TheTeamExploresEveryRoom) {
    Client client;
    client.LogIn();
    // The levels lie six apart, and 1001 and 1007 open the first and second maps, so a different
    // map is loaded in each round.
    for (const int level : {1001, 1007, 1013}) {
        MainLevelComponent::Instance().GotoLevel(level, LevelDefine::LEVEL_TYPE_MAIN);
        ASSERT_TRUE(client.Until([&] {
            return client.Sees("UILevelChoose") && Model::CameraComponent::Instance().FollowTarget();
        }));
        // Fetched again for each level once its scene is ready, because the rooms belong to the
        // loaded scene.
        const auto rooms = VorrimComponent::Instance().Rooms();
        EXPECT_EQ(rooms.size(), 3u);
        for (const Engine::SceneObject* room : rooms) {
            EXPECT_TRUE(client.Until([&] {
                // The follow target is looked up at every poll rather than kept. Being within 2
                // units of the room's position counts as having arrived.
                const auto& leader = Model::CameraComponent::Instance().FollowTarget()->transform;
                return (leader.Position() - room->transform.Position()).Length() < 2;
            })) << level
                << ": " << room->Name();
        }
        const auto* const air = client.app.scene.FindByName("GlobleEffectPos");
        EXPECT_TRUE(air && air->ChildCount() > 0) << level << " has fireflies, snow or embers";
    }
}

TEST(Adventure, UnreachableRoomsDoNotStopTheExploration) {
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    const auto rooms = VorrimComponent::Instance().Rooms();
    // Room 1 is moved far away after the scene has loaded. The leader must then pass it over and
    // keep going round between rooms 0 and 2.
    rooms[1]->transform.SetPosition({500, 0, 500});
    const auto arrives = [&](int room) {
        return client.Until([&] {
            const auto& leader = Model::CameraComponent::Instance().FollowTarget()->transform;
            return (leader.Position() - rooms[static_cast<std::size_t>(room)]->transform.Position())
                       .Length() < 2;
        });
    };
    for (const int room : {0, 2, 0, 2}) EXPECT_TRUE(arrives(room)) << room;
}

TEST(Adventure, TheJoystickMovesTheTeam) {
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    // The automatic exploration is paused first, so that the movement measured below comes from
    // the finger alone.
    VorrimComponent::Instance().Pasuse();
    UIComponent::Instance().HideAll();
    UIComponent::Instance().Show("UIJoyStick");
    ASSERT_TRUE(client.Shows("UIJoyStick"));
    const auto place = [] { return Model::CameraComponent::Instance().FollowTarget()->transform.Position(); };
    const Engine::Vector2 middle{375, 600};
    for (const float side : {-1.0f, 1.0f}) {
        client.finger.Press(middle);
        const Engine::Vector3 before = place();
        client.finger.Move({side * 20, 0});  // the joystick appears here
        EXPECT_TRUE(client.Sees("UIJoyStick/stickImage"));
        for (int i = 0; i < 10; ++i) client.finger.Move({side * 20, 3});
        // Multiplying by side makes one check serve both directions: going left from x = 3 to 2
        // gives -1 * -1 = 1.
        EXPECT_GT((place().x - before.x) * side, 0.2f);
        client.finger.Release();
        EXPECT_FALSE(client.Sees("UIJoyStick/stickImage"));
        const Engine::Vector3 stopped = place();
        client.Step(10);
        // Exact equality is meant: after the release the leader may not drift at all during ten
        // steps.
        EXPECT_EQ(place(), stopped);
    }
}

TEST(Adventure, AnotherSceneOrABattleCanStartWhileOneLoads) {
    Client client;
    client.LogIn();
    // The growing number of frames interrupts the loading at a different stage each round,
    // starting with none at all. Even rounds also end the scene, while odd ones let the next
    // GotoLevel() interrupt it.
    for (int frames = 0; frames < 12; ++frames) {
        MainLevelComponent::Instance().GotoLevel(1001, LevelDefine::LEVEL_TYPE_MAIN);
        client.Step(frames);
        if (frames % 2 == 0) Game::EventSystem().Run(EventIdType::EndVorrim);
    }
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    // No frame is stepped between these three calls, so the last request must win and leave level
    // 1002 loaded with no loading window.
    MainLevelComponent::Instance().GotoLevel(1001, LevelDefine::LEVEL_TYPE_MAIN);
    Game::EventSystem().Run(EventIdType::EndVorrim);
    MainLevelComponent::Instance().GotoLevel(1002, LevelDefine::LEVEL_TYPE_MAIN);
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_EQ(VorrimComponent::Instance().LevelId(), 1002);
    EXPECT_TRUE(client.Hides("UILoading"));
}
