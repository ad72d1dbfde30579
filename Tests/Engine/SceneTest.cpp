/*
 * Runs scenes one step at a time and compares what happened with exact expectations: the order of
 * behaviour callbacks, handles after destruction, cloning, scene loads and rectangle layout. A
 * Recorder appends its label and each callback to one shared string. The fixture empties that
 * string at the start and hands it out piece by piece, so an expectation covers only what happened
 * since the previous reading. Most effects wait for app.Step(), and the tests check on both sides
 * of it.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Scene/Fields.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

std::string calls;

struct Recorder : Behaviour {
    Handle<SceneObject> target;
    std::string text = "?";
    // Cloning is expected to carry over both fields listed here: a target within the cloned tree
    // is redirected to its twin, and text is copied.
    void Describe(Fields& fields) override { fields("target", target)("text", text); }
    void Say(const char* what) { calls += text + "." + what + " "; }
    void OnCreated() override { Say("created"); }
    void OnEnabled() override { Say("enabled"); }
    void OnStart() override { Say("start"); }
    void OnFrame() override { Say("frame"); }
    void OnLateFrame() override { Say("late"); }
    void OnDisabled() override { Say("disabled"); }
    void OnDestroyed() override { Say("destroyed"); }
    void OnQuit() override { Say("quit"); }
};

struct SceneTest : testing::Test {
    Application app{{.time = Clock::Mode::Stepped}};
    SceneTest() { calls.clear(); }
    // The exchange empties the log while returning it. Some tests call this just to drop the
    // entries of their setup.
    std::string Calls() { return std::exchange(calls, {}); }
};

}  // namespace

TEST_F(SceneTest, CallbacksComeInOrder) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    SceneObject& child = SceneObject::Create("child", &parent);
    parent.Add<Recorder>().text = "p";
    child.Add<Recorder>().text = "c";
    app.Step();
    EXPECT_EQ(Calls(), "");
    // Activation calls created and enabled at once, parent before child, but start waits for the
    // next step.
    parent.SetActive(true);
    EXPECT_EQ(Calls(), "p.created p.enabled c.created c.enabled ");
    app.Step();
    EXPECT_EQ(Calls(), "p.start c.start p.frame c.frame p.late c.late ");
    child.SetActive(false);
    child.SetActive(true);
    EXPECT_EQ(Calls(), "c.disabled c.enabled ");

    // Both handles must read as empty right after Destroy(), although the disabled and destroyed
    // callbacks only arrive with the next step.
    const Handle<SceneObject> handle = &child;
    const Handle<Recorder> recorder = child.Get<Recorder>();
    parent.Destroy();
    EXPECT_FALSE(handle);
    EXPECT_FALSE(recorder);
    EXPECT_EQ(app.scene.Find("parent"), nullptr);
    EXPECT_EQ(Calls(), "");
    app.Step();
    EXPECT_EQ(Calls(), "p.disabled p.destroyed c.disabled c.destroyed ");
}

TEST_F(SceneTest, ReferencesWithinACloneAreItsOwn) {
    auto original = SceneObject::CreateTemplate("cell");
    SceneObject& inside = SceneObject::Create("inside", original.get());
    SceneObject& outside = SceneObject::Create("outside");
    original->Add<Recorder>().target = &inside;
    inside.Add<Recorder>().target = &outside;
    inside.Get<Recorder>()->text = "i";
    inside.transform.SetLocalPosition({1, 2, 3});

    SceneObject& copy = Instantiate(*original, &outside);
    EXPECT_EQ(copy.Name(), "cell(Clone)");
    SceneObject* const twin = copy.Find("inside");
    ASSERT_NE(twin, nullptr);
    EXPECT_EQ(copy.Get<Recorder>()->target, twin);
    EXPECT_EQ(twin->Get<Recorder>()->target, &outside);
    EXPECT_EQ(twin->Get<Recorder>()->text, "i");
    // The outer object stands at the origin, so the twin's world position equals the local one set
    // on the template.
    EXPECT_EQ(twin->transform.Position(), Vector3(1, 2, 3));
    EXPECT_EQ(original->Get<Recorder>()->target, &inside);
}

TEST_F(SceneTest, CallbacksMayDestroyTheirObject) {
    struct SelfDestroying : Behaviour {
        void OnFrame() override {
            // The object must stay usable until its callback returns, hence the renaming after
            // Destroy().
            Owner().Destroy();
            Owner().SetName("still here");
            throw std::runtime_error("and yet it goes on");
        }
    };
    SceneObject::Create("first").Add<SelfDestroying>();
    SceneObject::Create("second").Add<Recorder>().text = "s";
    Calls();
    const ExpectedLog expected{"and yet it goes on"};
    app.Step(2);
    // Two steps give one message: the destroyed behaviour isn't called in the second frame, and
    // its exception doesn't keep the other object from its callbacks.
    EXPECT_EQ(expected.Count(), 1);
    EXPECT_EQ(Calls(), "s.start s.frame s.late s.frame s.late ");
}

TEST_F(SceneTest, ABehaviourDisabledBeforeItsStartStartsLater) {
    struct Blocker : Behaviour {
        Handle<SceneObject> other;
        // The blocker was created first, so this runs before the other object's first start.
        void OnStart() override { other->SetActive(false); }
    };
    Blocker& blocker = SceneObject::Create("blocker").Add<Blocker>();
    SceneObject& blocked = SceneObject::Create("blocked");
    blocked.Add<Recorder>().text = "b";
    blocker.other = &blocked;
    app.Step();
    Calls();
    blocked.SetActive(true);
    app.Step();
    EXPECT_EQ(Calls(), "b.enabled b.start b.frame b.late ");
}

TEST_F(SceneTest, SceneLoadsKeepSurvivingObjectsAndQuittingCallsOnQuit) {
    SceneObject::Create("keeps").SurviveSceneLoads();
    SceneObject::Create("goes");
    app.scene.makeScene = [](const std::string& name) {
        SceneObject::Create(name).Add<Recorder>().text = "n";
    };
    app.scene.Load("new");
    // Load() only takes effect in the next step, so the old object is still found here.
    EXPECT_NE(app.scene.Find("goes"), nullptr);
    app.Step();
    EXPECT_EQ(app.scene.Find("goes"), nullptr);
    EXPECT_NE(app.scene.Find("/new/"), nullptr);
    EXPECT_NE(app.scene.FindByName("keeps"), nullptr);
    Calls();
    app.RequestQuit();
    // Three steps are asked for, but the pending quit ends them after one complete frame.
    app.Step(3);
    EXPECT_EQ(Calls(), "n.start n.frame n.late n.quit ");
}

TEST_F(SceneTest, RectanglesFollowTheirAnchors) {
    SceneObject& screen = SceneObject::Create("screen", nullptr, true);
    screen.transform.SetSize({750, 1334});
    SceneObject& panel = SceneObject::Create("panel", &screen, true);
    panel.transform.SetAnchors({0, 0}, {1, 1});
    panel.transform.SetOffsets({10, 20}, {-10, -20});
    SceneObject& button = SceneObject::Create("button", &panel, true);
    button.transform.SetAnchors({1, 0}, {1, 0});
    button.transform.SetPivot({1, 0});
    button.transform.SetAnchoredPosition({0, 0});
    // The offsets take 10 from the left and right and 20 from the top and bottom: 750 - 20 = 730
    // and 1334 - 40 = 1294.
    EXPECT_EQ(panel.transform.Size(), Vector2(730, 1294));
    // The pivot lies on the panel's lower right corner: 375 - 10 = 365 and -667 + 20 = -647.
    EXPECT_EQ(button.transform.Position(), Vector3(365, -647, 0));
    screen.transform.SetSize({1000, 1000});
    EXPECT_EQ(panel.transform.Size(), Vector2(980, 960));
    EXPECT_EQ(button.transform.WorldCorners()[2], Vector3(490, -380, 0));

    // List cells have a depth scale of zero. Points can be converted nevertheless.
    panel.transform.SetLocalScale({2, 2, 0});
    EXPECT_EQ(panel.transform.ToLocal({10, 20, 5}), Vector3(5, 10, 0));

    // Unparenting keeps the world position. The corner (490, -480) was doubled by the panel's
    // scale, which gives (980, -960).
    button.SetParent(nullptr);
    EXPECT_EQ(button.transform.Position(), Vector3(980, -960, 0));
}
