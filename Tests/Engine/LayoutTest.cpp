/*
 * Compares the places of a box's children, written as text, with worked-out layouts. The tests
 * fill a 300 x 200 box with elements, add a group or fitter and call Places, which rebuilds the
 * layouts before it reads the rectangles. Sizes that a fitter sets are therefore read after a call
 * of Places. The last test counts passes instead.
 */
#include "Engine/Ui/LayoutGroups.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

namespace {

struct LayoutTest : UiTest {
    SceneObject& box = Element("box", canvas, {300, 200});

    // "x y width height" of each child, from the top left corner of the box.
    std::string Places(const SceneObject& parent) {
        RebuildLayouts();
        std::string text;
        const Rect around = parent.transform.LocalRect();
        parent.EachChild([&](const SceneObject& child) {
            if (!child.IsActive()) return;
            // y points up in these rectangles, so the distance from the top is the parent's upper
            // edge minus the child's.
            const Rect rect = child.transform.RectIn(parent.transform);
            for (const float number :
                 {rect.x - around.x, around.Max().y - rect.Max().y, rect.width, rect.height}) {
                text += std::to_string(std::lround(number)) + " ";
            }
            // Turns the space after the last number into a comma.
            text.back() = ',';
            text += ' ';
        });
        return text;
    }
    std::string Places() { return Places(box); }
};

}  // namespace

TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
    Element("a", box, {50, 20});
    Element("b", box, {30, 40});
    Element("hidden", box, {500, 500}).SetActive(false);
    auto& row = box.Add<HorizontalGroup>();
    row.SetPadding({10, 20, 5, 15});
    row.SetSpacing(8);
    EXPECT_EQ(Places(), "10 5 50 20, 68 5 30 40, ");
    row.SetChildAlignment(Alignment::LowerRight);
    // The row is 50 + 8 + 30 = 88 wide and ends at 300 - 20 = 280, so it begins at 192. Both lower
    // edges are at 200 - 15 = 185.
    EXPECT_EQ(Places(), "192 165 50 20, 250 145 30 40, ");
    row.SetChildHeight(ChildSize::Fill);
    row.SetChildWidth(ChildSize::Fill);
    // Each child gets half of 300 - 10 - 20 - 8, which is 131.
    EXPECT_EQ(Places(), "10 5 131 180, 149 5 131 180, ");

    row.SetEnabled(false);
    box.Child(0)->transform.SetSize({10, 10});
    // A disabled group places nothing: the first child shrinks around its old middle, 75.5 - 5 =
    // 70.5, rounded to 71.
    EXPECT_EQ(Places(), "71 90 10 10, 149 5 131 180, ");
}

TEST_F(LayoutTest, FlexibleChildrenGrowAndAllShrink) {
    auto& column = box.Add<VerticalGroup>();
    column.SetChildHeight(ChildSize::Preferred);
    for (float flexible : {0.f, 1.f, 3.f}) {
        auto& element = Element("", box, {10, 10}).Add<LayoutElement>();
        element.minimum.y = 20;
        element.preferred.y = 40;
        element.flexible.y = flexible;
    }
    // Three preferred heights of 40 leave 80 of 200, shared 0 : 1 : 3 as 0, 20 and 60.
    EXPECT_EQ(Places(), "0 0 10 40, 0 40 10 60, 0 100 10 100, ");
    box.transform.SetSize({300, 90});
    // 90 is less than the preferred 120, so the 30 above the minimum of 60 are shared: 20 + 10
    // each.
    EXPECT_EQ(Places(), "0 0 10 30, 0 30 10 30, 0 60 10 30, ");
}

TEST_F(LayoutTest, AGridWrapsItsRows) {
    for (int i = 0; i < 5; ++i) Element("", box, {1, 1});
    auto& grid = box.Add<GridGroup>();
    grid.SetCellSize({80, 50});
    grid.SetSpacing({20, 10});
    // Three columns take 3 x 80 + 2 x 20 = 280 of the 300; a fourth would need 380.
    EXPECT_EQ(Places(), "0 0 80 50, 100 0 80 50, 200 0 80 50, 0 60 80 50, 100 60 80 50, ");
    grid.SetColumns(2);
    grid.SetChildAlignment(Alignment::UpperCenter);
    EXPECT_EQ(Places(), "60 0 80 50, 160 0 80 50, 60 60 80 50, 160 60 80 50, 60 120 80 50, ");
}

TEST_F(LayoutTest, NestedFittersResizeTheirParents) {
    auto& outer = box.Add<VerticalGroup>();
    outer.SetSpacing(5);
    box.Add<ContentFitter>();
    SceneObject& row = Element("row", box, {1, 1});
    row.Add<HorizontalGroup>().SetPadding({2, 2, 2, 2});
    row.Add<ContentFitter>();
    SceneObject& cell = Element("cell", row, {30, 30});
    Element("cell", row, {40, 10});
    Element("below", box, {50, 50});
    // The row measures 2 + 30 + 40 + 2 = 74 by 2 + 30 + 2 = 34, so the next child begins at 34 + 5
    // = 39.
    EXPECT_EQ(Places(), "0 0 74 34, 0 39 50 50, ");
    EXPECT_EQ(box.transform.Size(), Vector2(74, 89));
    cell.transform.SetSize({30, 60});
    EXPECT_EQ(Places(), "0 0 74 64, 0 69 50 50, ");
    cell.Destroy();
    EXPECT_EQ(Places(), "0 0 44 14, 0 19 50 50, ");
}

TEST_F(LayoutTest, OnlyChangesCauseALayoutPass) {
    struct Counting : LayoutGroup {
        int passes = 0;
        void Measure(int axis) override { Want(axis, {}); }
        void Place(int axis) override {
            // Adds 0 for the horizontal axis and 1 for the vertical one, so a pass over both
            // counts once.
            passes += axis;
            // The last argument grows with the passes, so placing changes the child itself. That
            // must not cause another pass.
            for (SceneObject* child : PlacedChildren())
                PlaceInParent(*child, axis, 0, 7 + static_cast<float>(passes));
        }
    };
    auto& group = box.Add<Counting>();
    SceneObject& child = Element("child", box, {50, 50});
    RebuildLayouts();
    EXPECT_EQ(group.passes, 1);
    RebuildLayouts();
    EXPECT_EQ(group.passes, 1);
    // Two changes before one rebuild cost a single pass.
    child.transform.SetSize({80, 80});
    child.SetActive(false);
    RebuildLayouts();
    EXPECT_EQ(group.passes, 2);
}
