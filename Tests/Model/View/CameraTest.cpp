/*
 * Checks three duties of the camera component in a running client: placing interface elements over
 * points of the world, reporting the end of camera animations, and adapting the field of view to
 * the shape of the window. The first two need only the component and a few calls, while the last
 * resizes a real offscreen window and reads its pixels.
 */
#include "Model/View/CameraComponent.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "Engine/Render/Snapshot.h"
#include "Engine/Ui/Canvas.h"
#include "Model/Core/Game.h"
#include "Tests/Support/Client.h"

using Engine::Vector3;

// Names and health bars follow heroes like this.
TEST(Cameras, ElementsCoverTheirPointOfTheWorldAndStayOnTheScreen) {
    Client client;
    ASSERT_TRUE(client.Until([] { return Model::CameraComponent::InstanceOrNone() != nullptr; }));
    const auto& cameras = Model::CameraComponent::Instance();
    ASSERT_NE(cameras.MainCamera(), nullptr);
    const Engine::SceneObject& canvas = *client.app.scene.Find("Global/UI/MiddleCanvas");
    const Engine::Vector2 screen = Engine::Screen::Size();

    // Goes full circle: a screen position becomes a point 5 in front of the main camera, then a
    // position on the canvas, then a screen position again. Without clamping, the result equals
    // the input.
    const auto shownAt = [&](float x, float y) {
        const Vector3 world = cameras.MainCamera()->ScreenToWorld({x, y, 5});
        return cameras.UICamera().WorldToScreen(cameras.WorldToUIWorld(canvas, world, 100, 40));
    };
    const Vector3 inside = shownAt(200, 300), beyond = shownAt(screen.x + 500, -500);
    EXPECT_NEAR(inside.x, 200, 0.1);
    EXPECT_NEAR(inside.y, 300, 0.1);
    // An element of 100 by 40 stays half its width away from the side and its full height above
    // the bottom, so y = -500 becomes 40.
    EXPECT_NEAR(beyond.x, screen.x - 50, 0.1);
    EXPECT_NEAR(beyond.y, 40, 0.1);
}

// Battles wait for the end of theirs.
TEST(Cameras, AnimationsEndEvenIfTheirObjectIsInactive) {
    Client client;
    client.LogIn();
    Engine::SceneObject& moved = Engine::SceneObject::Create("moved");
    moved.SetActive(false);
    bool hasEnded = false;
    // The callback has to come within one frame although the inactive object can't show the
    // animation.
    Model::CameraComponent::Instance().PlayCameraAnim(&moved, "battle_triumph", [&] { hasEnded = true; });
    client.Step();
    EXPECT_TRUE(hasEnded);
}

// The picture is 750 wide, and its height follows the window between the limits 1333 and 1875:
// 375x812 gives 750 * 812 / 375 = 1624, while 250x1000 would give 3000 and gets 1875. The field of
// view grows with that height, 20 * 1624 / 1333 = 24.37, but not beyond 25.
TEST(Cameras, TheViewAdaptsToTheWindowsAspectRatio) {
    struct {
        int width, height;
        float pictureHeight, fieldOfView;
        bool hasSides;
    } const windows[] = {
        {375, 812, 1624, 24.37f, false},   // a tall phone
        {960, 540, 1333, 20, true},        // a desktop: the field of view is that of a usual screen
        {250, 1000, 1875, 25, true},       // taller than the game can use
        {750, 1334, 1334, 20.02f, false},  // and back
    };
    // Offscreen, the window can't become larger than at the start.
    Client client({.picture = Engine::Display::Kind::Offscreen, .screen = {960, 1334}});
    client.LogIn();
    auto& cameras = Model::CameraComponent::Instance();
    // Sets 20 as the field of view from which the expected values in the table follow.
    cameras.Init(cameras.MainCamera()->Owner().transform.Position(), cameras.GetCameraRot(), 20, 0);
    cameras.Record("before");
    for (const auto& window : windows) {
        SCOPED_TRACE(testing::Message() << window.width << "x" << window.height);
        SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), window.width, window.height);
        client.Step(2);
        EXPECT_EQ(Engine::Screen::Size().x, 750);
        EXPECT_EQ(Engine::Screen::Size().y, window.pictureHeight);
        EXPECT_NEAR(cameras.MainCamera()->fieldOfView, window.fieldOfView, 0.02);
        // This includes the margins outside the picture, so it has the size of the window and not
        // that of Screen::Size().
        const Engine::Bitmap whole = client.display.WholeWindow();
        ASSERT_EQ(whole.width, window.width);
        ASSERT_EQ(whole.height, window.height);
        // The margins beside the picture have its colours.
        for (const auto& [x, y] : {std::pair{2, 2}, {window.width - 3, window.height - 3}}) {
            const std::uint8_t* const pixel = whole.At(x, y);
            if (window.hasSides) EXPECT_GT(pixel[0] + pixel[1] + pixel[2], 0);
        }
    }
    // Stored poses are adapted, too.
    cameras.Recover("before", true);
    // The window still has the size of the last row, so the pose recorded before the loop has to
    // come back with that row's field of view.
    EXPECT_NEAR(cameras.MainCamera()->fieldOfView, 20.02, 0.02);
}
