/*
 * Walks a team through exploration scenes and checks what bosses, replaced heroes and other
 * players' teams do there. Hunt enters a level with a boss and steers the leader by moving a
 * finger on the joystick, until a condition holds or the frames run out. A battle takes the scene
 * away, so tests recognise its start by the missing VorrimComponent, and references to the scene
 * or its bodies must not be used after that. The later tests change teams directly on the scene
 * and count the children of one scene object to see which bodies exist.
 */
#include "Engine/Navigation/NavAgent.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/MainLevelComponent.h"
#include "Hotfix/Adventure/Team.h"
#include "Hotfix/Adventure/TeamManagerComponent.h"
#include "Hotfix/Adventure/VorrimComponent.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Model/View/CameraComponent.h"
#include "Practice/Servers/Rules.h"
#include "Practice/Servers/Rules/ExploreRules.h"
#include "Tests/Support/Battles.h"
#include "Tests/Support/Watched.h"

using namespace Hotfix;

namespace {

// An exploration scene with a boss, in which the player controls the team.
struct Hunt {
    Hunt() : client({.picture = folder ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None}) {
        // Changed before the login, so the client starts with 1002 passed and 1003 is the next
        // level.
        client.world.Game().Change(
            [](Practice::Player& player) { player.Of<Practice::Levels>().passed = 1002; });
        client.LogIn();
        Enter();
    }

    void Enter() {
        // Without this the team would explore on its own and not wait for the joystick.
        MainLevelComponent::Instance().SetIdle(false);
        MainLevelComponent::Instance().GotoLevel(1003, LevelDefine::LEVEL_TYPE_MAIN);
        // The start window can already be there behind the loading screen, so both conditions have
        // to hold.
        EXPECT_TRUE(client.Until([&] { return client.Sees("UIStartVorrim") && !client.Sees("UILoading"); }));
        client.Step(15);
        Photograph("hunt_start");
        EXPECT_TRUE(client.Hides("UIStartVorrim"));
    }

    // Needs a running scene that already has a leader. Neither exists for certain once a battle
    // has begun or while heroes load.
    Body& Leader() const { return *VorrimComponent::Instance().Leader(); }
    float DistanceTo(const Body& boss) const { return (Leader().Position() - boss.Position()).Length(); }

    // Moves the leader along the path to `goal` with the joystick, until `condition` is true.
    bool Lead(Engine::Vector3 goal, const std::function<bool()>& condition) {
        client.finger.Press({375, 500});
        client.finger.Move({0, 20});  // the joystick appears here
        Engine::Vector2 at;
        bool done = false;
        // The condition is asked before the leader is touched. This order matters: when the
        // condition waits for the scene to end, there is no leader left in the frame in which it
        // becomes true. After 600 frames the walk is given up.
        for (int frame = 0; frame < 600 && !(done = condition()); ++frame) {
            Engine::Vector3 to;
            // Takes the first corner that is more than 0.7 away, since a nearer one is as good as
            // reached and gives no steady direction. If all are nearer, the last one remains.
            for (const Engine::Vector3 corner : Leader().Model().Get<Engine::NavAgent>()->PathTo(goal)) {
                to = corner - Leader().Position();
                if (to.Length() > 0.7f) break;
            }
            // The joystick works relative to the camera, so the camera's yaw is taken out of the
            // direction in the world.
            const float yaw = -Model::CameraComponent::Instance().GetCameraRot().y;
            to = Engine::Quaternion::FromEuler({0, yaw, 0}) * to.Normalized();
            // A finger is never completely still.
            const float trembling = frame % 2 == 0 ? 2.0f : -2.0f;
            // For the direction (0, 0, 1) the finger should be at (2, 98) in even frames and at
            // (-2, 102) in odd ones.
            const Engine::Vector2 next{to.x * 100 + trembling, to.z * 100 - trembling};
            // Move takes a difference, so `at` remembers the last offset. From (2, 98) to (-2,
            // 102) the finger moves by (-4, 4).
            client.finger.Move(next - std::exchange(at, next));
        }
        // Reached on success and on giving up alike, so the next Lead can press anew.
        client.finger.Release();
        return done;
    }

    void Photograph(const std::string& name) {
        if (folder) client.display.SavePicture(std::filesystem::path(folder) / (name + ".png"));
    }

    // Must stay above `client`: members are initialised in the order of their declaration, and the
    // client's display depends on the folder. Null means that no pictures are taken.
    const char* const folder = std::getenv("GALLERY_WINDOWS") ? nullptr : std::getenv("GALLERY");
    const Watched watched;
    Client client;
};

}  // namespace

// With GALLERY, takes pictures.
TEST(Adventure, BossesAttackAnApproachingTeam) {
    Hunt hunt;
    Client& client = hunt.client;
    ASSERT_EQ(VorrimComponent::Instance().Monsters().size(), 3u);
    // Belongs to this scene and is not used after the battle has begun. The end of the test looks
    // the monsters up again.
    const Body& boss = *VorrimComponent::Instance().Monsters().front();
    EXPECT_TRUE(boss.IsBoss());
    const Engine::Vector3 home = hunt.Leader().Position();
    // The warning ring is a child of the boss's model, so the number of children tells whether it
    // is shown.
    const int bare = boss.Model().ChildCount();
    hunt.Photograph("hunt_far");

    // The boss warns them when they come near, and attacks when they come closer.
    ASSERT_TRUE(hunt.Lead(boss.Position(), [&] { return hunt.DistanceTo(boss) < 10; }));
    EXPECT_EQ(boss.Model().ChildCount(), bare + 1) << "the warning ring";
    client.Step(40);
    hunt.Photograph("hunt_near");
    // Walking back beyond 12 is clearly outside the distance of 10 at which the ring was seen.
    ASSERT_TRUE(hunt.Lead(home, [&] { return hunt.DistanceTo(boss) > 12; }));
    EXPECT_EQ(boss.Model().ChildCount(), bare);
    // The missing component is the sign that the boss has attacked.
    ASSERT_TRUE(hunt.Lead(boss.Position(), [] { return !VorrimComponent::InstanceOrNone(); }));
    ComeBack(client);
    EXPECT_TRUE(MainLevelComponent::Instance().IsPassLevel(1003));

    // A beaten boss doesn't return.
    hunt.Enter();
    EXPECT_TRUE(VorrimComponent::Instance().Monsters().empty());
}

TEST(Adventure, ARefusedBossBattleCanBeRetried) {
    Hunt hunt;
    const auto& scene = VorrimComponent::Instance();
    const Body& boss = *scene.Monsters().front();
    const Engine::Vector3 home = hunt.Leader().Position(), lair = boss.Position();
    // Only the next battle request is refused. The second attempt below gets an ordinary answer.
    hunt.client.world.Game().Next<battle_common_level_c2s>({.code = 400});
    hunt.Lead(lair, [&] { return hunt.DistanceTo(boss) < 5; });
    // Gives the leader time to come to rest, because the positions are then compared exactly.
    hunt.client.Step(10);
    const Engine::Vector3 stopped = hunt.Leader().Position();
    hunt.client.Step(10);
    EXPECT_EQ(hunt.Leader().Position(), stopped);
    // The team has to move away first, as the boss attacks again only when it is approached anew.
    ASSERT_TRUE(hunt.Lead(home, [&] { return hunt.DistanceTo(boss) > 6; }));
    EXPECT_TRUE(hunt.Lead(lair, [] { return !VorrimComponent::InstanceOrNone(); }));
}

TEST(Adventure, ARemovedBossNoLongerAttacks) {
    Hunt hunt;
    const auto& scene = VorrimComponent::Instance();
    // A copy of the position, because the boss itself is about to be removed.
    const Engine::Vector3 lair = scene.Monsters().front()->Position();
    ASSERT_TRUE(hunt.Lead(lair, [&] { return hunt.DistanceTo(*scene.Monsters().front()) < 10; }));
    // Removed when the team is already within 10, close enough for the warning but not yet for the
    // attack.
    scene.RemoveMonsters({scene.Monsters().front()});
    EXPECT_EQ(scene.Monsters().size(), 2u);
    // Within 2 of the lair is closer than the team gets to a boss that still attacks.
    EXPECT_TRUE(hunt.Lead(lair, [&] { return (hunt.Leader().Position() - lair).Length() < 2; }));
}

TEST(Adventure, HeroesCanBeReplacedWhileTheyWalk) {
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    const auto& scene = VorrimComponent::Instance();
    const Engine::SceneObject& units = *client.app.scene.Find("Global/Unit");
    std::vector<TeamMemberData> team =
        TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllTeamMembers();
    const auto change = [&](std::vector<std::size_t> order) {
        std::vector<TeamMemberData> members;
        for (const std::size_t hero : order) {
            members.push_back(team[hero]);
            // Places count from 1, and the member has already been added when the size is read.
            // The order {3, 0, 1} therefore puts hero 3 at place 1, hero 0 at 2 and hero 1 at 3.
            members.back().Pos = static_cast<int>(members.size());
        }
        scene.ChangeTeamMember(members);
    };
    const auto isLedBy = [&](std::size_t hero) {
        return client.Until(
            [&] { return scene.Leader() && scene.Leader()->GetLook().Tid == team[hero].Tid; });
    };
    client.Step(30);
    const Engine::Vector3 place = scene.Leader()->Position();
    change({0, 1, 2, 3, 4});
    change({3, 0, 1});  // while the previous heroes still load
    ASSERT_TRUE(isLedBy(3));
    // Exactly three: heroes of the first change that finish loading late must not stay in the
    // scene.
    EXPECT_TRUE(client.Until([&] { return units.ChildCount() == 3; }));
    EXPECT_LT((scene.Leader()->Position() - place).Length(), 3) << "the new leader starts there";

    // Heroes can also be replaced while the exploration is paused. It continues after Resume.
    const Body* const stays = scene.Leader();
    scene.Pasuse();
    change({1, 3});
    ASSERT_TRUE(isLedBy(1));
    EXPECT_EQ(units.ChildCount(), 2);
    // Hero 3 is in both teams, so his body has to be kept. He merely stops being the leader.
    EXPECT_TRUE(stays->HasModel());
    // The camera has to change to the new leader even during the pause.
    EXPECT_EQ(Model::CameraComponent::Instance().FollowTarget(), &scene.Leader()->Model());
    client.Step(30);
    // The first 30 frames let everything settle. Over the next 30 a paused leader must not move at
    // all.
    const Engine::Vector3 before = scene.Leader()->Position();
    client.Step(30);
    EXPECT_EQ(scene.Leader()->Position(), before);
    scene.Resume();
    EXPECT_TRUE(client.Until([&] { return (scene.Leader()->Position() - before).Length() > 5; }));
}

TEST(Adventure, SharedScenesHaveOtherTeamsAndEndOnReconnect) {
    Client client;
    client.LogIn();
    client.Click("UIQuickBar/btnGrid/1");
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    const int level = VorrimComponent::Instance().LevelId();
    const Engine::SceneObject& units = *client.app.scene.Find("Global/Unit");
    // Counted in the player's own scene, where only his heroes stand, and used below as the size
    // of one team.
    const int heroes = units.ChildCount();
    Game::EventSystem().Run(EventIdType::ON_RECONNECTED);
    EXPECT_TRUE(VorrimComponent::Instance().Leader()) << "the player's own scene continues";

    // No message starts such a scene yet.
    Game::EventSystem().Run(EventIdType::EndVorrim);
    auto& scene = Game::Scene().AddComponent<VorrimComponent>(level, VorrimDefine::MULTI_PLAYER);
    // The task is kept so that the test can step frames until it is done.
    const auto made = scene.CreateVorrim(true);
    ASSERT_TRUE(client.Until([&] { return made.IsDone(); }));
    const int own = units.ChildCount();
    EXPECT_GT(own, heroes) << "the level's bosses are there";
    const auto team = TeamManagerComponent::Instance().GeTTeamData(TeamDefine::TEAM_MAIN).GetAllTeamMembers();
    // The second "ben" must not add another team, so three calls add only 2 * heroes bodies.
    for (const char* const player : {"anna", "ben", "ben"}) {
        const auto joined = scene.AddOneOtherTeam(player, team);
        ASSERT_TRUE(client.Until([&] { return joined.IsDone(); }));
    }
    EXPECT_EQ(units.ChildCount(), own + 2 * heroes);
    EXPECT_EQ(Model::CameraComponent::Instance().FollowTarget(), &scene.Leader()->Model());
    // Nobody called "carl" has joined, so this must change nothing. Only the team of "anna" goes.
    scene.RemoveOneOtherTeam("carl");
    scene.RemoveOneOtherTeam("anna");
    client.Step();
    EXPECT_EQ(units.ChildCount(), own + heroes);

    auto& status = *scene.SelfTeam()->GetComponent<TeamStatusSyncComponent>();
    const Engine::SceneObject& room = *scene.Rooms().front();
    // The effect is attached to the room as one more child, and hiding it has to bring back this
    // number.
    const int bare = room.ChildCount();
    status.ShowExploreEffect(*scene.Rooms().front());
    EXPECT_EQ(room.ChildCount(), bare + 1);
    status.HideExploreEffect();
    EXPECT_EQ(room.ChildCount(), bare);
    scene.SendTeamLeave();
    EXPECT_EQ(status.LastSendStatus().Status, VorrimDefine::STATUS_LEAVE);

    // Unlike the player's own scene above, a shared one ends here and the client returns to his
    // own level, with only his heroes in it.
    Game::EventSystem().Run(EventIdType::ON_RECONNECTED);
    ASSERT_TRUE(client.Shows("UILevelChoose"));
    EXPECT_FALSE(VorrimComponent::Instance().IsShared());
    EXPECT_EQ(units.ChildCount(), heroes);
}
