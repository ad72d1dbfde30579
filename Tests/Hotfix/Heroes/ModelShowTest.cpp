/*
 * Checks that models shown inside windows appear, turn, fit their image and are cleaned up. The
 * fixture builds a window around a RoleModelShowComponent, whose models stand in a group in the
 * scene, where Standing looks for the visible ones. Models are loaded over several frames, so the
 * tests either wait or act on purpose before loading ends. The last test uses a
 * CreatureModelShowComponent, which shows several units at once and finds their models by sid.
 */
#include "Hotfix/Heroes/RoleModelShowComponent.h"

#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Engine/Ui/Image.h"
#include "Hotfix/Heroes/CreatureModelShowComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/DeviceHelper.h"
#include "Tests/Support/Client.h"

using namespace Hotfix;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

// A window with an image that shows models.
class ModelShow : public testing::Test {
protected:
    ModelShow() {
        client.LogIn();
        UIComponent::Instance().Show("UICommonExplain", "", "Models");
        page = UIComponent::Instance().Get("UICommonExplain");
        SceneObject& place = SceneObject::Create("modelTex", page->RootObject.Get(), true);
        place.transform.SetSizeDelta({750, 880});
        auto& picture = place.Add<Engine::RawImage>();
        models = &page->AddComponent<RoleModelShowComponent>();
        models->ShowIn(picture);
        models->SetQuadBgTexture(page->AssetComponent()->GetTexture("uitexture_rolestage", "hero_top_bg"));
        models->SetCameraParamForRole();
        models->AddDragComponent(place, *page);
        models->OnShow();
    }
    void Show(int tid) {
        CreatureData& hero = RoleHelper::CreateTempRoleData(tid, 5, 1);
        models->ShowRoleWithFixCamera(hero, 5);
        // The hero is disposed while the model may still be loading, so the component must take
        // what it needs from it during the call.
        hero.Dispose();
    }
    static std::vector<SceneObject*> Standing() {
        std::vector<SceneObject*> standing;
        SceneObject& group = *Engine::Application::Current().scene.Find("/Global/ModelShow/Group");
        for (SceneObject* child : group.Children()) {
            // Inactive children are not on show, and the quad only carries the background, so
            // neither counts.
            if (child->IsActive() && child->Name() != "quad") standing.push_back(child);
        }
        return standing;
    }

    Client client;
    UI* page = nullptr;
    RoleModelShowComponent* models = nullptr;
};

TEST_F(ModelShow, ShowsTheModelRequestedLast) {
    Show(1001);
    Show(1002);
    Show(1005);
    client.Until([] { return Standing().size() == 1; });
    // The wait above ends with the first model that arrives. Thirty more frames give the other
    // requests time to finish, so that a late one would be noticed.
    client.Step(30);
    ASSERT_EQ(Standing().size(), 1u);
    EXPECT_EQ(Standing()[0]->Name(), "hero_nyx(Clone)");
    Show(1001);
    client.Until([] { return Standing().size() == 1; });
    Show(1005);  // already loaded: shown immediately
    EXPECT_EQ(Standing().at(0)->Name(), "hero_nyx(Clone)");
}

TEST_F(ModelShow, DraggingRotatesTheModel) {
    Show(1001);
    client.Until([] { return Standing().size() == 1; });
    const float before = Standing()[0]->transform.LocalEulerAngles().y;
    client.finger.Drag({300, 667}, {400, 667});
    // remainder brings the difference into the range from -180 to 180: a turn from 10 to 250
    // degrees is 240 at first and becomes -120.
    const float turned = std::remainder(Standing()[0]->transform.LocalEulerAngles().y - before, 360.0f);
    EXPECT_LT(turned, -90);  // to the right: the side that was on the left becomes visible
}

// Otherwise the models would be stretched.
TEST_F(ModelShow, TheTextureKeepsTheSizeOfItsImage) {
    SceneObject& place = client.Part("UICommonExplain/modelTex");
    place.transform.SetSizeDelta({750, 1170});
    client.Step();
    EXPECT_EQ(place.Get<Engine::RawImage>()->GetTexture()->Height(), 1170);
}

TEST_F(ModelShow, IsDisposedWithItsWindow) {
    SceneObject& place = *Engine::Application::Current().scene.Find("/Global/ModelShow");
    Show(1003);  // disposed before it is loaded
    models->Dispose();
    client.Step(30);
    EXPECT_EQ(place.ChildCount(), 0);
}

TEST_F(ModelShow, TheLastWindowTurnsTheSceneLightOn) {
    // Takes back the OnShow of the constructor, so that no window shows models when the light is
    // created. After that, `models` is the first to show and `next` the second, and the light must
    // stay off until both are done.
    models->OnHide();
    SceneObject& light = SceneObject::Create("light");
    light.SetTag("scene_light");
    models->OnShow();
    auto& next = ComponentFactory::Create<RoleModelShowComponent>();
    next.OnShow();
    models->OnHide();
    EXPECT_FALSE(light.IsActive());
    EXPECT_EQ(Model::DeviceHelper::GetAntiAliase(), 4);
    // Disposing without a call of OnHide must count as hiding, or the light would stay off.
    next.Dispose();
    EXPECT_TRUE(light.IsActive());
    EXPECT_EQ(Model::DeviceHelper::GetAntiAliase(), 2);
}

// Each model appears at the position of its window element. Hidden ones are reused.
TEST(ModelShows, ModelsAppearAtTheirElements) {
    Client client;
    client.LogIn();
    auto& models = ComponentFactory::Create<CreatureModelShowComponent>();
    CreatureData &knight = RoleHelper::CreateTempRoleData(1001, 5, 1),
                 &witch = RoleHelper::CreateTempRoleData(1005, 5, 1);
    // Models are found by the sid of their unit, so the two need different ones.
    knight.Sid = "knight";
    witch.Sid = "witch";
    EXPECT_THROW(models.GetModel(knight), std::invalid_argument);
    const auto& eye = Engine::Camera::Interface();
    // The places come from the interface camera but are checked through the camera of the models:
    // an x of 0.25 in one view must be 0.25 in the other, wherever the two cameras stand.
    const Vector3 left = eye.ViewportToWorld({0.25f, 0.5f, 100}),
                  right = eye.ViewportToWorld({0.75f, 0.5f, 100});
    const auto where = [&](const CreatureData& unit) {
        return models.GetMyCamera().WorldToViewport(models.GetModel(unit).transform.Position());
    };

    // The knight is listed twice on purpose: a repeated unit must not keep the task from
    // finishing.
    auto shown = models.ShowModelList({{&knight, left}, {&witch, right}, {&knight, left}});
    EXPECT_TRUE(client.Until([&] { return shown.IsDone(); }));
    EXPECT_NEAR(where(knight).x, 0.25f, 0.01f);
    EXPECT_NEAR(where(witch).x, 0.75f, 0.01f);
    EXPECT_EQ(models.GetRenderTexture()->Width(), 750);
    EXPECT_EQ(models.GetRenderTexture()->Height(), 750);

    const SceneObject* const model = &models.GetModel(knight);
    models.HideModel("knight");
    EXPECT_FALSE(model->IsActive());
    // No step is made before IsDone is asked, so showing a hidden model again must not involve
    // loading.
    EXPECT_TRUE(models.ShowModel(knight, right).IsDone()) << "the hidden model is reused";
    EXPECT_EQ(&models.GetModel(knight), model);
    EXPECT_TRUE(model->IsActive());
    EXPECT_NEAR(where(knight).x, 0.75f, 0.01f);

    // A second model of the same unit, which can't be found by its sid.
    auto another = models.CreatModel(knight);
    ASSERT_TRUE(client.Until([&] { return another.IsDone(); }));
    // The result can be taken because the wait above has made sure that the task is done.
    const Body* const twin = another.await_resume();
    EXPECT_TRUE(twin->Model().IsActiveInHierarchy());
    EXPECT_NE(&twin->Model(), model);
    EXPECT_EQ(&models.GetModel(knight), model);

    models.Dispose();
    knight.Dispose();
    witch.Dispose();
    client.Step(3);
    EXPECT_EQ(Engine::Application::Current().scene.Find("/Global/ModelShow")->ChildCount(), 0);
}

}  // namespace
