/*
 * Drives the stage without a battle: maps are entered, creatures are loaded and moved, effects and
 * a camera shake are played, and what was loaded must be gone again afterwards. Court starts a
 * client, clears its windows and turns asynchronous loads into plain calls by waiting for them in
 * the client's Until. The tests let time pass by stepping frames, mostly through Film, and then
 * check positions, callbacks, remaining objects and loaded bundles.
 */
#include <gtest/gtest.h>

#include "Engine/Async/Task.h"
#include "Engine/Render/Snapshot.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Res/ResComponent.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Hotfix/Stage/CreatureModelComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/UI/UIComponent.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Model/View/MapComponent.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/Client.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

// The court of the first chapter, without a battle. With GALLERY it is filmed.
class Court {
public:
    // Without a folder the display kind is None, and Film and Save leave out their picture work.
    // Folder is static, so it can be called here before any member is constructed.
    Court() : client({.picture = Folder() ? Engine::Display::Kind::Offscreen : Engine::Display::Kind::None}) {
        client.Start();
        client.Step();
        // Hotfix and Model each have their own UI manager, so both are cleared.
        UIComponent::Instance().HideAll();
        Model::UIComponent::Instance().RemoveAll();
    }
    // GALLERY_WINDOWS takes precedence: if it is set, even to an empty text, the result is null
    // and GALLERY is ignored.
    static const char* Folder() { return std::getenv("GALLERY_WINDOWS") ? nullptr : std::getenv("GALLERY"); }

    // Gives the map that is current once the change is done. After a failed first change that is
    // null, which the tests use as the sign of failure.
    Model::Map* Enter(Model::MapData data) {
        auto change = Model::MapComponent::Instance().StartChange(std::move(data));
        client.Until([&] { return change.IsDone(); });
        return Model::MapComponent::Instance().CurMap();
    }
    Body* Make(Body::Look look) {
        auto made = CreatureFactory::CreateAsync(look);
        Body* body = nullptr;
        // The coroutine takes all it needs as parameters, because those are kept in its frame,
        // while captures would live in the lambda object. It writes through a pointer to the local
        // body, so Make has to wait for it before returning.
        const auto keep = [](Engine::Task<Body*> task, Body** into) -> Engine::Task<> {
            *into = co_await task;
        };
        auto kept = keep(std::move(made), &body);
        client.Until([&] { return kept.IsDone(); });
        return body;
    }
    void Film(int frames, int every = 3) {
        for (int i = 0; i < frames; ++i) {
            client.Step();
            // The client steps whether or not pictures are taken, so the timing in frames is the
            // same with and without a folder. With 9 frames and every = 3, pictures are taken at i
            // = 0, 3 and 6.
            if (!Folder() || i % every != 0) continue;
            const Engine::Bitmap picture = client.display.Picture();
            film.Add(std::to_string(++shown), picture);
            // The count has already been raised for this picture, so numbers 1, 14, 27 and so on
            // are also saved on their own.
            if (shown % 13 == 1) {
                SavePng(picture,
                        std::filesystem::path(Folder()) / ("stage" + std::to_string(shown) + ".png"));
            }
        }
    }
    void Save(const char* name) {
        if (Folder()) film.Save(client.app, client.display, std::filesystem::path(Folder()) / name, 8);
    }

    Client client;

private:
    ContactSheet film;
    // Runs on over all calls of Film, so no label or file name occurs twice.
    int shown = 0;
};

}  // namespace

TEST(Stage, HeroesRunStrikeAndFallBeforeABoss) {
    Court court;
    Model::Map* const map = court.Enter({"Grove", "battle_grove"});
    ASSERT_TRUE(map);
    EXPECT_FLOAT_EQ(Model::MapComponent::Instance().Process(), 1);
    // The return type is spelled out because a lambda without it would return a copy of the
    // Transform.
    const auto anchor = [&](std::string_view path) -> const Engine::Transform& {
        return map->GetConfigTransform(path)->transform;
    };
    auto& camera = Model::CameraComponent::Instance();
    camera.Init(anchor("BattleInitCamera").Position(), anchor("BattleInitCamera").EulerAngles(), 34, 200);

    const SceneObject& places = *PrefabHelper::LoadPrefab("Team1Location6v1");
    std::vector<Body*> team;
    // The order matters: later steps pick by index. 1001 becomes team[0], who runs and strikes,
    // 1002 team[1], and 1005 team[2], who dies.
    for (const int hero : {1001, 1002, 1005}) {
        Body* const body = court.Make({hero, Body::Kind::Hero, hero});
        ASSERT_TRUE(body);
        EXPECT_TRUE(body->Get("weapon")) << "who fights holds a weapon";
        const auto& place = places.Find(hero == 1001   ? "front/1"
                                        : hero == 1002 ? "front/2"
                                                       : "back/3")
                                ->transform;
        body->InitPosAndRot(place.Position(), place.Rotation());
        team.push_back(body);
    }
    Body* const boss = court.Make(CreatureFactory::Monster(1));
    ASSERT_TRUE(boss && boss->IsBoss());
    boss->InitPosAndRot(anchor("BossBattlePos").Position(), anchor("BossBattlePos").Rotation());
    // The boss joins the list as team[3], so the loops that show and finally dispose the bodies
    // include it.
    team.push_back(boss);
    for (Body* const body : team) {
        body->Animator().SetAnimatorController(true);
        body->ShowInCamera();
        body->Animator().PlayWithTrans("idle");
    }
    court.Film(9);

    Body& knight = *team[0];
    const Vector3 home = knight.Position();
    // Counters instead of flags, so that a callback that is called twice also fails the comparison
    // with 1.
    int arrived = 0, struck = 0, back = 0;
    knight.Move().MoveToDest(
        anchor("BossBattlePos/1").Position(), 330, [&] { ++arrived; }, true, "run");
    court.Film(12);
    EXPECT_EQ(arrived, 1);
    EXPECT_LT((knight.Position() - anchor("BossBattlePos/1").Position()).Length(), 0.01f);

    auto& effects = Model::EffectComponent::Instance();
    knight.Move().TurnImmediately(boss->Position());
    knight.Animator().Play("attack", [&] { ++struck; });
    effects.ShowEffect(110, &knight.Model());
    court.Film(9, 2);
    EXPECT_NE(effects.ShowEffect(100, &boss->PartPoint(6)), 0);
    boss->GetComponent<CreatureModelComponent>()->Flash(6);
    boss->Animator().Play("hit");
    camera.Record(Model::CameraComponent::BATTLE_START_POSE);
    // The pose before the shake. Three frames into it the camera must be elsewhere, and 20 frames
    // later exactly here again, so a shake may leave no offset behind.
    const Vector3 eye = camera.MainCamera()->Owner().transform.Position();
    camera.ShakeCamera(0.25f, 0.3f, 12);
    court.Film(3, 1);
    EXPECT_NE(camera.MainCamera()->Owner().transform.Position(), eye);
    court.Film(20);
    // The strike has had 9 + 3 + 20 = 32 frames to finish.
    EXPECT_EQ(struck, 1);
    EXPECT_EQ(camera.MainCamera()->Owner().transform.Position(), eye);

    knight.Move().MoveToDest(
        home, 330, [&] { ++back; }, true, "run");
    boss->Animator().Play("attack");
    court.Film(17);
    effects.ShowEffect(102, &team[2]->Model());
    team[2]->Animator().Play("die");
    team[1]->Animator().Play("ulti_skill");
    effects.ShowEffect(111, &team[1]->Model());
    court.Film(32, 4);
    // The way home began 17 + 32 = 49 frames ago.
    EXPECT_EQ(back, 1);
    effects.ShowEffect(118, &team[2]->Model());
    team[2]->HideInCamera();
    court.Film(20, 4);
    court.Save("stage.png");

    // Disposing the bodies must be enough to empty the Unit node and to release the boss's bundle.
    // Both are checked three frames later.
    for (Body* const body : team) body->Dispose();
    court.client.Step(3);
    EXPECT_EQ(Engine::Application::Current().scene.Find("Global/Unit")->ChildCount(), 0);
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("boss_morgrath"));
}

TEST(Stage, FromSceneToSceneNothingStaysBehind) {
    Court court;
    // A failed assertion returns only from this lambda, which is why the loop below asks
    // HasFailure before it starts another round.
    const auto round = [&] {
        ASSERT_TRUE(court.Enter({"Grove", "battle_grove"}));
        ASSERT_TRUE(court.Enter({"Empty", ""}));
        court.client.Step(2);
    };
    // Counts the Behaviours found from the scene's roots, not the scene objects themselves.
    const auto objects = [] {
        std::size_t count = 0;
        for (const SceneObject* root : Engine::Application::Current().scene.Roots()) {
            count += root->GetAll<Engine::Behaviour>().size();
        }
        return count;
    };
    // The first round sets the baseline, so whatever stays loaded after a first visit is not held
    // against the ten rounds that follow.
    round();
    const std::string bundles = Model::ResourcesComponent::Instance().DebugString();
    const std::size_t before = objects();
    for (int i = 0; i < 10 && !HasFailure(); ++i) round();
    EXPECT_EQ(Model::ResourcesComponent::Instance().DebugString(), bundles);
    EXPECT_EQ(objects(), before);
}

TEST(Stage, AChangeThatFailsOrIsOvertakenEndsWithoutAScene) {
    Court court;
    {
        // Both messages have to be expected before the change starts. The block ends the
        // expectation before the second half of the test.
        ExpectedLog missing{"nowhere.bundle can't be loaded"}, expected{"The scene can't be changed"};
        EXPECT_FALSE(court.Enter({"Nowhere", ""}));
    }
    auto& scenes = Model::MapComponent::Instance();
    auto first = scenes.StartChange({"Grove", "battle_grove"});
    // One step lets the first change get under way before Enter starts the one that overtakes it.
    // The first must still come to an end, but without replacing the newer map or keeping its
    // bundle.
    court.client.Step();
    EXPECT_TRUE(court.Enter({"Empty", ""}));
    court.client.Step(30);
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(scenes.CurMap()->SceneName, "Empty");
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("Grove"));
}
