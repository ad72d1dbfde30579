/*
 * Simulates a finger and a mouse wheel on a viewport 400 wide and 500 high, and checks how plain
 * scroll views and recycling lists move their content. ScrollTest supplies viewport and content,
 * and ListTest adds a list whose cells are named after their item index. A test typically fills
 * the list, moves it by input or by call, steps the application and compares the names of the
 * visible cells. The counters made and bound show whether cells are reused rather than created.
 */
#include "Engine/Ui/Button.h"
#include "Engine/Ui/LayoutGroups.h"
#include "Engine/Ui/RecyclingView.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

namespace {

// The members are initialized in order of declaration, so the viewport must come before the
// content, which is created inside it.
struct ScrollTest : UiTest {
    SceneObject& viewport = Element("viewport", canvas, {400, 500});
    SceneObject& content = Element("content", viewport, {400, 1000});

    ScrollTest() {
        // Anchor and pivot both lie on the upper edge, so the anchored y is the distance scrolled:
        // 0 at the top and 1000 - 500 = 500 at the end.
        content.transform.SetAnchors({0.5f, 1}, {0.5f, 1});
        content.transform.SetPivot({0.5f, 1});
        content.transform.SetAnchoredPosition({0, 0});
    }
    float Scrolled() const { return content.transform.AnchoredPosition().y; }
};

struct ListTest : ScrollTest {
    RecyclingView& list = viewport.Add<RecyclingView>();
    std::unique_ptr<SceneObject> cell = SceneObject::CreateTemplate("cell", true);
    int made = 0, bound = 0;

    ListTest() {
        list.SetContent(&content);
        cell->transform.SetSize({300, 100});
        // The template is inactive and Seen() skips inactive objects, so cells only show up there
        // once the list has activated them.
        cell->SetActive(false);
        list.SetTemplate(cell.get());
        list.onNewCell.Add([this](SceneObject&) { ++made; });
        list.bind = [this](SceneObject& object, int index) {
            object.SetName(std::to_string(index));
            ++bound;
        };
    }
    // Returns the names of the visible cells, from top to bottom.
    std::string Seen() const {
        std::string text;
        const Rect view = viewport.transform.LocalRect();
        content.EachChild([&](const SceneObject& object) {
            const Rect rect = object.transform.RectIn(viewport.transform);
            // The margin of half a unit leaves out cells that merely touch an edge of the
            // viewport, whatever the rounding.
            if (object.IsActiveInHierarchy() && rect.Max().y > view.y + 0.5f &&
                rect.y < view.Max().y - 0.5f) {
                text += object.Name() + " ";
            }
        });
        return text;
    }
    void Fill(int count, int offset = 0) {
        list.SetItemCount(count);
        list.Refill(offset);
    }
};

}  // namespace

TEST_F(ScrollTest, DraggingFlickingAndSpringingBack) {
    auto& view = viewport.Add<ScrollView>();
    view.SetContent(&content);
    int clicks = 0;
    TouchArea("button", content, {400, 900}).Add<Button>().onClick.Add([&] { ++clicks; });
    app.Step();
    std::vector<int> heard;
    // Positions are kept as whole percentages, where 100 is the top and 0 the end. Scrolling 100
    // of 500 is heard as 80.
    view.onMoved.Add([&](Vector2 position) { heard.push_back(ToInt(position.y * 100 + 0.5f)); });

    finger.Press(viewport);
    finger.Move({0, 100});
    EXPECT_FLOAT_EQ(Scrolled(), 0);  // the movement that starts the drag doesn't count
    finger.Move({0, 100});
    EXPECT_FLOAT_EQ(Scrolled(), 100);
    EXPECT_EQ(heard, std::vector{80});
    // Holding still for ten steps lets the speed of the drag fade, so the release doesn't become a
    // flick.
    for (int i = 0; i < 10; ++i) app.Step();
    finger.Release();
    app.Step(30);
    EXPECT_NEAR(Scrolled(), 100, 5);  // held still before the release
    EXPECT_EQ(clicks, 0);

    finger.Drag(viewport, {0, 150}, 3);
    const float letGo = Scrolled();
    app.Step(10);
    EXPECT_GT(Scrolled(), letGo + 50);
    // A touch must stop the gliding content at once.
    finger.Press(viewport);
    const float stopped = Scrolled();
    app.Step(5);
    EXPECT_FLOAT_EQ(Scrolled(), stopped);
    finger.Release();

    view.SetPosition({0, 1});
    EXPECT_NEAR(Scrolled(), 0, 0.01f);
    finger.Press(viewport);
    finger.Move({0, -20});
    // Beyond the top the content follows with resistance: a pull of 300 moves it by more than 100
    // but less than 250.
    finger.Move({0, -300});
    EXPECT_LT(Scrolled(), -100);
    EXPECT_GT(Scrolled(), -250);
    finger.Release();
    app.Step(30);
    EXPECT_NEAR(Scrolled(), 0, 0.1f);

    // The content is moved behind the view's back. The view must notice and report 1 - 400 / 500 =
    // 20 percent, once in two steps.
    content.transform.SetAnchoredPosition({0, 400});
    heard.clear();
    app.Step(2);
    EXPECT_EQ(heard, std::vector{20});
    view.SetEnabled(false);
    finger.Drag(viewport, {0, 150});
    EXPECT_FLOAT_EQ(Scrolled(), 400);
}

TEST_F(ListTest, TheWheelScrollsTheListUnderThePointer) {
    Fill(20);
    const auto roll = [&](Vector2 point, float notches) {
        input.Move(point);
        input.Roll({0, notches});
        app.Step(40);
    };
    roll(Finger::Middle(viewport), -3);
    // Six names mean that the top edge cuts through a cell: three notches move the list by more
    // than 300 but less than 400.
    EXPECT_EQ(Seen(), "3 4 5 6 7 8 ");
    roll({5, 5}, -3);
    EXPECT_EQ(list.FirstVisible(), 3) << "the pointer is beside the list";
    roll(Finger::Middle(viewport), 10);
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    roll(Finger::Middle(viewport), -100);
    EXPECT_EQ(Seen(), "15 16 17 18 19 ");
}

TEST_F(ListTest, OnlyVisibleCellsExist) {
    Fill(1'000'000);
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    EXPECT_EQ(made, 5);
    for (int i = 0; i < 20; ++i) finger.Drag(viewport, {0, 300}, 3);
    EXPECT_GT(list.FirstVisible(), 50);
    // Five cells fill the viewport and a sixth is needed while the edges cut through cells. The
    // limit of seven allows one spare.
    EXPECT_LE(made, 7);
    list.ScrollTo(500'000, RecyclingView::Jump);
    EXPECT_EQ(Seen(), "500000 500001 500002 500003 500004 ");
    finger.Press(viewport);
    finger.Move({0, -20});
    finger.Move({0, -130});
    // The first 20 only start the drag. The next 130 bring back one whole cell and part of
    // another, so six are visible.
    EXPECT_EQ(Seen(), "499998 499999 500000 500001 500002 500003 ");
    finger.Release();
    list.SetPosition({0, 0});
    app.Step(20);
    EXPECT_EQ(Seen(), "999995 999996 999997 999998 999999 ");
    EXPECT_LE(made, 7);
}

TEST_F(ListTest, RefillAndRebindShowTheRightItems) {
    Fill(20, 18);
    // Starting at item 18 would leave a gap below item 19, so the list stops with its end at the
    // lower edge.
    EXPECT_EQ(Seen(), "15 16 17 18 19 ");
    list.reverse = true;
    // In reverse the offset counts from the last item and fixes the lower edge: 19 - 4 = 15 is the
    // lowest cell.
    list.Refill(4);
    EXPECT_EQ(Seen(), "11 12 13 14 15 ");
    list.Refill(19);
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    list.reverse = false;
    list.Refill(7);
    EXPECT_EQ(list.FirstVisible(), 7);

    bound = 0;
    list.Rebind();
    EXPECT_EQ(bound, 5);
    EXPECT_EQ(list.FirstVisible(), 7);
    const float read = list.CellOf(9)->transform.Position().y;
    list.SetItemCount(17);
    // Three items were removed at the front, so the old item 9 is now 6 and must not move on the
    // screen.
    list.Rebind(3);
    EXPECT_EQ(Seen(), "4 5 6 7 8 ");
    EXPECT_EQ(list.CellOf(6)->transform.Position().y, read);
    // The first visible item would become 4 - 6 = -2, so the list goes back to its start.
    list.Rebind(6);
    EXPECT_EQ(Seen(), "0 1 2 3 4 ") << "some of the visible items were removed";
    list.SetItemCount(20);
    list.Refill(7);
    list.SetItemCount(9);
    list.Rebind();
    EXPECT_EQ(Seen(), "4 5 6 7 8 ");
    list.SetItemCount(2);
    list.Rebind();
    EXPECT_EQ(Seen(), "0 1 ");
    list.SetItemCount(0);
    list.Rebind();
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(content.ChildCount(), 0);
    Fill(20);
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    EXPECT_LE(made, 6);

    // Each step covers 100 units, one cell, so four steps lead to item 4.
    list.ScrollTo(10, 3000);
    app.Step(4);
    EXPECT_EQ(list.FirstVisible(), 4);
    canvas.SetActive(false);  // covered while it is scrolling
    app.Step(10);
    canvas.SetActive(true);
    app.Step(10);
    EXPECT_EQ(list.FirstVisible(), 10);
    list.ScrollTo(19, 3000);
    app.Step(10);
    EXPECT_EQ(Seen(), "15 16 17 18 19 ");
}

TEST_F(ListTest, CellsFollowTheLayoutGroupOfTheContent) {
    auto& grid = content.Add<GridGroup>();
    grid.SetCellSize({120, 90});
    grid.SetSpacing({10, 10});
    grid.SetPadding({5, 5, 20, 40});
    grid.SetColumns(3);
    Fill(14);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 9 10 11 12 13 ");
    const Rect fifth = content.Child(4)->transform.RectIn(viewport.transform);
    // Item 4 is in the second column and row. Its left edge is 5 + 120 + 10 from the content's,
    // and its lower edge is 20 + 90 + 10 + 90 below the top.
    EXPECT_EQ(fifth.Min(), Vector2(-200 + 5 + 130, 250 - 20 - 190));
    EXPECT_EQ(fifth.Size(), Vector2(120, 90));
    Fill(31, 30);
    // Eleven rows are 1150 high with padding, so the view begins at 650. Row six, with items 18 to
    // 20, spans 620 to 710 and is the first one visible.
    EXPECT_EQ(Seen(), "18 19 20 21 22 23 24 25 26 27 28 29 30 ");
    EXPECT_FLOAT_EQ(content.Child(12)->transform.RectIn(viewport.transform).y, -250 + 40);
    finger.Drag(viewport, {0, -4000}, 20);
    app.Step(60);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 9 10 11 12 13 14 ");
}

TEST_F(ListTest, CellsMayDifferInSize) {
    list.bind = [](SceneObject& object, int index) {
        object.SetName(std::to_string(index));
        object.transform.SetSize({300, index % 2 ? 50.0f : 200.0f});
    };
    content.Add<VerticalGroup>().SetSpacing(10);
    Fill(100);
    EXPECT_EQ(Seen(), "0 1 2 3 ");
    finger.Press(viewport);
    finger.Move({0, 20});
    finger.Move({0, 220});
    // Items 0 to 4 begin at 0, 210, 270, 480 and 540. At 220 item 0 has left the view, and item 4
    // has entered it.
    EXPECT_EQ(Seen(), "1 2 3 4 ");
    content.Child(0)->transform.SetSize({300, 250});
    app.Step();
    finger.Release();
    Fill(100, 99);
    EXPECT_EQ(Seen(), "96 97 98 99 ");
}

TEST_F(ListTest, AListOutlivesItsContent) {
    Fill(20, 5);
    finger.Press(viewport);
    finger.Move({0, 20});
    // The content disappears in the middle of a drag. The calls that follow must cope without it
    // until other content is set.
    content.Destroy();
    finger.Move({0, 20});
    finger.Release();
    EXPECT_EQ(list.FirstVisible(), 0);
    list.SetPosition({0, 0});
    list.SetEnabled(false);
    list.SetEnabled(true);
    list.Rebind();
    SceneObject& other = Element("other", viewport, {400, 100});
    list.SetContent(&other);
    list.Refill();
    EXPECT_EQ(other.ChildCount(), 5);
}

TEST_F(ListTest, ABindingMayFailRefillOrCloseTheList) {
    const ExpectedLog expected{"item 2"};
    bool refill = true;
    list.bind = [&](SceneObject& object, int index) {
        object.SetName(std::to_string(index));
        if (index == 2) throw std::runtime_error("no such item");
        // The refill is requested while the list is still binding. It must wait, since the first
        // five items are still expected after Fill(). Once it runs, binding item 12 destroys the
        // list from within.
        if (index == 3 && std::exchange(refill, false)) list.Refill(10);
        if (index == 12) viewport.Destroy();
    };
    Fill(100);
    EXPECT_EQ(Seen(), "0 1 2 3 4 ");
    app.Step(3);
    EXPECT_EQ(app.scene.Find("Canvas/viewport"), nullptr);
}
