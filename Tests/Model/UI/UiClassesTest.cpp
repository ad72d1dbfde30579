/*
 * Checks that behaviours written as tags in a template receive their fields from the attributes. A
 * bundle packed in memory holds a material and a template; a copy of the template is created on
 * the canvas, and its components are compared with the text. The attributes cover flags, numbers,
 * vectors, colours, enumerations, lists and references to other parts or assets.
 */
#include "Model/UI/UiClasses.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Model/UI/FlexibleLayoutGroup.h"
#include "Model/UI/Gradient.h"
#include "Model/UI/HyperlinkText.h"
#include "Model/UI/ImageFlashEffect.h"
#include "Model/UI/SafeArea.h"
#include "Model/UI/UIButton.h"
#include "Model/UI/UITextBgSelfAdaption.h"
#include "Model/UI/UiTweenAlpha.h"
#include "Model/UI/UiTweenMovePosition.h"
#include "Tests/Engine/UiTest.h"

using namespace Engine;

// Fields that can't be read are logged as warnings, which fail the test.
TEST_F(UiTest, TemplatesCanSetFieldsOfHostBehaviours) {
    // This must come before the template is read, since its tags name these classes.
    Model::RegisterUiClasses();
    const auto bundle = Bundle::FromBytes(
        "test", PackBundle({{"shine.xml", R"(<material shader="UI/Default"/>)"}, {"Test.xml", R"(<object>
      <SafeArea ConformX="false"/>
      <FlexibleLayoutGroup startCorner="LowerRight" columnCounts="2 | 3" cellSize="10, 20" spacing="1, 2"/>
      <image name="picture">
        <Gradient topColor="#FF0000" bottomColor="#0000FF"/> <Underline/>
        <ImageFlashEffect Material="shine" Scale="2" Duration="0.5" IsLoop="false" changeColor="#00FF00"/>
      </image>
      <object name="links"> <HyperlinkText text="&lt;a href=1&gt;one&lt;/a&gt;" underline="true"/> </object>
      <object name="button">
        <UIButton arrTargetGraphic="picture | links" bOpenSelectHighLight="true"/>
        <BtnTweenComponent/> <MonoBaseTouch/> <EmptyGraphicRaycast/>
      </object>
      <object name="moving">
        <UiTweenMovePosition uiStartPos="1, 2, 0" uiEndPos="3, 4, 0" fUiMoveTime="0.5"/>
        <UiTweenAlpha bInvolveChild="false" fTime="2"/>
        <UITextBgSelfAdaption target="links" expand="5, 6" heightChange="true"/>
      </object>
    </object>)"}}));
    SceneObject& object = Instantiate(*bundle->Get<SceneObject>("Test"), &canvas);
    const auto& picture = *object.Find("picture");
    auto& links = *object.Find("links")->Get<Model::HyperlinkText>();
    const auto& moving = *object.Find("moving");

    EXPECT_FALSE(object.Get<Model::SafeArea>()->ConformX);
    const auto& grid = *object.Get<FlexibleLayoutGroup>();
    EXPECT_EQ(grid.StartCorner(), FlexibleLayoutGroup::Corner::LowerRight);
    EXPECT_EQ(grid.ColumnCounts(), (std::vector{2, 3}));
    // One check for both fields: 10 + 1 and 20 + 2.
    EXPECT_EQ(grid.CellSize() + grid.Spacing(), Vector2(11, 22));
    EXPECT_EQ(picture.Get<Gradient>()->bottomColor, (Color{0, 0, 1}));
    const auto& shine = *picture.Get<ImageFlashEffect>();
    // A material is referred to by its name in the same bundle, and the copy shares it instead of
    // getting its own.
    EXPECT_EQ(shine.Material.Get(), bundle->Get<Material>("shine"));
    EXPECT_TRUE(shine.Scale == 2 && shine.Duration == 0.5f && !shine.IsLoop && shine.changeColor.g == 1);
    // The link tag has no quads, so "one" and a single underline make 4 quads of 4 vertices.
    // Without the underline attribute there would be 12.
    EXPECT_EQ(links.Mesh().vertices.size(), 4 * 4u) << "three letters and their underline";
    const auto& button = *object.Find("button")->Get<UIButton>();
    ASSERT_EQ(button.arrTargetGraphic.size(), 2u);
    // Names of parts must lead to the objects of this copy. A reference into the template would
    // highlight something that isn't shown.
    EXPECT_EQ(button.arrTargetGraphic[1].Get(), &links) << "the copy's own part";
    // The way from (1, 2) to (3, 4) is (2, 2), about 2.83 long.
    EXPECT_EQ(moving.Get<Model::UiTweenMovePosition>()->GetMoveDis(), Vector2(2, 2).Length());
    EXPECT_EQ(moving.Get<Model::UiTweenAlpha>()->fTime, 2);
    EXPECT_EQ(moving.Get<Model::UITextBgSelfAdaption>()->target.Get(), &links);
}
