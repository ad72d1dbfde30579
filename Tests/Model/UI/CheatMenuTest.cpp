/*
 * Runs a whole development client and checks two debugging aids: the hidden menu with battle logs
 * and the monitor of how often pixels are drawn. The menu is opened by a simulated finger, then
 * read and clicked through its named parts. The overdraw tests wait for the monitor, build a scene
 * whose coverage can be worked out by hand and compare the ratio after a few steps. What they
 * build points to local textures, meshes and materials, so it is destroyed before those locals
 * end.
 */
#include "Model/UI/CheatMenu.h"

#include <gtest/gtest.h>

#include "Engine/Render/Camera.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Model/UI/OverdrawMonitor.h"
#include "Tests/Support/Client.h"

using namespace Model;

TEST(CheatMenu, HoldingTheCornerPausesTheGameAndShowsBattleLogs) {
    Client client({.development = true});
    ASSERT_TRUE(client.Until([] { return CheatMenu::InstanceOrNone() != nullptr; }));
    CheatMenu& menu = CheatMenu::Instance();
    // Pages stop at 20: battles 1 to 19 have a page each and battles 20 to 25 share the last one,
    // although StartNewPage is called before each.
    for (int battle = 1; battle <= 25; ++battle) {
        menu.StartNewPage();
        menu.AddRoundLog("battle " + std::to_string(battle));
    }
    const auto isOpen = [] { return UIComponent::Instance().IsShowing(UIType::CheatMenu); };
    client.finger.Press(Engine::Vector2{20, 20});
    client.Step(40);
    client.finger.Release();
    // A new press starts the count again. Otherwise these 40 + 40 frames would be more than the 40
    // + 25 that are enough below.
    client.finger.Press(Engine::Vector2{20, 20});
    client.Step(40);
    EXPECT_FALSE(isOpen()) << "released in between";
    client.finger.Move({100, 0});
    client.Step(60);
    EXPECT_FALSE(isOpen()) << "the finger is elsewhere";
    const float most = OverdrawMonitor::Instance().MaxOverdraw;
    client.finger.Move({-100, 0});
    // 25 frames alone can't open the menu, as 40 weren't enough above. The 40 frames before the
    // finger moved away must still count.
    client.Step(25);
    client.finger.Release();
    ASSERT_TRUE(isOpen());
    EXPECT_EQ(client.app.clock.timeScale, 0);

    UI& window = *UIComponent::Instance().Get(UIType::CheatMenu);
    const auto text = [&](const char* part) { return window.Require<Engine::Text>(part).GetText(); };
    const auto click = [&](const char* part) {
        client.finger.Click(window.Require<Engine::SceneObject>(part));
    };
    EXPECT_TRUE(text("overdrawText").starts_with("Each pixel is drawn")) << text("overdrawText");
    EXPECT_EQ(text("pageText"), "20/20");
    EXPECT_EQ(text("logText"), "battle 20\nbattle 21\nbattle 22\nbattle 23\nbattle 24\nbattle 25\n");
    click("prevBtn");
    EXPECT_EQ(text("logText"), "battle 19\n");
    click("clearBtn");
    EXPECT_EQ(text("pageText"), "0/0");
    click("closeBtn");
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(client.app.clock.timeScale, 1);
    EXPECT_LE(OverdrawMonitor::Instance().MaxOverdraw, most) << "the menu itself was measured";
}

TEST(Overdraw, CountsOverlappingPictures) {
    Client client({.development = true});
    client.Until([] { return OverdrawMonitor::InstanceOrNone() != nullptr; });
    // Other canvases would add to the ratio.
    for (const Engine::SceneObject* object : client.app.scene.Roots()) {
        for (const auto* shown : object->GetAll<Engine::Canvas>()) shown->Owner().SetActive(false);
    }
    auto& canvas = Engine::SceneObject::Create("canvas", nullptr, true);
    canvas.Add<Engine::Canvas>();
    Engine::Texture texture{Engine::Bitmap(1, 1)};
    const auto draw = [&](Engine::Vector2 place) {
        auto& image = Engine::SceneObject::Create("image", &canvas, true);
        image.Add<Engine::RawImage>().SetTexture(&texture);
        image.transform.SetSize(Engine::Screen::Size());
        image.transform.SetLocalPosition({place.x, place.y, 0});
    };
    draw({});
    draw(Engine::Screen::Size() / 2);  // three quarters are outside
    client.Step(2);
    // The first picture covers the screen once, and the visible quarter of the second adds 0.25.
    EXPECT_FLOAT_EQ(OverdrawMonitor::Instance().OverdrawRatio, 1.25f);
    canvas.DestroyImmediately();
    client.Step(2);
    EXPECT_EQ(OverdrawMonitor::Instance().OverdrawRatio, 0);
}

TEST(Overdraw, CountsTheSceneBehindTheWindows) {
    Client client({.development = true, .picture = Engine::Display::Kind::Offscreen});
    client.Until([] { return OverdrawMonitor::InstanceOrNone() && Engine::Camera::Main(); });
    const auto measure = [&] {
        client.Step();
        client.display.Picture();
        client.Step();
        return OverdrawMonitor::Instance().OverdrawRatio;
    };
    const float before = measure();
    // Covers the whole view.
    Engine::Camera& eye = *Engine::Camera::Main();
    eye.orthographic = false;
    Engine::Mesh wall;
    wall.vertices = {{-100, -100, 10}, {100, -100, 10}, {100, 100, 10}, {-100, 100, 10}};
    wall.triangles = {0, 1, 2, 0, 2, 3};
    Engine::Material material(Engine::Shader::Find("World/Sky"));
    auto& body = Engine::SceneObject::Create("wall", &eye.Owner()).Add<Engine::MeshRenderer>();
    body.SetMesh(&wall);
    body.SetMaterial(&material);
    EXPECT_NEAR(measure() - before, 1, 0.01f);
    // Turns {0, 1, 2, 0, 2, 3} into {3, 2, 0, 2, 1, 0}: the same two triangles with the opposite
    // winding. The renderer uses this very mesh, so no second SetMesh is needed.
    std::ranges::reverse(wall.triangles);
    EXPECT_NEAR(measure() - before, 0, 0.01f) << "back faces aren't drawn";
    body.Owner().DestroyImmediately();
}
