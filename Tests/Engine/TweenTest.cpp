/*
 * Runs tweens and sequences on a stepped clock, where a frame lasts 1/30 of a second, and checks
 * the values and callbacks after an exact number of frames. The fixture has one object that owns
 * the tweens, a number that they read and write through two lambdas, and a list that callbacks
 * append to. A test creates tweens, steps the application and compares both. Nothing moves between
 * steps, so a duration of 0.1 means three frames.
 */
#include <gtest/gtest.h>

#include "Engine/Animation/Tween.h"
#include "Engine/Core/Application.h"
#include "Engine/Ui/Image.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

TEST(Eases, FollowTheirFormulas) {
    const struct {
        Ease ease;
        float early, late;  // at 0.3 and 0.65
    } cases[] = {
        {Ease::Unset, 0.30000f, 0.65000f},      {Ease::Linear, 0.30000f, 0.65000f},
        {Ease::InSine, 0.10899f, 0.47750f},     {Ease::OutSine, 0.45399f, 0.85264f},
        {Ease::InOutSine, 0.20611f, 0.72700f},  {Ease::InQuad, 0.09000f, 0.42250f},
        {Ease::OutQuad, 0.51000f, 0.87750f},    {Ease::InOutQuad, 0.18000f, 0.75500f},
        {Ease::InCubic, 0.02700f, 0.27463f},    {Ease::OutCubic, 0.65700f, 0.95713f},
        {Ease::InOutCubic, 0.10800f, 0.82850f}, {Ease::InQuart, 0.00810f, 0.17851f},
        {Ease::OutQuart, 0.75990f, 0.98499f},   {Ease::InOutQuart, 0.06480f, 0.87995f},
        {Ease::InQuint, 0.00243f, 0.11603f},    {Ease::OutQuint, 0.83193f, 0.99475f},
        {Ease::InOutQuint, 0.03888f, 0.91597f}, {Ease::InExpo, 0.00781f, 0.08839f},
        {Ease::OutExpo, 0.87500f, 0.98895f},    {Ease::InOutExpo, 0.03125f, 0.93750f},
        {Ease::InCirc, 0.04606f, 0.24007f},     {Ease::OutCirc, 0.71414f, 0.93675f},
        {Ease::InOutCirc, 0.10000f, 0.85707f},  {Ease::InElastic, -0.00391f, 0.04419f},
        {Ease::OutElastic, 0.87500f, 0.99448f}, {Ease::InOutElastic, -0.01563f, 0.93750f},
        {Ease::InBack, -0.08020f, 0.02300f},    {Ease::OutBack, 0.90713f, 1.09261f},
        {Ease::InOutBack, -0.07883f, 1.01923f}, {Ease::InBounce, 0.06937f, 0.07359f},
        {Ease::OutBounce, 0.68062f, 0.83266f},  {Ease::InOutBounce, 0.04500f, 0.84031f},
    };
    // The table is rounded to five digits, hence the tolerance: InQuad gives 0.3² = 0.09 and 0.65²
    // = 0.4225. At 0 and 1 the results must be exact, also for eases that overshoot in between.
    for (const auto& [ease, early, late] : cases) {
        const int id = static_cast<int>(ease);
        EXPECT_NEAR(Evaluate(ease, 0.3f), early, 2e-5f) << id;
        EXPECT_NEAR(Evaluate(ease, 0.65f), late, 2e-5f) << id;
        EXPECT_EQ(Evaluate(ease, 0), 0) << id;
        EXPECT_EQ(Evaluate(ease, 1), 1) << id;
    }
    EXPECT_FLOAT_EQ(Curve()(0.25f), 0.15625f);  // 3t² − 2t³
}

class Tweens : public testing::Test {
protected:
    // Declared first, so that the application exists before the object is created and until the
    // other members are gone.
    Application app{{.time = Clock::Mode::Stepped}};
    SceneObject& object = SceneObject::Create("object");
    float value = 10;
    std::vector<std::string> told;

    // Reads and writes `value` through `this`. `end` is the value to arrive at, not a distance.
    Tween To(float end, float seconds) {
        return TweenValue(
            object, [this] { return value; }, [this](float v) { value = v; }, end, seconds);
    }
    std::function<void()> Tell(std::string what) {
        return [this, what = std::move(what)] { told.push_back(what); };
    }
    using Told = std::vector<std::string>;
};

TEST_F(Tweens, FullTurnsAndShakes) {
    Transform& place = object.transform;
    place.SetLocalEulerAngles({0, 0, 90});
    // The end is absolute: from 90 to -720 are 810 degrees in 27 frames. Four frames lead to 90 -
    // 120 = -30, which reads as 330. Twelve more add a full turn and read the same.
    TweenTurns(object, {0, 0, -720}, 0.9f);  // 30 degrees a frame
    app.Step(4);
    EXPECT_NEAR(place.LocalEulerAngles().z, 330, 0.01f);
    app.Step(12);
    EXPECT_NEAR(place.LocalEulerAngles().z, 330, 0.01f) << "one turn later";

    place.SetLocalPosition({1, 2, 3});
    ShakePosition(object, {.seconds = 1, .strength = 0.5f, .vibrato = 8});
    ShakeScale(object, {.seconds = 1, .strength = 0.5f, .vibrato = 8, .randomness = 0});
    float early = 0, late = 0;
    // A shake of one second has 30 frames. The loop covers the first 29 and compares the largest
    // distance of both halves, because a shake must fade out. The strength limits each axis, not
    // the length of the vector.
    for (int frame = 1; frame < 30; ++frame) {
        app.Step();
        const Vector3 away = place.LocalPosition() - Vector3{1, 2, 3};
        for (const float axis : {away.x, away.y, away.z}) EXPECT_LE(std::abs(axis), 0.5f);
        float& most = frame < 15 ? early : late;
        most = std::max(most, away.Length());
    }
    EXPECT_GT(early, 0.2f);
    EXPECT_GT(early, late);
    // The thirtieth frame ends both shakes. They must leave no remainder, so the comparison is
    // exact.
    app.Step();
    EXPECT_EQ(place.LocalPosition(), (Vector3{1, 2, 3}));
    EXPECT_EQ(place.LocalScale(), (Vector3{1, 1, 1}));

    // The object is moved in every frame, so the shake must be an offset to its current place. One
    // that returned to the place where it began would pull x back towards 1. The shake ends after
    // 15 frames, and the rest of the loop shows that nothing lingers.
    ShakePosition(object, {.seconds = 0.5f, .strength = 0.2f});
    for (int x = 1; x < 20; ++x) {  // a camera on its path
        place.SetLocalPosition({static_cast<float>(x), 0, 0});
        app.Step();
        EXPECT_NEAR(place.LocalPosition().x, x, 0.2f);
    }
}

TEST_F(Tweens, GoFromTheCurrentValueToTheirEnd) {
    const struct {
        const char* name;
        std::function<void(Tween&)> set;
        std::vector<float> values;  // after each of the first frames of a tween from 10 to 16 in 3 frames
        int completedIn;            // the frame, from 1; 0: not yet
    } cases[] = {
        {"plain", [](Tween&) {}, {12, 14, 16, 16}, 3},
        {"ease", [](Tween& t) { t.SetEase(Ease::InQuad); }, {10.6667f, 12.6667f, 16}, 3},
        {"own ease", [](Tween& t) { t.SetEase([](float) { return 0.5f; }); }, {13, 13, 16}, 3},
        {"delay", [](Tween& t) { t.SetDelay(2 / 30.0f); }, {10, 10, 12, 14, 16}, 5},
        {"loops", [](Tween& t) { t.SetLoops(2, LoopType::Restart); }, {12, 14, 10, 12, 14, 16}, 6},
        {"going on", [](Tween& t) { t.SetLoops(2); }, {12, 14, 16, 18, 20, 22, 22}, 6},
        {"for ever", [](Tween& t) { t.SetLoops(-1); }, {12, 14, 16, 18, 20, 22, 24}, 0},
        {"paused", [](Tween& t) { t.Pause(); }, {10, 10}, 0},
    };
    // A plain tween adds 2 in each frame. InQuad yields 10 + 6 · (1/3)² = 10.6667 after the first.
    // The constant ease stays at 13, yet the last frame still sets 16. With Restart, the third
    // frame shows 10, the start of the second loop, and not 16. Without a type, the second loop
    // continues from 16 to 22.
    for (const auto& [name, set, values, completedIn] : cases) {
        value = 10;
        int frame = 0, completed = 0;
        Tween tween = To(16, 0.1f);
        set(tween);
        tween.OnComplete([&] { completed = frame; });
        for (const float expected : values) {
            ++frame;
            app.Step();
            EXPECT_NEAR(value, expected, 1e-3f) << name << ", frame " << frame;
        }
        EXPECT_EQ(completed, completedIn) << name;
        EXPECT_EQ(tween.IsComplete(), completedIn > 0) << name;
        // Tweens that are paused or loop for ever are still alive here. They would go on writing
        // `value` in the next case, and their callbacks refer to variables of this iteration.
        tween.Kill();
    }
}

TEST_F(Tweens, StartInTheNextStepAndReadTheStartValueAfterTheDelay) {
    // Even a tween without a duration leaves the value alone until the next step.
    To(20, 0).OnComplete(Tell("at once"));
    EXPECT_EQ(value, 10);
    app.Step();
    EXPECT_EQ(value, 20);
    EXPECT_EQ(told, Told{"at once"});

    To(40, 0.1f).SetDelay(0.1f);
    app.Step(2);
    // Changes the value during the delay of three frames. The fourth frame is the first that
    // moves: 10 + 30 / 3 = 20. A start value read at creation would give 26.67.
    value = 10;
    app.Step(2);
    EXPECT_NEAR(value, 20, 1e-3f);
}

TEST_F(Tweens, FollowTheTimeScaleUnlessTheyAreUnscaled) {
    app.clock.timeScale = 0.5f;
    float other = 0;
    To(16, 0.2f);
    TweenValue(
        object, [&] { return other; }, [&](float v) { other = v; }, 6, 0.2f)
        .SetUnscaled();
    // Two frames are a third of 0.2 seconds, but at half speed only a sixth: 10 + 6 / 6 = 11,
    // against 6 / 3 = 2 for the unscaled tween.
    app.Step(2);
    EXPECT_NEAR(value, 11, 1e-3f);
    EXPECT_NEAR(other, 2, 1e-3f);
    app.clock.timeScale = 0;
    app.Step(10);
    EXPECT_NEAR(value, 11, 1e-3f);
    EXPECT_EQ(other, 6);
}

TEST_F(Tweens, CanBeKeptAndPlayedForwardAndBackward) {
    // Without Keep, a tween couldn't be relied on after its end; this one is played again several
    // times.
    Tween tween = To(16, 0.1f).Keep().OnComplete(Tell("end"));
    app.Step(5);
    tween.PlayBackward();
    app.Step();
    EXPECT_NEAR(value, 14, 1e-3f);
    tween.PlayForward();
    app.Step();
    EXPECT_EQ(told, (Told{"end", "end"}));
    // Arriving at the start counts as an end too, so the callback runs a third time.
    Tween::PlayAllBackward(object);
    app.Step(5);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(told.size(), 3u);

    // Restart writes the start value at once, without waiting for the delay. Of the two steps
    // after it, one is spent on the delay and one moves to 12.
    tween.SetDelay(1 / 30.0f);
    value = 99;
    tween.Restart();
    EXPECT_EQ(value, 10);  // the start value that was read
    app.Step(2);
    EXPECT_NEAR(value, 12, 1e-3f);
    tween.KillCompleted();
    EXPECT_EQ(value, 16);
    EXPECT_EQ(told.size(), 4u);
    // Once killed, a tween can't be revived, even if it was kept.
    tween.Restart();
    app.Step(3);
    EXPECT_EQ(value, 16);
}

TEST_F(Tweens, EndSilentlyWithTheirObject) {
    Tween killed = To(16, 0.1f).OnComplete(Tell("killed"));
    killed.Kill();
    auto& image = object.Add<Image>();
    TweenAlpha(image, 0, 0.1f).OnComplete(Tell("image"));
    app.Step();
    // The tween belongs to the component, so it ends with it although the object lives on.
    image.Destroy();
    object.SetActive(false);  // doesn't stop tweens
    To(16, 0.1f).OnComplete(Tell("inactive"));
    app.Step(3);
    EXPECT_EQ(told, Told{"inactive"});
    const Tween last = To(0, 0.1f).OnComplete(Tell("destroyed"));
    object.Destroy();
    // The handle may still be asked after its object is gone, and the answer is right before the
    // next step.
    EXPECT_FALSE(last.IsRunning());
    app.Step(5);
    EXPECT_EQ(told.size(), 1u);
    EXPECT_EQ(value, 16);
}

TEST_F(Tweens, CompletionCallbacksMayDoAnything) {
    const ExpectedLog expected("The completion callback of a tween failed: no");
    // All four tweens end in the same step, in the order of creation. The exception is logged and
    // doesn't keep the third from running. That one destroys the object, which ends the fourth as
    // well as the new tween of the first, so the value stays at 16.
    To(16, 0).OnComplete([this] {
        // A new tween moves for the first time in the next step.
        To(20, 0).OnComplete(Tell("next"));
        told.push_back("first");
    });
    To(16, 0).OnComplete([] { throw std::runtime_error("no"); });
    To(16, 0).OnComplete([this] { object.DestroyImmediately(); });
    To(30, 0).OnComplete(Tell("never"));
    app.Step();
    EXPECT_EQ(told, Told{"first"});
    app.Step();
    EXPECT_EQ(told, Told{"first"});
    EXPECT_EQ(value, 16);
}

TEST_F(Tweens, MoveOneAxisAndLeaveTheOthers) {
    SceneObject& child = SceneObject::Create("child", &object);
    object.transform.SetLocalPosition({0, 100, 0});
    TweenPosition(child, 1, 130, 0.1f);
    TweenLocalPosition(child, 0, 6, 0.1f);
    app.Step();
    // Overwrites all axes in the middle of the movement. Both tweens still reach their ends and z
    // keeps the 5. The world height 130 is 30 relative to the parent at 100.
    child.transform.SetLocalPosition({2, -90, 5});
    app.Step(2);
    EXPECT_EQ(child.transform.LocalPosition(), (Vector3{6, 30, 5}));
}

TEST_F(Tweens, TurnTheShortestWay) {
    const struct {
        float from, to, middle;
    } cases[] = {{350, 10, 0}, {10, 350, 0}, {0, 180, 90}, {90, 270, 180}, {270, 90, 0}, {30, 390, 30}};
    // Each turn takes two frames, so the first step shows the middle. From 350 to 10 it passes 0.
    // Half turns go towards larger angles: 270 to 90 passes 360. From 30 to 390 nothing moves.
    for (const auto& [from, to, middle] : cases) {
        object.transform.SetLocalEulerAngles({0, 0, from});
        TweenRotation(object, {0, 0, to}, 2 / 30.0f);
        app.Step();
        const float now = object.transform.LocalEulerAngles().z;
        // The remainder makes 359.999 and 0 close neighbours.
        EXPECT_NEAR(std::remainder(now - middle, 360.0f), 0, 1e-2f) << from << " to " << to;
        app.Step();
    }
}

TEST_F(Tweens, SequencesPlayInOrderOfTime) {
    Sequence sequence(object);
    // Inserted out of order on purpose: the times decide, not the calls. The second tween starts
    // at 0.06, where the first has ended, and its end at 0.1 determines the value.
    sequence.Insert(0.1f, Tell("0.1"))
        .Insert(0, To(16, 0.06f).OnComplete(Tell("tween")))
        .Insert(0.02f, Tell("0.02"))
        .Insert(0.06f, To(30, 0.04f))
        .OnComplete(Tell("all"));
    app.clock.timeScale = 10;  // one step passes everything
    app.Step();
    EXPECT_EQ(told, (Told{"0.02", "tween", "0.1", "all"}));
    EXPECT_EQ(value, 30);
    EXPECT_TRUE(sequence.IsComplete());
    // The sequence has already reported its end, so this must not report it again.
    sequence.KillCompleted();
    EXPECT_EQ(told.size(), 4u);
}

TEST_F(Tweens, KillCompletedMovesSequencesToTheirEnds) {
    const auto make = [&] {
        value = 10;
        Sequence sequence(object);
        sequence.Insert(0, To(16, 1).OnComplete(Tell("tween")))
            .Insert(0.5f, To(20, 1))
            .Insert(0.2f, Tell("callback"))
            .OnComplete(Tell("all"));
        app.Step(2);
        return sequence;
    };
    // After two frames, neither the inner callback nor the end of the first tween has been
    // reached. The jump sets the final value, but skips both and calls only the sequence's own
    // callback.
    make().KillCompleted();
    EXPECT_EQ(value, 20);
    EXPECT_EQ(told, Told{"all"});
    Sequence sequence = make();
    sequence.Kill();
    const float there = value;
    app.Step(60);
    EXPECT_EQ(value, there);
    EXPECT_EQ(told.size(), 1u);
}

}  // namespace
