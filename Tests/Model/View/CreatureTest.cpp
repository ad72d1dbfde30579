/*
 * Puts one hero into an otherwise empty scene and checks its actions, its movement and the effects
 * attached to it. Callbacks append letters to a shared string, so a single comparison shows which
 * of them ran and in which order. Time advances by stepping the scene's client, and the numbers of
 * frames are chosen to fall clearly before or after the expected end of an action.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Model/View/CameraComponent.h"
#include "Model/View/EffectComponent.h"
#include "Tests/Support/CharacterScene.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Hotfix;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

// A hero in an empty scene.
struct Creatures : testing::Test {
    // The order of these members matters: the scene must exist before objects are created in it,
    // and the hero is put under the place.
    CharacterScene scene;
    SceneObject& place = SceneObject::Create("place");
    Body& hero = scene.Put({1001, Body::Kind::Hero, 1001}, place.transform);
    std::string heard;
    // The callback keeps a pointer to the fixture and a copy of the letter.
    auto Says(char letter) {
        return [this, letter] { heard += letter; };
    }
};

}  // namespace

TEST_F(Creatures, CallBackWhenAnActionEnds) {
    auto& animator = hero.Animator();
    animator.Play("attack", Says('a'));
    animator.Play("attack", Says('b'));  // ignored
    animator.Play("dance", Says('c'));   // unknown
    // The unknown action calls back at once, so "c" comes before "a". The ignored request never
    // calls back, and "b" stays missing.
    EXPECT_EQ(heard, "c");
    EXPECT_TRUE(animator.IsPlaying("attack"));
    scene.client.Step(40);
    EXPECT_EQ(heard, "ca");
    EXPECT_FALSE(animator.IsPlaying("attack"));

    // A second "hit" restarts the animation.
    animator.Play("hit", Says('d'));
    scene.client.Step(10);
    animator.Play("hit", Says('e'));
    scene.client.Step(10);
    // Without the restart, the first "hit" would be 20 frames old here. Its callback is dropped,
    // not postponed: 20 frames later only "e" has been added.
    EXPECT_EQ(heard, "ca");
    scene.client.Step(20);
    EXPECT_EQ(heard, "cae");
}

TEST_F(Creatures, ReportEveryFrameOfAnAction) {
    std::vector<int> frames;
    hero.Animator().OnAnimEventUpdate = [&](const std::string& action, int frame) {
        if (action == "attack") frames.push_back(frame);
    };
    hero.Animator().Play("attack");
    hero.Animator().SetAnimatorSpeed(3);
    scene.client.Step(20);
    // At least 24 frames are reported in 20 steps, so a single step must report several of them,
    // without gaps and starting from 0.
    ASSERT_GE(frames.size(), 24u) << "the last ones, too";
    for (std::size_t i = 0; i < frames.size(); ++i) EXPECT_EQ(frames[i], static_cast<int>(i));
}

TEST_F(Creatures, MoveInTheGivenTime) {
    auto& move = hero.Move();
    // A distance of 0.005 counts as arrived, and the callback runs before MoveToDest() returns.
    move.MoveToDest({0.005f, 0, 0}, 330, Says('a'), true, "run");
    EXPECT_EQ(heard, "a") << "already there";
    move.MoveToDest({0, 5, 3}, 330, Says('b'), true, "run");
    EXPECT_FALSE(move.IsArrived());
    scene.client.Step(5);
    // Five steps are about half of the given time, which leads halfway to z = 3. The tolerance
    // covers about one step.
    EXPECT_NEAR(hero.Position().z, 1.5f, 0.35f);
    EXPECT_EQ(heard, "a");
    scene.client.Step(8);
    EXPECT_EQ(heard, "ab");
    EXPECT_EQ(hero.Position(), Vector3(0, 0, 3)) << "the height doesn't change";
    EXPECT_TRUE(move.IsArrived());

    // Turning towards its own position does nothing.
    move.TurnImmediately(Vector3{5, 0, 3});
    const auto turned = hero.Rotation();
    // The direction would have no length here, so the rotation must stay as it is.
    move.TurnImmediately(hero.Position());
    EXPECT_EQ(hero.Rotation(), turned);
    move.Stop();
    move.MoveToDest({0, 0, 0}, 330, Says('c'), true, "run");
    move.Stop();
    scene.client.Step(20);
    EXPECT_EQ(heard, "ab") << "stopped moves don't call back";
}

TEST_F(Creatures, MoveAndDestroyAttachedEffects) {
    constexpr int blow = 100, shield = 115, unknown = 9999;
    auto& effects = Model::EffectComponent::Instance();
    place.transform.SetPosition({7, 0, 0});
    const std::int64_t first = effects.ShowEffect(blow, &place);
    ASSERT_TRUE(effects.GetEffect(first));
    EXPECT_EQ(effects.GetEffect(first)->Position(), Vector3(7, 0, 0));
    scene.client.Step(20);
    EXPECT_FALSE(effects.GetEffect(first)) << "it has ended";
    // Removing an effect that has already ended must do no harm.
    effects.RemoveEffect(first);
    // Ids are used again along with the effects, so an old id may denote a newer effect.
    EXPECT_EQ(effects.ShowEffect(blow, &hero.Model()), first) << "reused at another position";
    EXPECT_EQ(effects.GetEffect(first)->Position(), hero.Position());

    const std::int64_t worn = effects.ShowEffect(shield, &hero.Model());
    EXPECT_NE(worn, first);
    hero.InitPosAndRot({0, 0, 4}, {});
    // The effect follows within the same call, without a step in between.
    EXPECT_EQ(effects.GetEffect(worn)->Position(), Vector3(0, 0, 4));
    hero.Dispose();
    scene.client.Step(3);
    EXPECT_FALSE(effects.GetEffect(worn));

    ExpectedLog missing{"Error Effect ID is :9999"};
    // 0 stands for no effect.
    EXPECT_EQ(effects.ShowEffect(unknown, &place), 0);
}

TEST_F(Creatures, ShowEffectsAtFullSpeedAfterSlowMotion) {
    constexpr int slam = 102;
    auto& effects = Model::EffectComponent::Instance();
    const std::int64_t slow = effects.ShowEffect(slam, &place);
    // The speed is set by the kind of effect, not by the id that ShowEffect() returned. An effect
    // that is reused must not keep the 0.3.
    effects.SetEffectSpeed(slam, 0.3f);
    scene.client.Step(30);
    ASSERT_FALSE(effects.GetEffect(slow)) << "it has ended";
    const Engine::SceneObject& next = effects.GetEffect(effects.ShowEffect(slam, &place))->Object();
    EXPECT_EQ(next.GetInDescendants<Engine::ParticleSystem>()->speed, 1);
}

TEST_F(Creatures, AreMissingIfTheirModelIsUnknown) {
    ExpectedLog missing{"role_model_res 4711 has no model"};
    EXPECT_FALSE(scene.Make({4711, Body::Kind::Hero, 4711}));
}
