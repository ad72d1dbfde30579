/*
 * Builds objects from XML and checks the result: styles, references, sizes, settings, nested
 * templates, animation clips, scenes and error messages. The fixture packs XML into bundles in
 * memory. The bundle with the shared styles lives as long as the test, while the one with the
 * window is replaced by each load. Most tests instantiate the loaded template and inspect the
 * copy, but scenes are loaded by name through the application. Faulty settings are logged and
 * skipped, whereas damaged XML yields no template.
 */
#include <gtest/gtest.h>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Assets/Scene.h"
#include "Engine/Core/Application.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Engine/Ui/Toggle.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Engine;

namespace {

// Styles build on one another through "is": "wide" is a button with another size, and a button is
// an image with a caption. The slot in "panel" receives the elements written inside a panel, so
// they become children of its body and not of the panel itself.
constexpr const char* styles = R"(<styles>
  <style name="label" is="text" size="100%" fontSize="26" align="center"/>
  <style name="button" is="image" size="200, 72" color="#806020">
    <Button/>
    <label name="caption"/>
  </style>
  <style name="wide" is="button" size="400, 72"/>
  <style name="panel" is="image" size="600, 800">
    <label name="title" at="top" size="100%, 60"/>
    <object name="body" at="bottom" size="100%, 100%-60" slot="true"/>
  </style>
</styles>)";

class Templates : public testing::Test {
protected:
    Application app{{.time = Clock::Mode::Stepped}};
    std::unique_ptr<Bundle> look = Bundle::FromBytes("look", PackBundle({{"look.xml", styles}}));
    std::unique_ptr<Bundle> window;

    // Each call replaces the window bundle, so don't use a template from an earlier call
    // afterwards. The result is null if the XML is damaged.
    SceneObject* Load(const std::string& xml) {
        window = Bundle::FromBytes("window", PackBundle({{"UITest.xml", xml}}));
        return window->Get<SceneObject>("UITest");
    }
    // The result of Load() is dereferenced unchecked, so this is only for XML that is expected to
    // load.
    SceneObject& Open(const std::string& xml) { return Instantiate(*Load(xml)); }
};

TEST_F(Templates, AWindowIsBuiltFromStylesAndFoundByItsReferences) {
    // Attributes with a dot reach into the style: "title.text" sets the text of the inner title,
    // "caption.ref" registers the inner caption, and "Button.interactable" sets a field of the
    // component.
    SceneObject& opened = Open(R"(<panel title.text="Mail">
      <wide ref="claimBtn" text="Claim" at="bottom" pos="0, 40"/>
      <button ref="closeBtn" name="close" caption.ref="closeText" Button.interactable="false"/>
      <object ref="item" active="false">
        <ReferenceCollector/>
        <image ref="icon" size="80"/>
      </object>
    </panel>)");
    ASSERT_EQ(opened.Name(), "UITest(Clone)");
    const auto& rc = *opened.Get<ReferenceCollector>();

    const SceneObject& claim = *rc.Get<SceneObject>("claimBtn");
    // An element without a name takes that of its reference. The close button below has both and
    // keeps its own name.
    EXPECT_EQ(claim.Name(), "claimBtn");
    EXPECT_EQ(claim.Parent()->Name(), "body");
    EXPECT_EQ(claim.transform.Size(), (Vector2{400, 72}));
    EXPECT_EQ(claim.GetInDescendants<Text>()->GetText(), "Claim");
    EXPECT_EQ(claim.GetInDescendants<Text>()->Style().size, 26);
    // 40 above the lower edge of the body, whose upper edge is 60 below the panel's.
    EXPECT_EQ(claim.transform.RectIn(opened.transform).Min(), (Vector2{-200, -360}));
    EXPECT_EQ(opened.Find("title")->Get<Text>()->GetText(), "Mail");

    EXPECT_FALSE(rc.GetComponent<Button>("closeBtn")->IsInteractable());
    EXPECT_EQ(rc.Get<SceneObject>("closeBtn")->Name(), "close");
    // The reference holds the object, and GetComponent() looks for the text on it. Asking Get()
    // for a Text directly finds nothing.
    EXPECT_EQ(rc.GetComponent<Text>("closeText")->Owner().Parent()->Name(), "close");
    // Another type, another case, a missing key, and a reference of an inner collector.
    EXPECT_EQ(rc.Get<Text>("closeText"), nullptr);
    EXPECT_EQ(rc.Get("CloseBtn"), nullptr);
    EXPECT_EQ(rc.Get("icon"), nullptr);
    const SceneObject& item = *rc.Get<SceneObject>("item");
    EXPECT_FALSE(item.IsActive());
    EXPECT_NE(item.Get<ReferenceCollector>()->GetComponent<Image>("icon"), nullptr);
    // The template itself keeps its own references.
    EXPECT_NE(window->Get<SceneObject>("UITest")->Get<ReferenceCollector>()->Get("claimBtn"), &claim);

    // A collector must not hand out destroyed objects: the key yields null at once, without a
    // step.
    rc.Get<SceneObject>("closeBtn")->Destroy();
    EXPECT_EQ(rc.Get("closeBtn"), nullptr);
}

TEST_F(Templates, SizesCombineFractionsAndUnits) {
    const struct {
        const char* attributes;
        Rect expected;  // in a parent of 600 × 800 with its origin in the centre
    } cases[] = {
        {R"(size="100, 50")", {-50, -25, 100, 50}},
        {R"(size="100%-40")", {-280, -380, 560, 760}},
        {R"(at="top" size="100%, 80")", {-300, 320, 600, 80}},
        {R"(size="100%, 80" at="top" pos="0, -20")", {-300, 300, 600, 80}},
        {R"(at="bottom right" pos="-10, 10" size="50%, 30")", {-10, -390, 300, 30}},
        {R"(at="left" pivot="0.5, 0.5" size="40")", {-320, -20, 40, 40}},
        {R"(at="left" scale="2" size="40")", {-300, -40, 80, 80}},
        {R"(rotation="90" size="100, 50")", {-25, -50, 50, 100}},
    };
    for (const auto& [attributes, expected] : cases) {
        SceneObject& root =
            Open(std::string(R"(<object size="600, 800"><object name="x" )") + attributes + "/></object>");
        const Rect place = root.Child(0)->transform.RectIn(root.transform);
        EXPECT_EQ(place.Min(), expected.Min()) << attributes;
        EXPECT_LT((place.Size() - expected.Size()).Length(), 0.001f) << attributes;
    }
}

TEST_F(Templates, SettingsReferToTheNearestObjectOfThatName) {
    SceneObject& root = Open(R"(<object>
      <style name="tab" is="image"> <Toggle group="tabs" mark="mark"/> <image name="mark"/> </style>
      <object name="tabs"> <ToggleGroup/> </object>
      <tab name="a"/> <tab name="b" on="true"/>
    </object>)");
    auto* const a = root.Find("a")->Get<Toggle>();
    // Both tabs contain a "mark", and each toggle must find the one inside its own tab. The group
    // lies outside the tabs, so the search has to go on further up.
    EXPECT_EQ(a->Mark(), root.Find("a/mark"));
    EXPECT_EQ(root.Find("b")->Get<Toggle>()->Mark(), root.Find("b/mark"));
    ASSERT_NE(a->Group(), nullptr);
    EXPECT_EQ(a->Group()->Selected(), root.Find("b")->Get<Toggle>());
    // An element's own settings override those of its style.
    const SceneObject& other = Open(R"(<object>
      <style name="tab" is="image"> <Toggle group="tabs" mark="mark" target="mark"/> <image name="mark"/> </style>
      <tab name="a" mark="b" group="c"/> <image name="b"/> <object name="c"> <ToggleGroup/> </object>
    </object>)");
    EXPECT_EQ(other.Find("a")->Get<Toggle>()->Mark(), other.Find("b"));
    EXPECT_EQ(other.Find("a")->Get<Toggle>()->TargetGraphic(), other.Find("a/mark")->Get<Image>());
}

TEST_F(Templates, ASliderMovesItsFillAndItsHandle) {
    SceneObject& bar = Open(R"(<slider size="200, 20" fill="fill" handle="knob" maximum="4" value="1">
      <image name="fill" size="100%"/> <image name="knob" size="10"/>
    </slider>)");
    const Transform &fill = bar.Find("fill")->transform, &knob = bar.Find("knob")->transform;
    // The value 1 of 4 fills a quarter of the width, 200 / 4 = 50. The handle's centre is 50 from
    // the left edge, at -100 + 50 = -50.
    EXPECT_EQ(fill.RectIn(bar.transform).Size(), (Vector2{50, 20}));
    EXPECT_EQ(knob.RectIn(bar.transform).Center(), (Vector2{-50, 0}));
    bar.Get<Slider>()->SetValue(4);
    EXPECT_EQ(fill.RectIn(bar.transform).Size(), (Vector2{200, 20}));
    EXPECT_EQ(knob.RectIn(bar.transform).Center(), (Vector2{100, 0}));
}

TEST_F(Templates, ContainOtherTemplates) {
    // The include finds its template by name in another bundle, so this one has to exist while the
    // window is loaded.
    const auto shared = Bundle::FromBytes(
        "icon", PackBundle({{"UIIcon.xml", R"(<image size="90"><label ref="count"/></image>)"}}));
    SceneObject& root = Open(R"(<object>
      <include template="UIIcon" ref="reward" text="x5" pos="10, 0" count.ref="rewardCount"/>
    </object>)");
    const auto& rc = *root.Get<ReferenceCollector>();
    EXPECT_EQ(rc.GetComponent<ReferenceCollector>("reward")->GetComponent<Text>("count")->GetText(), "x5");
    EXPECT_EQ(rc.GetComponent<Text>("rewardCount")->GetText(), "x5");
    EXPECT_EQ(rc.Get<SceneObject>("reward")->transform.Size(), (Vector2{90, 90}));
}

TEST_F(Templates, CanContainAnimationClips) {
    SceneObject& effect = Open(R"(<effect>
      <Animator default="turn" speed="2">
        <clip name="turn" loop="true"> <move path="rays" rotation="0: 0 | 4: 360"/> </clip>
      </Animator>
      <image name="rays"/>
    </effect>)");
    const SceneObject& rays = *effect.Find("rays");
    EXPECT_FALSE(rays.Get<Image>()->receivesTouches);
    app.Step(15);
    // The clip turns by 360 / 4 = 90 degrees a second, doubled by the speed. Fifteen steps make
    // half a second, so a step lasts 1/30 of a second.
    EXPECT_NEAR(rays.transform.LocalEulerAngles().z, 90, 0.01f);
    effect.SetActive(false);
    effect.SetActive(true);
    app.Step(5);
    // Reactivation starts the clip again: five steps at 180 degrees a second give 30. Had it
    // continued, the angle would be 120.
    EXPECT_NEAR(rays.transform.LocalEulerAngles().z, 30, 0.01f);
}

TEST_F(Templates, ObjectsOfScenesBecomeRoots) {
    const auto bundle = Bundle::FromBytes("scenes", PackBundle({{"Town.xml", R"(<scene>
        <object name="Camera" pos="0, 1, -10" layer="Unit"/>
        <object name="Global">
          <object name="UI"> <ReferenceCollector/> <object ref="Top" rect="true"> <Toggle target="Light"/> </object> </object>
        </object>
        <rawImage name="Light" rect="true"/>
      </scene>)"}}));
    EXPECT_TRUE(bundle->HoldsScenes());
    // The second round loads the same scene over itself. There must still be three roots, not six.
    for (int i = 0; i < 2; ++i) {
        app.scene.Load("Town");
        app.Step();
        const auto roots = app.scene.Roots();
        ASSERT_EQ(roots.size(), 3u);
        EXPECT_EQ(roots[0]->transform.Position(), (Vector3{0, 1, -10}));
        EXPECT_FALSE(roots[0]->transform.HasRect());
        EXPECT_EQ(roots[0]->Layer(), 2);
        const auto* const top =
            app.scene.Find("Global/UI")->Get<ReferenceCollector>()->Get<SceneObject>("Top");
        EXPECT_EQ(top, app.scene.Find("/Global/UI/Top/"));
        // The toggle's target belongs to another root of the scene, declared after it, so names
        // must also be found across roots.
        EXPECT_EQ(top->Get<Toggle>()->TargetGraphic(), roots[2]->Get<RawImage>());
    }
    const ExpectedLog expected("There is no scene 'Moon' in a loaded bundle");
    app.scene.Load("Moon");
    app.Step();
    // The old scene is gone even though the new one doesn't exist.
    EXPECT_TRUE(app.scene.Roots().empty());
}

TEST_F(Templates, ScenesLoadOverSeveralFrames) {
    const auto bundle =
        Bundle::FromBytes("scenes", PackBundle({{"Town.xml", "<scene> <object name='Gate'/> </scene>"},
                                                {"Field.xml", "<scene> <object name='Tree'/> </scene>"},
                                                {"House.xml", "<object/>"}}));
    const Handle<SceneObject> old = &SceneObject::Create("old");
    {
        const ExpectedLog expected("There is no scene 'Moon' in a loaded bundle");
        EXPECT_EQ(SceneRequest::Load("Moon"), nullptr);
    }
    const auto town = SceneRequest::Load("Town");
    EXPECT_EQ(town->Progress(), 0);
    for (float last = 0; !town->IsDone(); last = town->Progress()) {
        // The old scene must stay until the load is done, and progress may pause but never go
        // back.
        EXPECT_TRUE(old);
        app.Step();
        EXPECT_GE(town->Progress(), last);
        ASSERT_LE(town->Progress(), 1);
    }
    EXPECT_FALSE(old);
    EXPECT_NE(app.scene.Find("Gate"), nullptr);
    app.Step(3);
    EXPECT_EQ(town->Progress(), 1);

    // The last load wins: for instance, a restart at the login while a battle's scene is loading.
    const auto again = SceneRequest::Load("Town");
    app.scene.Load("Field");
    app.Step(5);
    EXPECT_NE(app.scene.Find("Tree"), nullptr);
    EXPECT_EQ(app.scene.Find("Gate"), nullptr);
    // The request that was overtaken never reports completion, so code waiting for it would wait
    // forever.
    EXPECT_FALSE(again->IsDone());
}

TEST_F(Templates, ErrorsAreLoggedAndSkipped) {
    const struct {
        const char* xml;
        const char* line;
    } cases[] = {
        {"<object>\n<buton/>\n</object>",
         "window/UITest, line 2: <buton>: there is no style 'buton' and no class 'Buton'"},
        {"<object><Foo/></object>", "line 1: <Foo>: there is no such class"},
        {"<image colour='#fff'/>", "<image>: there is no setting 'colour'"},
        {"<image color='fog'/>", "'fog' isn't a valid value for 'color'"},
        {"<image size='big'/>", "'big' isn't a valid value for 'size'"},
        {"<image sprite='star'/>", "'star' isn't a valid value for 'sprite'"},
        {"<image texture='none'/>", "there is no setting 'texture'"},
        {"<rawImage texture='none'/>", "'none' isn't a valid value for 'texture'"},
        {"<image><Toggle group='tabs'/></image>", "<Toggle>: there is no suitable object 'tabs'"},
        {"<image>Hello</image>", "<image>: text must be in an attribute"},
        {"<image scale='1, 2, 3, 4'/>", "isn't a valid value for 'scale'"},
        {"<image pos='1'/>", "'1' isn't a valid value for 'pos'"},
        {"<image at='middle'/>", "'middle' isn't a valid value for 'at'"},
        {"<image foo.text='x'/>", "there is no 'foo.text'"},
        {"<object><include template='UITest'/></object>", "there is no template 'UITest'"},
        {"<object><asset ref='KV'/></object>", "there is no asset 'KV'"},
    };
    for (const auto& [xml, line] : cases) {
        const ExpectedLog expected(line);
        EXPECT_NE(Load(xml), nullptr) << xml;
        EXPECT_EQ(expected.Count(), 1) << xml;
    }
    // Here the structure itself is unusable: unclosed or empty XML, or a style based on itself. No
    // template results.
    const char* const broken[] = {"<object><image", "", "<a/><b>",
                                  "<object><style name='s' is='s'/><s/></object>"};
    for (const char* xml : broken) {
        const ExpectedLog expected("window/UITest is damaged: ");
        EXPECT_EQ(Load(xml), nullptr) << xml;
    }
    std::string deep;
    // These elements are nested 100,000 deep and never closed. Loading must end with a message and
    // null, whatever the depth.
    for (int i = 0; i < 100'000; ++i) deep += "<object>";
    const ExpectedLog expected("window/UITest is damaged: ");
    EXPECT_EQ(Load(deep), nullptr);
}

}  // namespace
