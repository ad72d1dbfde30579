/*
 * Drives controls with simulated fingers and keys and checks the events that arrive, in their
 * order. Relays and listeners append short words to one string in the fixture, and Said() returns
 * and empties it, so a check covers what has happened since the previous one. A touch goes to the
 * topmost object at its point and from there to the nearest ancestor that handles it, and a press
 * may turn into a drag of another ancestor. The later tests edit text in a focused input and
 * compare it with what its label shows.
 */
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/TextInput.h"
#include "Engine/Ui/Toggle.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

namespace {

// Records the events that it receives.
struct Relay : Behaviour, PointerHandler {
    std::string* said = nullptr;
    bool presses = true, drags = true;
    // Relies on the order of PointerKind: kinds up to Click belong to a press, later ones to a
    // drag.
    bool Handles(PointerKind kind) const override { return kind <= PointerKind::Click ? presses : drags; }
    void Say(const char* what) { *said += Owner().Name() + "." + what + " "; }
    void OnPointerDown(const PointerEvent&) override { Say("down"); }
    void OnPointerUp(const PointerEvent&) override { Say("up"); }
    void OnPointerExit(const PointerEvent&) override { Say("exit"); }
    void OnPointerClick(const PointerEvent&) override { Say("click"); }
    void OnBeginDrag(const PointerEvent&) override { Say("begin"); }
    void OnDrag(const PointerEvent& event) override {
        Say("drag");
        dragged += event.movement;
    }
    void OnEndDrag(const PointerEvent&) override { Say("end"); }
    Vector2 dragged;
};

struct ControlsTest : UiTest {
    std::string said;
    std::string Said() { return std::exchange(said, {}); }
    Relay& AddRelay(SceneObject& object, bool presses, bool drags) {
        auto& relay = object.Add<Relay>();
        relay.said = &said;
        relay.presses = presses;
        relay.drags = drags;
        return relay;
    }
    Button& AddButton(std::string name, SceneObject& parent, Vector2 place = {}) {
        auto& button = TouchArea(std::move(name), parent, {100, 60}, place).Add<Button>();
        // Logs the bare name, without a dot, so that a button's click can be told from a relay's.
        button.onClick.Add([this, &button] { said += button.Owner().Name() + " "; });
        return button;
    }
};

}  // namespace

TEST_F(ControlsTest, ASecondFingerIsIgnoredOrCancelsTheClick) {
    SceneObject& cell = TouchArea("cell", canvas, {200, 100});
    AddRelay(cell, true, false);
    // Without multi-touch the second finger is ignored, and the first one still clicks. With it,
    // the second finger ends the press at once with an up event, and the later release says
    // nothing more.
    for (const bool zooms : {false, true}) {
        app.device.multiTouch = zooms;
        input.Touch(1, Finger::Middle(cell));
        finger.Press(cell);
        input.Touch(2, Vector2{10, 10});
        app.Step(2);
        EXPECT_EQ(Said(), zooms ? "cell.down cell.up " : "cell.down ");
        input.Touch(2, std::nullopt);
        input.Touch(1, std::nullopt);
        finger.Release();
        EXPECT_EQ(Said(), zooms ? "" : "cell.up cell.click ");
    }
}

TEST_F(ControlsTest, APressGoesToTheNearestHandler) {
    SceneObject& list = TouchArea("list", canvas, {400, 400});
    SceneObject& cell = TouchArea("cell", list, {200, 100});
    SceneObject& icon = TouchArea("icon", cell, {50, 50});
    AddRelay(list, false, true);
    AddRelay(cell, true, false);

    finger.Click(icon);
    EXPECT_EQ(Said(), "cell.down cell.up cell.click ");
    finger.Press(icon);
    // A drag begins somewhere between 7.1 and 14.1 units of movement: {5, 5} isn't enough, twice
    // that is. The cell then gets its up event without a click, since the list takes over.
    finger.Move({5, 5});
    EXPECT_EQ(Said(), "cell.down ");
    finger.Move({5, 5});
    EXPECT_EQ(Said(), "cell.up list.begin list.drag ");
    app.Step(3);
    finger.Move({100, 0});
    finger.Release();
    EXPECT_EQ(Said(), "list.drag list.end ");

    // An object that handles drags itself also keeps the press. Wait first, or it is ignored as a double tap.
    app.Step(9);
    Relay& own = AddRelay(icon, true, true);
    // 20 to the side stays within the icon, whose half width is 25, so the release still clicks.
    // 300 leaves it, which adds an exit and costs the click.
    finger.Drag(icon, {20, 0}, 1);
    EXPECT_EQ(Said(), "icon.down icon.begin icon.drag icon.up icon.click icon.end ");
    finger.Drag(icon, {0, 300}, 1);
    EXPECT_EQ(Said(), "icon.down icon.exit icon.begin icon.drag icon.up icon.end ");
    EXPECT_EQ(own.dragged, Vector2(20, 300));

    // An object that is deactivated during a press receives no further events.
    finger.Press(icon);
    icon.SetActive(false);
    finger.Release();
    EXPECT_EQ(Said(), "icon.down ");
}

TEST_F(ControlsTest, OnlyTheTopmostObjectIsTouched) {
    Button& below = AddButton("below", canvas);
    SceneObject& popup = TouchArea("popup", canvas, {300, 300});
    // The popup has no handler, yet it keeps touches from what lies behind it.
    finger.Click(below.Owner());
    EXPECT_EQ(Said(), "");
    popup.Get<Area>()->receivesTouches = false;
    finger.Click(below.Owner());
    EXPECT_EQ(Said(), "below ");

    SceneObject& clip = Element("clip", canvas, {40, 40}, {200, 200});
    clip.Add<ClipArea>();
    Button& inside = AddButton("inside", clip, {40, 0});
    // The button spans x 190 to 290 from the canvas's middle, and the clip area shows 180 to 220.
    // 215 lies in both; the button's own middle, at 240, is cut off.
    finger.Click({375 + 215, 667 + 200});
    EXPECT_EQ(Said(), "inside ");
    finger.Click(inside.Owner());
    EXPECT_EQ(Said(), "");
    // Out of the camera's view.
    below.Owner().transform.SetLocalPosition({0, 0, 9999999});
    finger.Click({375, 667});
    EXPECT_EQ(Said(), "");
    // Tilted, and with a depth scale of zero, like list cells.
    below.Owner().transform.SetLocalPosition({});
    below.Owner().transform.SetLocalEulerAngles({1, 1, 1});
    below.Owner().transform.SetLocalScale({2, 2, 0});
    // At twice its size, the button reaches 100 to the side, so 95 hits it. A depth scale of zero
    // gives a matrix that can't be inverted, and the hit test must not depend on that.
    finger.Click({375 + 95, 667});
    EXPECT_EQ(Said(), "below ");
}

TEST_F(ControlsTest, TheSecondTapOfADoubleTapDoesNotPressWhatTheFirstHasOpened) {
    Button& open = AddButton("open", canvas, {0, 0});
    Button& buy = AddButton("buy", canvas, {0, 0});
    buy.Owner().SetActive(false);
    open.onClick.Add([&] {
        buy.Owner().SetActive(true);
        // These frames pass within the first tap, so they must not count as time in which the
        // player could see the new button.
        for (int i = 0; i < 20; ++i) app.clock.BeginFrame();  // it takes long to load
    });
    finger.Click(open.Owner());
    app.Step(3);
    finger.Click(buy.Owner());
    EXPECT_EQ(Said(), "open ");
    app.Step(10);
    // Called right before the click, it must not start a new wait.
    Input::TapTakesEffect();  // a reply; the player has seen the button for long
    finger.Click(buy.Owner());
    EXPECT_EQ(Said(), "buy ");
}

TEST_F(ControlsTest, AHandlerMayDestroyItsWindow) {
    SceneObject& window = TouchArea("window", canvas, {400, 400});
    Button& close = AddButton("close", window);
    const auto again = close.onClick.Add([&] { said += "again "; });
    close.onClick.Add([&] {
        // Listeners may change their own list while it is run: the removed one has already been
        // called, and the added one isn't called for this click. Neither the destroyed window nor
        // the exception keeps the last listener from its turn.
        close.onClick.Remove(again);
        close.onClick.Add([&] { said += "late "; });
        window.Destroy();
        said += "closed ";
        throw std::runtime_error("and a fault on top");
    });
    close.onClick.Add([&] { said += "last "; });
    const ExpectedLog expected{"and a fault on top"};
    finger.Click(close.Owner());
    EXPECT_EQ(Said(), "close again closed last ");
}

TEST_F(ControlsTest, AButtonShowsItsState) {
    Button& button = AddButton("button", canvas);
    button.colors = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {0, 0, 0, 0.5f}, 1, 0};
    const auto tint = [&] { return button.Owner().Get<Area>()->Tint(); };
    button.SetHighlighted(true);
    EXPECT_EQ(tint(), (Color{0, 1, 0}));
    finger.Press(button.Owner());
    EXPECT_EQ(tint(), (Color{0, 0, 1}));
    // 200 is beyond the button's edge, so it no longer looks pressed, but the highlight remains.
    finger.Move({200, 0});
    EXPECT_EQ(tint(), (Color{0, 1, 0}));
    finger.Release();
    button.SetInteractable(false);
    EXPECT_EQ(tint(), (Color{0, 0, 0, 0.5f}));
    finger.Click(button.Owner());
    EXPECT_EQ(Said(), "");
}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
    auto& group = canvas.Add<ToggleGroup>();
    std::vector<Toggle*> tabs;
    for (int i = 0; i < 3; ++i) {
        tabs.push_back(&TouchArea(std::to_string(i), canvas, {50, 50}, {100.0f * i, 0}).Add<Toggle>());
        tabs.back()->SetGroup(&group);
    }
    tabs[0]->SetOnSilently(true);
    for (Toggle* tab : tabs) {
        tab->onChanged.Add([this, tab, &group](bool on) {
            // Notes the tab, its new state and the group's selection at that moment. "0-2 2+2"
            // shows that tab 0 is told first, when the group already has tab 2 selected.
            said += tab->Owner().Name() + (on ? "+" : "-") + group.Selected()->Owner().Name() + " ";
        });
    }
    finger.Click(tabs[0]->Owner());
    EXPECT_EQ(Said(), "");
    finger.Click(tabs[2]->Owner());
    EXPECT_EQ(Said(), "0-2 2+2 ");

    // A listener switches back to its tab: the event of the other one is outdated and isn't raised.
    const auto refusal = tabs[2]->onChanged.Add([&](bool on) {
        // Runs within the event that turns tab 2 off. Switching back raises 1- and 2+ from inside
        // it, and the 1+ of the click, by then out of date, is dropped.
        if (!on) tabs[2]->SetOn(true);
    });
    finger.Click(tabs[1]->Owner());
    EXPECT_EQ(Said(), "2-1 1-2 2+2 ");
    tabs[2]->onChanged.Remove(refusal);
    tabs[1]->SetOnSilently(true);
    EXPECT_EQ(Said(), "");
    EXPECT_FALSE(tabs[2]->IsOn());
}

TEST_F(ControlsTest, ASliderStaysWithinItsLimits) {
    SceneObject& object = TouchArea("slider", canvas, {200, 20});
    auto& slider = object.Add<Slider>();
    std::vector<float> heard;
    slider.onChanged.Add([&](float value) { heard.push_back(value); });
    slider.SetMaximum(50);
    // The second 20 changes nothing and NAN raises no event, so neither is heard; 70 is limited to
    // 50 and -3 to 0. Whole numbers then turn 7.6 into 8, and the maximum of 0 pulls that down.
    for (const float value : {20.0f, 20.0f, 70.0f, -3.0f, NAN, 7.6f}) slider.SetValue(value);
    slider.SetWholeNumbers(true);
    slider.SetMaximum(0);
    EXPECT_EQ(heard, (std::vector<float>{20, 50, 0, 7.6f, 8, 0}));

    slider.SetMaximum(10);
    finger.Press(object);
    EXPECT_EQ(slider.Value(), 5);
    // The press in the middle gave 5. 58 further is (100 + 58) / 200 * 10 = 7.9, rounded to 8.
    finger.Move({58, 0});
    EXPECT_EQ(slider.Value(), 8);
    finger.Release();
    slider.SetInteractable(false);
    finger.Click(object);
    EXPECT_EQ(slider.Value(), 8);
}

TEST_F(ControlsTest, CodeCanFindAndClickObjectsAtAPoint) {
    SceneObject& back = TouchArea("back", canvas, {100, 100});
    SceneObject& row = TouchArea("row", canvas, {100, 100});
    SceneObject& label = TouchArea("label", row, {50, 50});
    SceneObject& front = TouchArea("front", MakeCanvas(), {100, 100}, {60, 0});
    const Vector2 middle = Finger::Middle(row);
    // Topmost first. 40 to the right is outside the label, which reaches 25, and inside front,
    // which starts at 10 and lies on a second canvas above the first.
    EXPECT_EQ(ObjectsAt(middle), (std::vector{&label, &row, &back}));
    EXPECT_EQ(ObjectsAt(middle + Vector2{40, 0}), (std::vector{&front, &row, &back}));

    auto& button = row.Add<Button>();
    button.onClick.Add([&] { said += "click;"; });
    Deliver(label, PointerKind::Click, middle);
    EXPECT_EQ(Said(), "") << "not passed on to its ancestors";
    // Delivered events change the state like a real touch. The click on the disabled button is
    // dropped, so one "click;" is left at the end.
    Deliver(row, PointerKind::Down, middle);
    EXPECT_EQ(button.State(), ControlState::Pressed);
    Deliver(row, PointerKind::Up, middle);
    Deliver(row, PointerKind::Click, middle);
    EXPECT_EQ(button.State(), ControlState::Normal);
    button.SetInteractable(false);
    Deliver(row, PointerKind::Click, middle);
    EXPECT_EQ(Said(), "click;");
}

TEST_F(ControlsTest, AHandlerCanClickAnotherObject) {
    Button& cover = AddButton("cover", canvas);
    AddRelay(cover.Owner(), true, false);
    SceneObject& cell = TouchArea("cell", canvas, {10, 10}, {300, 0});
    // Both relays of the cell hear the nested click, and it is finished before the cover's own
    // relay gets its click.
    for (int i = 0; i < 2; ++i) AddRelay(cell, true, false);
    cover.onClick.Add([&] { Deliver(cell, PointerKind::Click, {}); });
    finger.Click(cover.Owner());
    EXPECT_EQ(Said(), "cover.down cover.up cover cell.click cell.click cover.click ");
}

TEST_F(ControlsTest, FingersAndWheelCanBeReadInEachFrame) {
    const auto touches = [&] {
        app.Step();
        return std::vector(Input::Touches().begin(), Input::Touches().end());
    };
    using Points = std::vector<Vector2>;
    // The fingers are listed in the order in which they came, not by number: 7 before 3. Finger 3
    // shows up once multi-touch is on, though it came down before.
    input.Touch(7, Vector2{1, 1});
    input.Touch(3, Vector2{2, 2});
    EXPECT_EQ(touches(), (Points{{1, 1}})) << "multi-touch is off";
    app.device.multiTouch = true;
    input.Touch(7, Vector2{5, 5});
    EXPECT_EQ(touches(), (Points{{5, 5}, {2, 2}}));
    input.Touch(7, std::nullopt);
    input.Roll({0, -2});
    EXPECT_EQ(touches(), (Points{{2, 2}}));
    // A roll of 1 counts as 0.1, and it lasts for one frame.
    EXPECT_FLOAT_EQ(Input::Wheel(), -0.2f);
    app.Step();
    EXPECT_EQ(Input::Wheel(), 0);
}

TEST_F(ControlsTest, TypedTextFollowsTheSettings) {
    SceneObject& object = TouchArea("input", canvas, {400, 40});
    // Hides the fixture's input, which simulates touches.
    auto& input = object.Add<TextInput>();
    input.onChanged.Add([&](const std::string& text) { said += text + ";"; });
    input.onEndEdit.Add([&](const std::string& text) { said += "end " + text + ";"; });
    input.characterLimit = 5;
    finger.Type("nobody hears");
    EXPECT_EQ(Said(), "");

    finger.Click(object);
    EXPECT_TRUE(input.IsFocused());
    // The last character counts as two, which exceeds the limit.
    finger.Type("a\n勇士b😀");
    // The line break is dropped, and text that is typed at once raises a single event.
    EXPECT_EQ(Said(), "a勇士b;");
    finger.Press(Key::Left);
    finger.Press(Key::Backspace);
    // Now it fits: four characters, of which one counts as two, make 5.
    finger.Type("😀");
    EXPECT_EQ(Said(), "a勇b;a勇😀b;");
    finger.Press(Key::Backspace);
    finger.Press(Key::End);
    finger.Press(Key::Enter);
    EXPECT_EQ(Said(), "a勇b;end a勇b;");
    EXPECT_FALSE(input.IsFocused());

    finger.Click(object);
    finger.Click({10, 10});
    EXPECT_EQ(Said(), "end a勇b;");
    input.integersOnly = true;
    // A minus is kept at the beginning alone, so -123 remains. Setting the same text again raises
    // no event.
    input.SetText("-1x2-3");
    input.SetText("-123");
    EXPECT_EQ(Said(), "-123;");

    // Covering the input ends editing.
    finger.Click(object);
    canvas.SetActive(false);
    EXPECT_EQ(Said(), "end -123;");
    canvas.SetActive(true);
    EXPECT_FALSE(input.IsFocused());

    // A page may be filled before it is first shown.
    object.SetActive(false);
    // The copy of an inactive object is inactive, too, so its text is set before it first becomes
    // active. It must not go back to the -123 of the original.
    auto& copy = *Instantiate(object, &canvas).Get<TextInput>();
    copy.SetText("");
    copy.Owner().SetActive(true);
    EXPECT_EQ(copy.GetText(), "");
}

TEST_F(ControlsTest, ALongTextIsShownAroundTheCaret) {
    SceneObject& object = TouchArea("input", canvas, {200, 40});
    Text& label = Element("label", object, {100, 40}).Add<Text>();
    auto& input = object.Add<TextInput>();
    input.SetLabel(&label);
    input.SetText("one two three four five six seven eight");
    const std::string beginning = label.GetText();
    // The label is 100 wide, so it holds a piece of the text, which moves along with the caret.
    EXPECT_TRUE(beginning.starts_with("one two") && beginning.size() < 20) << beginning;
    finger.Click(object);
    finger.Press(Key::End);
    EXPECT_TRUE(label.GetText().ends_with("eight"));
    EXPECT_LE(label.PreferredWidth(), 100);
    finger.Press(Key::Home);
    EXPECT_EQ(label.GetText(), beginning);
    // A touch moves the caret to the nearest gap: behind the first letter.
    const Vector2 middle = Finger::Middle(label.Owner());
    // characters[1].x counts from the label's middle, and the left edge of the second letter is
    // the gap behind the first.
    finger.Click({middle.x - 50 + label.Layout().characters[1].x + 50, middle.y});
    // Typed markup is shown as it is and not interpreted.
    finger.Type("<b>");
    EXPECT_EQ(input.GetText(), "o<b>ne two three four five six seven eight");
    EXPECT_TRUE(label.GetText().starts_with("o<b>ne"));
}

TEST_F(ControlsTest, SelectedTextCanBeReplacedAndCopied) {
    SceneObject& object = TouchArea("input", canvas, {400, 100});
    Text& label = Element("label", object, {400, 100}).Add<Text>();
    auto& input = object.Add<TextInput>();
    input.multiline = true;
    input.SetLabel(&label);
    input.SetText("one two\nthree");
    finger.Click(object);
    finger.Press(Key::Home);
    for (int i = 0; i < 3; ++i) finger.Press(Key::Right, Caret::Selects);
    finger.Press(Key::Copy);
    finger.Press(Key::Right);  // collapses the selection to its end
    finger.Type("!");
    EXPECT_EQ(input.GetText(), "one! two\nthree");
    // The caret keeps its column: after 4 characters of "one! two" it goes behind "thre", where
    // the copied "one" is inserted.
    finger.Press(Key::Down);
    finger.Press(Key::Paste);
    EXPECT_EQ(input.GetText(), "one! two\nthreonee");
    finger.Press(Key::Up, Caret::Selects);
    finger.Press(Key::Cut);
    EXPECT_EQ(app.device.Clipboard(), "o\nthreone");

    // Dragging selects text, too, while the input is focused.
    input.SetText("abcdef");
    const Vector2 middle = Finger::Middle(label.Owner());
    // The place is taken from the current layout, so the function can still be used after the text
    // has changed.
    const auto at = [&](std::size_t place) {
        const auto character = label.Layout().characters[place];
        return Vector2{middle.x + character.x, middle.y + character.y - 5};
    };
    // From before b to before f, which selects bcde.
    finger.Press(at(1));
    finger.Move(at(5) - at(1));
    finger.Release();
    finger.Type("-");
    EXPECT_EQ(input.GetText(), "a-f");
    input.SetText("😀😀");  // two units each
    finger.Click(at(2));
    finger.Type("-");
    EXPECT_EQ(input.GetText(), "😀-😀");
    finger.Press(Key::SelectAll);
    input.integersOnly = true;
    finger.Type("x");
    EXPECT_EQ(input.GetText(), "😀-😀") << "a rejected character must not delete the selection";
    finger.Press(Key::Delete);
    EXPECT_EQ(input.GetText(), "");
}

TEST_F(ControlsTest, ComposedTextIsShownButNotPartOfTheText) {
    SceneObject& object = TouchArea("input", canvas, {400, 40});
    Text& label = Element("label", object, {400, 40}).Add<Text>();
    auto& input = object.Add<TextInput>();
    input.SetLabel(&label);
    input.SetText("勇!");
    finger.Click(object);
    finger.Press(Key::End);
    // The caret now stands between the two characters, where the composed text has to appear.
    finger.Press(Key::Left);
    finger.Compose("shi");
    EXPECT_EQ(label.GetText(), "勇shi!");
    EXPECT_EQ(input.GetText(), "勇!");
    finger.Compose("");
    finger.Type("士");
    EXPECT_EQ(label.GetText(), "勇士!");
    finger.Compose("men");
    // Escape drops the composition and leaves the text as it was.
    finger.Press(Key::Escape);
    EXPECT_EQ(label.GetText(), "勇士!");
    EXPECT_EQ(input.GetText(), "勇士!");
}
