/*
 * Drives models, animations, the camera, effects and scene changes directly, with no battle behind
 * them. CharacterScene enters a map, and movements, clips and loading advance only while it films
 * or its client steps. The tests therefore start something, let time pass, and then look at
 * positions, callbacks and loaded bundles. Scene changes run asynchronously, and a later one
 * overtakes an earlier one that is still under way.
 */
#include <gtest/gtest.h>
#include <malloc.h>

#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/ResComponent.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Hotfix/Stage/CreatureModelComponent.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/MapComponent.h"
#include "Tests/Support/CharacterScene.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using Engine::SceneObject;
using Engine::Vector3;

TEST(Stage, HeroesRunAttackAndDie) {
    CharacterScene court;
    Model::Map* const map = court.EnterGrove();
    ASSERT_TRUE(map);
    EXPECT_FLOAT_EQ(Model::MapComponent::Instance().Process(), 1);
    // Looks up a place by its path in the map's configuration. The path has to exist, since the
    // result is dereferenced at once.
    const auto anchor = [&](std::string_view path) -> const Engine::Transform& {
        return map->GetConfigTransform(path)->transform;
    };
    auto& camera = Model::CameraComponent::Instance();
    const SceneObject& places = *PrefabHelper::LoadPrefab("Team1Location6v1");
    std::vector<Body*> team;
    for (const auto& [hero, place] : {std::pair(1001, "front/1"), {1002, "front/2"}, {1005, "back/3"}}) {
        team.push_back(&court.Put({hero, Body::Kind::Hero, hero}, places.Find(place)->transform));
        EXPECT_TRUE(team.back()->Get("weapon")) << "who fights holds a weapon";
    }
    Body* const boss = &court.Put(CreatureFactory::Monster(1), anchor("BossBattlePos"));
    EXPECT_TRUE(boss->IsBoss());
    team.push_back(boss);
    court.Film(9);

    Body& knight = *team[0];
    const Vector3 home = knight.Position();
    // Counted instead of flagged, so that a callback that runs twice is noticed as well.
    int arrived = 0, struck = 0, back = 0;
    knight.Move().MoveToDest(
        anchor("BossBattlePos/1").Position(), 330, [&] { ++arrived; }, true, "run");
    court.Film(12);
    EXPECT_EQ(arrived, 1);
    EXPECT_LT((knight.Position() - anchor("BossBattlePos/1").Position()).Length(), 0.01f);

    auto& effects = Model::EffectComponent::Instance();
    knight.Move().TurnImmediately(boss->Position());
    knight.Animator().Play("attack", [&] { ++struck; });
    court.Film(9, 2);
    EXPECT_NE(effects.ShowEffect(100, &boss->PartPoint(6)), 0);
    boss->GetComponent<CreatureModelComponent>()->Flash(6);
    boss->Animator().Play("hit");
    camera.Record(Model::CameraComponent::BATTLE_START_POSE);
    // Taken just before the shake. The camera has to be elsewhere while it shakes, and afterwards
    // at exactly this position again, or repeated shakes would make it drift.
    const Vector3 eye = camera.MainCamera()->Owner().transform.Position();
    camera.ShakeCamera(0.25f, 0.3f, 12);
    court.Film(3, 1);
    EXPECT_NE(camera.MainCamera()->Owner().transform.Position(), eye);
    court.Film(20);
    EXPECT_EQ(struck, 1);
    EXPECT_EQ(camera.MainCamera()->Owner().transform.Position(), eye);

    // The way back overlaps with the boss's attack, a death and an ultimate skill, so the movement
    // has to finish while other units are animated.
    knight.Move().MoveToDest(
        home, 330, [&] { ++back; }, true, "run");
    boss->Animator().Play("attack");
    court.Film(17);
    effects.ShowEffect(102, &team[2]->Model());
    team[2]->Animator().Play("die");
    team[1]->Animator().Play("ulti_skill");
    effects.ShowEffect(111, &team[1]->Model());
    court.Film(32, 4);
    EXPECT_EQ(back, 1);
    effects.ShowEffect(118, &team[2]->Model());
    team[2]->HideInCamera();
    court.Film(20, 4);
    court.Save("stage.png");

    for (Body* const body : team) body->Dispose();
    // The bodies are gone from the scene and their bundles unloaded only after some frames, not
    // necessarily within Dispose.
    court.client.Step(3);
    EXPECT_EQ(Engine::Application::Current().scene.Find("Global/Unit")->ChildCount(), 0);
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("boss_morgrath"));
}

TEST(Stage, HeroesFindAPathThroughAScene) {
    CharacterScene court;
    const Model::Map* const map = court.Enter({"dusk_road", "dusk_forest"});
    ASSERT_TRUE(map);
    const auto place = [&](std::string_view path) -> const Engine::Transform& {
        return map->GetConfigTransform(path)->transform;
    };
    Body& knight = court.Put({1001, Body::Kind::Hero, 1001}, place("TeamBornPos/born"));
    const Engine::Transform& eye = place("TeamBornPos/born/InitCamera");
    auto& camera = Model::CameraComponent::Instance();
    camera.Init(eye.Position(), eye.EulerAngles(), 46, 500);
    camera.SetFollowTarget(&knight.Model(), true);

    const Vector3 goal = place("BossBornPos/room0").Position();
    // The length of the direct way, as a lower bound for the walk. The tenth taken off below
    // allows for a stop up to 1.5 before the goal and for corners that are cut off because the
    // position is read only once per filmed piece.
    const float straight = (goal - knight.Position()).Length();
    Vector3 last = knight.Position();
    float walked = 0;
    bool arrived = false;
    knight.Move().MoveToDest(goal, [&] { arrived = true; });
    // Ends after 50 pieces, so a knight that gets stuck fails the test instead of blocking it.
    for (int i = 0; i < 50 && !arrived; ++i) {
        court.Film(4, 4);
        walked += (knight.Position() - last).Length();
        last = knight.Position();
    }
    EXPECT_TRUE(arrived);
    EXPECT_LT((knight.Position() - goal).Length(), 1.5f);
    EXPECT_GT(walked, straight * 0.9f);
    court.Save("walk.png");
    knight.Dispose();
}

TEST(Stage, ChangingScenesDoesntLeak) {
    CharacterScene court;
    // Ends in the empty scene, so the states before and after any number of rounds can be
    // compared.
    const auto round = [&] {
        ASSERT_TRUE(court.Enter({"Grove", "battle_grove"}));
        ASSERT_TRUE(court.Enter({"Empty", ""}));
        court.client.Step(2);
    };
    // Counts the behaviours below all roots, not the objects that carry them.
    const auto objects = [] {
        std::size_t count = 0;
        for (const SceneObject* root : Engine::Application::Current().scene.Roots()) {
            count += root->GetAll<Engine::Behaviour>().size();
        }
        return count;
    };
    ASSERT_TRUE(court.Enter({"dusk_road", "dusk_forest"}));
    // A first round before measuring, so that whatever is loaded once and then kept already
    // belongs to the values compared below.
    round();
    const std::string bundles = Model::ResourcesComponent::Instance().DebugString();
    const std::size_t before = objects(), memory = mallinfo2().uordblks;
    // A round makes two changes, so there are 100 rounds. A failed ASSERT within the lambda leaves
    // only the lambda, which is why the loop asks for failures itself.
    for (int changes = 0; changes < 200 && !HasFailure(); changes += 2) round();
    EXPECT_EQ(Model::ResourcesComponent::Instance().DebugString(), bundles);
    EXPECT_EQ(objects(), before);
    if (!CharacterScene::Folder()) {  // graphics drivers cache memory
        // 64 KiB over 200 changes is about 327 bytes for each, so even a small leak per change
        // exceeds it.
        EXPECT_LT(mallinfo2().uordblks, memory + 64 * 1024);
    }
}

TEST(Stage, FailedAndReplacedSceneChangesReturnNoScene) {
    CharacterScene court;
    {
        // The messages are expected only in this block; the scene changes further down have to do
        // without them.
        ExpectedLog missing{"nowhere.bundle can't be loaded"}, expected{"The scene can't be changed"};
        EXPECT_FALSE(court.Enter({"Nowhere", ""}));
    }
    auto& scenes = Model::MapComponent::Instance();
    auto first = scenes.StartChange({"Grove", "battle_grove"});
    court.client.Step();
    EXPECT_TRUE(court.Enter({"Empty", ""}));
    // Gives the overtaken change time to finish, so that a scene or bundle it brings in late would
    // be noticed below.
    court.client.Step(30);
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(scenes.CurMap()->SceneName, "Empty");
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("Grove"));
    // The first scene may appear while the bundles of the second are still being loaded.
    for (int frames = 0; frames < 10; ++frames) {
        // Waiting 0 to 9 frames lets the second change arrive at different stages of the first.
        const auto overtaken = scenes.StartChange({"Grove", ""});
        court.client.Step(frames);
        EXPECT_TRUE(court.Enter({"dusk_road", "dusk_forest"}));
        EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("Grove")) << frames;
    }
}

TEST(Stage, SceneChangesReportTheirProgress) {
    CharacterScene court;
    auto& scenes = Model::ComponentFactory::Create<Model::SceneChangeComponent>();
    const auto enter = [&](const char* name) {
        // The lambda captures nothing and takes its values as parameters on purpose. A coroutine
        // keeps its parameters in its own frame, whereas captures belong to the lambda object,
        // which is destroyed at the end of this statement while the task still runs. The component
        // is passed by reference and has to outlive the task.
        return [](Model::SceneChangeComponent& scenes, std::string name) -> Engine::Task<bool> {
            co_return co_await scenes.ChangeSceneAsync(name);
        }(scenes, name);
    };
    EXPECT_EQ(scenes.Process(), 0);
    auto overtaken = enter("Empty"), last = enter("Empty");
    // The second call has ended the first one immediately, so its result can be read without a
    // single frame in between.
    EXPECT_FALSE(overtaken.await_resume());
    EXPECT_TRUE(court.client.Until([&] { return last.IsDone(); }));
    EXPECT_TRUE(last.await_resume());
    // This component counts up to 100, while the progress of MapComponent ends at 1.
    EXPECT_EQ(scenes.Process(), 100);
    scenes.Dispose();
}
