/*
 * Plays clips from a small controller on an object with a panel and an icon, and checks the values
 * that the tracks leave in transforms and components. The clock is stepped, so time passes only
 * through app.Step, at 1/30 s a step, and the expected values can be calculated. Evaluate(0)
 * applies the current state without letting time pass. The last test loads broken clips and checks
 * the log instead.
 */
#include <gtest/gtest.h>

#include "Engine/Animation/Animator.h"
#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Application.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Image.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

// Keys are "time: value" in seconds, separated by bars. A track without a path animates the
// animator's own object. No object is called "gone": such a track must not disturb the others.
constexpr const char* controllerXml = R"(<controller default="Idle">
  <clip name="Idle" loop="true"> <move rotation="0: 0 | 0.4: 40"/> </clip>
  <clip name="UIShow">
    <move scale="0: 0.5 | 0.1: 1" Image.enabled="0: false | 0.1: true"/>
    <move path="panel" pos="0: 0, 90 | 0.3: 0, 0" alpha="0: 0 | 0.2: 1" active="0: true"/>
    <move path="panel/icon" color="0: #000000 | 0.1: #FFFFFF"/>
    <move path="gone" alpha="0: 1"/>
  </clip>
  <clip name="Nothing" length="1"/>
  <clip name="Normal"/> <clip name="Disabled"/>
</controller>)";

// The members are initialized in this order, and Add needs the bundle, the object and the panel.
// The animator must therefore stay last.
class Animators : public testing::Test {
protected:
    Application app{{.time = Clock::Mode::Stepped}};
    std::unique_ptr<Bundle> bundle =
        Bundle::FromBytes("animations", PackBundle({{"common.xml", controllerXml}}));
    SceneObject& object = SceneObject::Create("object", nullptr, true);
    SceneObject& panel = SceneObject::Create("panel", &object, true);
    Animator& animator = Add();

    Animator& Add() {
        object.Add<Image>();
        panel.Add<OpacityGroup>();
        SceneObject::Create("icon", &panel, true).Add<Image>();
        auto& added = object.Add<Animator>();
        added.SetController(bundle->Get<AnimatorController>("common"));
        return added;
    }
    // Idle turns by 40 degrees in 0.4 s, so a step at normal speed adds 10/3 degrees.
    float Angle() const { return object.transform.LocalEulerAngles().z; }
};

TEST_F(Animators, ApplyAllTracksOfTheirClip) {
    // Starts inactive, to show that the `active` track switches the panel on.
    panel.SetActive(false);
    animator.Play("UIShow");
    animator.Evaluate(0);
    EXPECT_EQ(object.transform.LocalScale(), (Vector3{0.5f, 0.5f, 0.5f}));
    EXPECT_FALSE(object.Get<Image>()->IsEnabled());
    EXPECT_TRUE(panel.IsActive());
    EXPECT_EQ(panel.Get<OpacityGroup>()->alpha, 0);
    // 0.1 s: alpha is halfway to its key at 0.2 s, and y has gone a third of the way from 90 to 0,
    // to 60. The icon has reached white, the default color.
    app.Step(3);
    EXPECT_EQ(object.transform.LocalScale(), (Vector3{1, 1, 1}));
    EXPECT_TRUE(object.Get<Image>()->IsEnabled());
    EXPECT_NEAR(panel.Get<OpacityGroup>()->alpha, 0.5f, 1e-5f);
    EXPECT_NEAR(panel.transform.AnchoredPosition().y, 60, 1e-3f);
    EXPECT_EQ(panel.Child(0)->Get<Image>()->GetColor(), Color{});
    app.Step(6);
    EXPECT_EQ(panel.transform.AnchoredPosition().y, 0);

    const AnimatorState state = animator.State();
    EXPECT_EQ(state.name, "UIShow");
    EXPECT_FLOAT_EQ(state.length, 0.3f);
    EXPECT_GE(state.normalizedTime, 1);
    // Now 18 steps, 0.6 s, or twice the length of 0.3 s: the time runs on after the end, although
    // the clip doesn't loop.
    app.Step(9);
    EXPECT_NEAR(animator.State().normalizedTime, 2, 1e-4f);
    // A clip that has ended no longer changes any objects.
    panel.Get<OpacityGroup>()->alpha = 0.3f;
    app.Step();
    EXPECT_EQ(panel.Get<OpacityGroup>()->alpha, 0.3f);
}

TEST_F(Animators, PlayStatesAtTheirSpeed) {
    // Nothing was played yet: the controller's default state runs by itself.
    app.Step(3);
    EXPECT_NEAR(Angle(), 10, 1e-3f);
    animator.Play("Unknown");
    EXPECT_EQ(animator.State().name, "Idle");
    animator.Play("Idle");  // restarts
    // Without the restart, the angle would be 20 after six steps.
    app.Step(3);
    EXPECT_NEAR(Angle(), 10, 1e-3f);
    // 12 steps are 0.4 s, one full loop. With the 0.1 s before, that is 0.5 / 0.4 = 1.25 lengths.
    app.Step(12);
    EXPECT_NEAR(Angle(), 10, 1e-3f);  // one loop later
    EXPECT_NEAR(animator.State().normalizedTime, 1.25f, 1e-4f);
    // The start is a fraction of the length: 0.5 is 0.2 s, or 20 degrees.
    animator.Play("Idle", 0, 0.5f);
    animator.Evaluate(0);
    EXPECT_NEAR(Angle(), 20, 1e-3f);

    animator.speed = 0;
    app.Step(3);
    EXPECT_NEAR(Angle(), 20, 1e-3f);
    animator.speed = 2;
    // Speed 2 and time scale 0.5 cancel out, so three steps add the usual 10 degrees.
    app.clock.timeScale = 0.5f;
    app.Step(3);
    EXPECT_NEAR(Angle(), 30, 1e-3f);
    // Leaves out the time scale but not the speed: one step is now 2/30 s, or 20/3 degrees.
    animator.unscaled = true;
    app.Step();
    EXPECT_NEAR(Angle(), 30 + 20.0f / 3, 1e-3f);
}

TEST_F(Animators, KeepTheirStateWhileDisabledAndRestartWithTheirObject) {
    animator.Play("Nothing");
    animator.SetEnabled(false);
    app.Step(5);
    EXPECT_EQ(animator.State().normalizedTime, 0);
    // Play and Evaluate work on a disabled animator; just its time stands still. Enabling it again
    // keeps the state, unlike activating its object, which returns to the default state.
    animator.Play("Idle", 0, 0.5f);
    animator.Evaluate(0);
    EXPECT_NEAR(Angle(), 20, 1e-3f);
    animator.SetEnabled(true);
    EXPECT_EQ(animator.State().normalizedTime, 0.5f);

    animator.Play("Nothing");
    object.SetActive(false);
    app.Step(5);
    EXPECT_EQ(animator.State().normalizedTime, 0);
    object.SetActive(true);
    EXPECT_EQ(animator.State().name, "Idle");

    // The controller goes with its bundle. The animator must notice this, and Play must do no harm
    // without one.
    bundle.reset();
    app.Step(2);
    EXPECT_EQ(animator.State().name, "");
    animator.Play("Idle");
    EXPECT_EQ(object.Add<Animator>().State().name, "");
}

TEST_F(Animators, PlayTheStateOfTheirButton) {
    auto& button = object.Add<Button>();
    button.transition = Transition::Animation;
    // The button plays the state by name on the animator of its own object. Both clips are empty,
    // so the name is all there is to check.
    button.SetInteractable(false);
    EXPECT_EQ(animator.State().name, "Disabled");
    button.SetInteractable(true);
    EXPECT_EQ(animator.State().name, "Normal");
}

TEST_F(Animators, ErrorsInClipsAreLogged) {
    const struct {
        const char* move;
        const char* line;
    } cases[] = {
        {R"(scale="0.5")", "'0.5' isn't a valid animation of 'scale'"},
        {R"(scale="0.2: 1 | 0: 2")", "isn't a valid animation"},
        {R"(scale="0: 1, 2, 3, 4")", "isn't a valid animation"},
        {R"(pos="")", "isn't a valid animation"},
        {R"(colour="0: #FFFFFF")", "isn't a valid animation"},
        {R"(enabled="0: true")", "isn't a valid animation"},
        {R"(ease="Fast" alpha="0: 1")", "'Fast' isn't a valid value for 'ease'"},
    };
    // A broken track costs one log line, and the controller still loads. The cases include a key
    // without a time, times that go backwards, four numbers for a scale, and a field without its
    // component.
    for (const auto& [move, line] : cases) {
        const ExpectedLog expected(line);
        const std::string xml =
            std::string("<controller><clip name='a'><move ") + move + "/></clip></controller>";
        const auto made = Bundle::FromBytes("broken", PackBundle({{"c.xml", xml}}));
        EXPECT_NE(made->Get<AnimatorController>("c"), nullptr);
        EXPECT_EQ(expected.Count(), 1) << move;
    }
}

}  // namespace
