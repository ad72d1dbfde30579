/*
 * Checks the lines of text that rise over an object and the reward pieces that fly to a counter.
 * The fixture opens the lobby, puts a place for the tips in it and creates the component under
 * test there. The tests step the client by exact numbers of frames and read the active objects, so
 * they depend on how long the animations last.
 */
#include <gtest/gtest.h>

#include "Hotfix/UI/UIHelper.h"
#include "Hotfix/Widgets/UIFlyTipsComponent.h"
#include "Tests/Support/Windows.h"

using namespace Hotfix;

namespace {

// The order of the members matters, because each one is built from those above it: client, window,
// place, component.
struct FlyTips : testing::Test {
    Windows windows;
    UI& window = *Windows::Manager().Show("UILobby");
    SceneObject& place = SceneObject::Create("place", window.RootObject.Get(), true);
    UIFlyTipsComponent& tips = UIHelper::CreateComponent<UIFlyTipsComponent>(window, place);

    // Lists the texts in the order in which GetAll finds them, so a test sees which group was
    // reused and not only what is shown.
    std::string Texts(const SceneObject& below) {
        std::string texts;
        for (const Text* text : below.GetAll<Text>(Engine::Including::ActiveOnly))
            texts += text->GetText() + " ";
        return texts;
    }
    // Counts direct children only. Copies that wait for reuse are inactive and left out.
    static int ActiveChildren(const SceneObject& object) {
        int count = 0;
        object.EachChild([&](const SceneObject& child) { count += child.IsActive(); });
        return count;
    }
};

}  // namespace

TEST_F(FlyTips, AtMostTwoGroupsOfLinesRise) {
    tips.ShowMsgList({{"+1"}, {"-2", FlyTip::Loss}});
    windows.client.Step(10);
    tips.ShowMsgList({{"+3"}});
    EXPECT_EQ(Texts(place), "+1 -2 +3 ");
    windows.client.Step(5);
    // Both groups are still visible, at ages of 15 and 5 frames, so the third message takes over
    // the older one. "+4" is listed first because it now stands in the place of "+1".
    tips.ShowMsgList({{"+4"}});
    EXPECT_EQ(Texts(place), "+4 +3 ") << "the oldest group is reused";
    // This is frame 42. "+3" is 32 frames old and has ended, while "+4" is 27 frames old and still
    // visible. A reused group therefore starts its time again.
    windows.client.Step(27);
    EXPECT_EQ(Texts(place), "+4 ");
    windows.client.Step(6);
    EXPECT_EQ(Texts(place), "");
}

TEST_F(FlyTips, TipsAreDestroyedWithTheirObject) {
    SceneObject& row = SceneObject::Create("row", window.RootObject.Get(), true);
    SceneObject& other = SceneObject::Create("other", window.RootObject.Get(), true);
    tips.ShowMsg("+5", row, FlyTip::Gain);
    EXPECT_EQ(Texts(row), "+5 ");
    // The tip lives below the row and goes with it. The next tip shows that the component doesn't
    // reuse or touch the destroyed one.
    row.Destroy();
    tips.ShowMsg("+6", other, FlyTip::Gain);
    EXPECT_EQ(Texts(other), "+6 ");
    tips.ClearAllTween();
    EXPECT_EQ(Texts(other), "");
    // Clearing must not leave the component unusable, so one more tip is shown and given time to
    // end by itself.
    tips.ShowMsg("+7", other, FlyTip::Gain);
    windows.client.Step(35);
    EXPECT_EQ(Texts(other), "");
}

TEST_F(FlyTips, RewardsFlyToTheirCounter) {
    SceneObject& chest = SceneObject::Create("chest", window.RootObject.Get(), true);
    SceneObject& counter = SceneObject::Create("counter", window.RootObject.Get(), true);
    SceneObject& air = SceneObject::Create("air", window.RootObject.Get(), true);
    counter.transform.SetLocalPosition({200, 500, 0});
    tips.ShowFlyEffect(chest, counter, air, FlyBoom::Large);
    EXPECT_EQ(ActiveChildren(air), 12);
    bool pulsed = false;
    // Starts far above the value expected below, so the check fails if no piece comes near the
    // counter.
    float nearest = 1000;
    // Pulse and arrival last only a few frames and can't be seen at the end, so both are collected
    // in each frame.
    for (int frame = 0; frame < 70; ++frame) {
        windows.client.Step();
        pulsed |= counter.transform.LocalScale().x < 1;
        air.EachChild([&](const SceneObject& piece) {
            const auto way = piece.transform.Position() - counter.transform.Position();
            nearest = std::min(nearest, std::hypot(way.x, way.y));
        });
    }
    EXPECT_TRUE(pulsed);
    EXPECT_LT(nearest, 0.01f);
    EXPECT_EQ(ActiveChildren(air), 0);
    EXPECT_EQ(counter.transform.LocalScale().x, 1);

    // A smaller flight needs 6 of the 12 copies. It is cleared after 10 frames, while the pieces
    // are still under way, and the copies stay as inactive children.
    tips.ShowFlyEffect(chest, counter, air, FlyBoom::Little);
    EXPECT_EQ(ActiveChildren(air), 6);
    windows.client.Step(10);
    tips.ClearAllFly();
    EXPECT_EQ(ActiveChildren(air), 0);
    EXPECT_EQ(air.ChildCount(), 12) << "the copies of the first flight are reused";
}
