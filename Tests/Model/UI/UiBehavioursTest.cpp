/*
 * Tests small behaviours that move, fade, colour, scale or lay out parts of a window. Most tests
 * add one to a 100 x 100 touch area, drive it with the finger or with stepped frames and read the
 * transform, colour or material that results. Animations are timed with FramesUntilDone, which
 * depends on their being given finish as the callback. The safe area test builds its own
 * application, because it needs the editor mode.
 */
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Model/UI/BtnTweenComponent.h"
#include "Model/UI/FlexibleLayoutGroup.h"
#include "Model/UI/Gradient.h"
#include "Model/UI/ImageFlashEffect.h"
#include "Model/UI/MonoBaseTouch.h"
#include "Model/UI/SafeArea.h"
#include "Model/UI/UIButton.h"
#include "Model/UI/UITextBgSelfAdaption.h"
#include "Model/UI/UiTweenAlpha.h"
#include "Model/UI/UiTweenMovePosition.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;
using namespace Model;

namespace {

struct UiBehavioursTest : UiTest {
    SceneObject& object = TouchArea("object", canvas, {100, 100});
    bool done = false;
    std::function<void()> finish = [this] { done = true; };

    int FramesUntilDone() {
        // A finish from before this call doesn't count.
        done = false;
        int frames = 0;
        // If the callback never comes, the result is 1000 and the comparison fails, instead of the
        // test running forever.
        while (!done && frames < 1000) {
            app.Step();
            ++frames;
        }
        return frames;
    }
};

}  // namespace

TEST_F(UiBehavioursTest, MovesTakeTheExpectedNumberOfFrames) {
    auto& move = object.Add<UiTweenMovePosition>();
    app.Step();
    EXPECT_FALSE(move.IsEnabled());
    move.SetUpPos({0, 0, 0}, {100, 0, 0}, 0.56f, true, true);
    move.StartMovePos(true, true, finish);
    move.StartMovePos(false, true, nullptr);  // ignored
    // If the second start had replaced the first, finish would have been lost and this would be
    // 1000.
    EXPECT_EQ(FramesUntilDone(), 19);
    EXPECT_EQ(object.transform.AnchoredPosition(), Vector2(100, 0));
    EXPECT_FALSE(move.IsEnabled());

    move.MoveToProgressPos(0.5f, true, false, finish);
    app.Step(3);
    EXPECT_EQ(object.transform.AnchoredPosition(), Vector2(100, 0));
    // The first three steps left the position at 100, and these ten bring it just past the middle.
    // The way on to 0 takes nine more, and 10 + 9 are the 19 frames of a whole move.
    EXPECT_EQ(FramesUntilDone(), 10);
    EXPECT_LT(object.transform.AnchoredPosition().x, 50);
    move.ContinueMovePos(false, true, finish);
    EXPECT_EQ(FramesUntilDone(), 9);
    EXPECT_EQ(object.transform.AnchoredPosition(), Vector2(0, 0));
}

TEST_F(UiBehavioursTest, FadesCanStartBeforeTheFirstFrame) {
    auto& fade = object.Add<UiTweenAlpha>();
    object.Add<Gradient>();
    fade.Play(true, finish);
    app.Step();  // behaviours are updated from the next frame on
    const int frames = FramesUntilDone();
    EXPECT_GE(frames, 33);
    EXPECT_LE(frames, 34);
    EXPECT_EQ(object.Get<Area>()->GetColor().a, 1);

    fade.Play(false, [&] { fade.Play(true, finish); });
    // Fading out and in takes 34 frames each. The callback starts the second fade while the first
    // one ends, which must not cancel the new one.
    EXPECT_EQ(FramesUntilDone(), 68);
    // A fade-out leaves the object at a far depth, as seen below, and fading in has to bring it
    // back.
    EXPECT_EQ(object.transform.LocalPosition().z, 0);
    fade.Play(false, finish);
    EXPECT_EQ(FramesUntilDone(), 34);
    EXPECT_EQ(object.transform.LocalPosition().z, 9999999);
    EXPECT_EQ(object.Get<Area>()->GetColor().a, 0);
    // The gradient has its own colours, which must fade together with that of the graphic.
    EXPECT_EQ(object.Get<Gradient>()->topColor.a, 0);
}

TEST_F(UiBehavioursTest, GradientsApplyToEachLetter) {
    Text& label = Element("label", canvas, {200, 50}).Add<Text>();
    label.SetText("ab");
    auto& gradient = label.Owner().Add<Gradient>();
    gradient.SetColors({1, 0, 0}, {0, 0, 1});
    std::string tops;
    const UiMesh& mesh = label.Mesh();
    for (const UiVertex& vertex : mesh.Stream()) tops += vertex.color.r == 1 ? 't' : 'b';
    // Each letter is drawn as two triangles: top, top, bottom and bottom, bottom, top. Both
    // letters give the same "ttbbbt", so the gradient starts anew for each.
    EXPECT_EQ(tops, "ttbbbtttbbbt");
}

TEST_F(UiBehavioursTest, GridRowsCanHaveAnyLength) {
    auto& grid = object.Add<FlexibleLayoutGroup>();
    for (int i = 0; i < 3; ++i) Element("cell", object, {10, 10});
    // The first row takes one cell and the second the other two. Adding its length to the cells
    // already placed would overflow, as 1 + INT_MAX doesn't fit into an int. The entries after it,
    // even the negative one, must not change the result.
    grid.SetColumnCounts({1, INT_MAX, -1, 1});
    RebuildLayouts();
    EXPECT_EQ(grid.MaxRowCount(), 2);
}

TEST_F(UiBehavioursTest, ButtonsShrinkWhilePressed) {
    object.Add<Button>();
    object.Add<BtnTweenComponent>();
    const auto scale = [&] { return object.transform.LocalScale().x; };
    finger.Press(object);
    app.Step(5);
    EXPECT_FLOAT_EQ(scale(), 0.9f);
    // 200 units lead out of the 100 wide button, so it grows back although the finger is still
    // down.
    finger.Move({200, 0});
    app.Step(5);
    EXPECT_FLOAT_EQ(scale(), 1);
    finger.Release();
    // If a window closes during a press, the button has its full size when it opens again.
    finger.Press(object);
    app.Step(5);
    object.SetActive(false);
    finger.Release();
    app.Step(5);
    object.SetActive(true);
    EXPECT_FLOAT_EQ(scale(), 1);
    object.Get<Button>()->SetInteractable(false);
    finger.Press(object);
    app.Step(5);
    EXPECT_FLOAT_EQ(scale(), 1);
}

TEST_F(UiBehavioursTest, PressedButtonsHighlightAllTheirGraphics) {
    Material light(Shader::Find("UI/Default"));
    SceneObject& icon = TouchArea("icon", object, {50, 50});
    auto& button = object.Add<UIButton>();
    button.arrTargetGraphic = {icon.Get<Area>()};
    // Without a fade the tint changes at once, so no step is needed before the check.
    button.colors.fadeSeconds = 0;
    button.colors.pressed = {1, 0, 0};
    finger.Press(object);
    EXPECT_EQ(icon.Get<Area>()->Tint(), (Color{1, 0, 0}));
    finger.Release();

    button.SetUpHighMaterial(&light);
    finger.Press(object);
    EXPECT_EQ(icon.Get<Area>()->GetMaterial(), &light);
    // The highlight material takes the place of the pressed colour: the two aren't combined.
    EXPECT_EQ(icon.Get<Area>()->Tint(), Color{});
    finger.Release();
    EXPECT_EQ(object.Get<Area>()->GetMaterial(), nullptr);
}

TEST_F(UiBehavioursTest, FlashEffectsCopyTheirMaterial) {
    const auto shader = Shader::FromText(
        "shader Shine\nuniform float _LightInterval;\nuniform float _LightMovetime;\n"
        "vec4 Pixel() { return color; }");
    Material shine(shader.get());
    shine.SetName("Shine");
    auto& image = Element("image", canvas, {100, 100}).Add<Image>();
    auto& effect = image.Owner().Add<ImageFlashEffect>();
    effect.Material = &shine;
    effect.Duration = 5;
    effect.IsLoop = false;
    effect.MoveTime = 0.5f;
    const ExpectedLog corrected{"Duration need less Interval"};
    effect.UpdateParam();
    ASSERT_NE(image.GetMaterial(), nullptr);
    EXPECT_EQ(image.GetMaterial()->Name(), "Shine(Copy)");
    // The interval has to be longer than Duration, so it is corrected to 5.5, which is Duration 5
    // plus MoveTime 0.5.
    EXPECT_EQ(image.GetMaterial()->Get<float>("_LightInterval"), 5.5f);
    app.Step(2);
    EXPECT_EQ(image.GetMaterial()->Get<float>("_LightMovetime"), 0.5f);
    // The effect animates its copy. Otherwise, everything that uses the same material would flash
    // along.
    EXPECT_EQ(shine.Get<float>("_LightMovetime"), 0);

    auto& text = Element("text", canvas, {100, 100}).Add<Text>();
    auto& refused = text.Owner().Add<ImageFlashEffect>();
    refused.Material = &shine;
    const ExpectedLog expected{"FlashEffec need component type of Image"};
    refused.UpdateParam();
    EXPECT_EQ(text.GetMaterial(), nullptr);
}

TEST_F(UiBehavioursTest, EventsWithoutACallbackGoToTheParent) {
    SceneObject& below = TouchArea("below", object, {50, 50});
    auto& inner = below.Add<MonoBaseTouch>();
    auto& outer = object.Add<MonoBaseTouch>();
    std::string said;
    inner.OnHandlePointerClick = [&](const PointerEvent&) { said += "click "; };
    outer.OnHandleDrag = [&](const PointerEvent& event) {
        said += std::to_string(ToInt(event.movement.x)) + " ";
    };
    finger.Click(below);
    finger.Drag(below, {40, 0}, 2);
    // The drag skips inner, which has no callback for it, and reaches outer as two moves of 20
    // units. It doesn't end in a second click.
    EXPECT_EQ(said, "click 20 20 ");
}

TEST_F(UiBehavioursTest, BackgroundsFitTheirTexts) {
    Text& label = Element("label", object, {10, 10}).Add<Text>();
    auto& background = object.Add<UITextBgSelfAdaption>();
    background.expand = {20, 6};
    background.SetText("Hello");
    EXPECT_FLOAT_EQ(object.transform.Size().x, label.PreferredWidth() + 20);
    // The height stays as it was until heightChange is set.
    EXPECT_FLOAT_EQ(object.transform.Size().y, 100);
    background.heightChange = true;
    label.SetText("Hello again");
    background.RefreshInNextFrame(finish);
    EXPECT_EQ(FramesUntilDone(), 1);
    // The height is now the font size plus 6, while the width is still measured from the text.
    EXPECT_EQ(object.transform.Size(),
              Vector2(label.PreferredWidth() + 20, static_cast<float>(label.Style().size) + 6));
}

TEST(SafeAreaTest, PanelsAvoidTheNotch) {
    Application app{{.time = Clock::Mode::Stepped, .editorMode = true}};
    SceneObject& canvas = UiTest::MakeCanvas();
    auto& area = UiTest::Element("panel", canvas, {0, 0}).Add<SafeArea>();
    const auto& transform = area.Owner().transform;
    EXPECT_EQ(transform.AnchorMax(), Vector2(1, 1));
    SafeArea::Sim = SafeArea::SimDevice::iPhoneX;
    app.Step();
    // Sim is static and would affect later tests, so it is reset before anything is checked.
    SafeArea::Sim = SafeArea::SimDevice::None;
    EXPECT_EQ(transform.AnchorMin(), Vector2(0, 0.04187192f));
    // The top edge is at about 0.946, so 4 percent of the height stay free below the panel and 5
    // percent above it.
    EXPECT_EQ(transform.AnchorMax(), Vector2(1, 0.04187192f + 0.9039409f));

    const ExpectedLog expected{"'flat' has no layout rectangle"};
    SceneObject& flat = SceneObject::Create("flat", &canvas);
    flat.Add<SafeArea>();
    // Without a rectangle to adjust, the component destroys its whole object, not just itself.
    EXPECT_TRUE(flat.IsDestroyed());
}
