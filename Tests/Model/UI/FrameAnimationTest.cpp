/*
 * Steps a client frame by frame and notes which sprite an image shows, to check the speed, the end
 * and the looping of a sprite animation. It then compares the debug string of the resources before
 * and after the object is destroyed, to see that the animation lets go of what it held.
 */
#include "Model/UI/FrameAnimationSprite.h"

#include <gtest/gtest.h>

#include "Engine/Ui/Image.h"
#include "Model/Res/ResourcesComponent.h"
#include "Tests/Support/Client.h"

TEST(FrameAnimation, PlaysItsSpritesThenCallsBack) {
    Client client;
    client.Start();
    auto& object =
        Engine::SceneObject::Create("stars", client.app.scene.Find("Global/UI/MiddleCanvas"), true);
    auto& image = object.Add<Engine::Image>();
    auto& play = object.Add<Model::FrameAnimationSprite>();
    play.atlasName = "common";
    play._picName = "stars_primary_0";
    play._picCount = 3;
    play._isAutoPlay = play._isLoop = false;
    play.FPS = 10;
    int finished = 0;
    play.StartPlay([&] { ++finished; });
    std::string shown;
    for (int frame = 0; frame < 15; ++frame) {
        client.Step();
        shown += image.GetSprite() ? image.GetSprite()->Name().back() : '-';
        // The callback comes once, in the frame that shows the last sprite: finished is 0 until
        // the name ends in 3 and stays 1 from then on.
        EXPECT_EQ(finished, shown.back() == '3');
    }
    EXPECT_EQ(std::string(shown.begin(), std::unique(shown.begin(), shown.end())), "-123") << shown;
    EXPECT_FALSE(play.IsPlaying());

    play.FPS = 1000;  // at most one per frame
    play._isLoop = true;
    play.StartPlay();
    // Four frames show 01, 02, 03 and, after the loop, 01 again.
    client.Step(4);
    EXPECT_EQ(image.GetSprite()->Name(), "stars_primary_01");
    const std::string held = Model::ResourcesComponent::Instance().DebugString();
    object.Destroy();
    client.Step();
    const std::string released = Model::ResourcesComponent::Instance().DebugString();
    EXPECT_NE(released, held);

    auto& hidden = Engine::SceneObject::Create("hidden");
    hidden.SetActive(false);
    auto& unseen = hidden.Add<Model::FrameAnimationSprite>();
    unseen.atlasName = "common";
    unseen._picCount = 3;
    // This object was never active, yet playing and destroying it must leave nothing held.
    unseen.StartPlay();
    hidden.Destroy();
    client.Step();
    EXPECT_EQ(Model::ResourcesComponent::Instance().DebugString(), released);
}
