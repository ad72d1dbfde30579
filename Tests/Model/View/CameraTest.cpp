#include "Model/View/CameraComponent.h"

#include <gtest/gtest.h>

#include "Engine/Ui/Canvas.h"
#include "Model/Core/Game.h"
#include "Tests/Support/Client.h"

using Engine::Vector3;

// As names and bars do that follow a hero.
TEST(Cameras, AnElementCoversItsPointOfTheWorldAndStaysOnTheScreen) {
    Client client;
    ASSERT_TRUE(client.Until([] { return Model::CameraComponent::InstanceOrNone() != nullptr; }));
    const auto& cameras = Model::CameraComponent::Instance();
    ASSERT_NE(cameras.MainCamera(), nullptr);
    const Engine::SceneObject& canvas = *client.app.scene.Find("Global/UI/MiddleCanvas");
    const Engine::Vector2 screen = Engine::Screen::Size();

    const auto shownAt = [&](float x, float y) {
        const Vector3 world = cameras.MainCamera()->ScreenToWorld({x, y, 5});
        return cameras.UICamera().WorldToScreen(cameras.WorldToUIWorld(canvas, world, 100, 40));
    };
    const Vector3 inside = shownAt(200, 300), beyond = shownAt(screen.x + 500, -500);
    EXPECT_NEAR(inside.x, 200, 0.1);
    EXPECT_NEAR(inside.y, 300, 0.1);
    EXPECT_NEAR(beyond.x, screen.x - 50, 0.1);
    EXPECT_NEAR(beyond.y, 40, 0.1);
}
