#include <gtest/gtest.h>

#include "Engine/Audio/AudioSource.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Adventure/BGMComponent.h"
#include "Model/Core/Game.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/AudioComponent.h"
#include "Tests/Support/Client.h"

namespace {

constexpr int second = Engine::Clock::FramesPerSecond;
constexpr float battleVolume = 0.75f;  // its row's

class Music : public testing::Test {
protected:
    Client client;
    void SetUp() override { client.Start(); }
    // How loud a clip is, added up over all sources that play it.
    float Volume(const std::string& clip) const {
        float volume = 0;
        for (const auto* source : client.app.scene.Find("Global/Audio")->GetAll<Engine::AudioSource>()) {
            if (source->IsPlaying() && source->Clip() && source->Clip()->Name() == clip)
                volume += source->Volume();
        }
        return volume;
    }
};

TEST_F(Music, OneMusicFadesIntoTheNext) {
    auto& music = Hotfix::BGMComponent::Instance();
    music.PlayMainMusic();
    client.Step(2 * second);
    EXPECT_FLOAT_EQ(Volume("music_main"), 1);
    music.PlayMainMusic();  // goes on
    client.Step();
    EXPECT_FLOAT_EQ(Volume("music_main"), 1);

    music.PlayMusic(2);
    client.Step(second / 2);
    EXPECT_NEAR(Volume("music_main"), 0.5, 0.2);
    EXPECT_NEAR(Volume("music_battle"), 0.5, 0.2);
    client.Step(second);
    EXPECT_FLOAT_EQ(Volume("music_main"), 0);
    EXPECT_FLOAT_EQ(Volume("music_battle"), battleVolume);

    music.PauseMusic();
    client.Step(2 * second);
    EXPECT_FLOAT_EQ(Volume("music_battle"), 0);
    music.ReplayMusic();
    client.Step(2 * second);
    EXPECT_FLOAT_EQ(Volume("music_battle"), battleVolume);
}

// Its clip may still be on its way when it is no longer wanted.
TEST_F(Music, OnlyTheLastOneWantedIsHeard) {
    auto& music = Hotfix::BGMComponent::Instance();
    music.PlayMainMusic();
    music.PlayMusic(2);
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume("music_main"), 0);
    EXPECT_FLOAT_EQ(Volume("music_battle"), battleVolume);
    music.PlayMainMusic();
    music.StopMusic();
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume("music_main") + Volume("music_battle"), 0);
    music.PlayMainMusic();
    music.StopMusic();
    music.PlayMainMusic();
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume("music_main"), 1);
}

TEST_F(Music, SoundsEndAndTheirClipsAreKeptForAWhile) {
    auto& audio = Model::AudioComponent::Instance();
    const auto click = [] { Hotfix::Game::EventSystem().Run(Hotfix::EventIdType::PlaySound, 100); };
    click();
    click();
    EXPECT_FLOAT_EQ(Volume("ui_click"), 2);
    audio.SetSoundVolume(0.25f);
    audio.SetMusicVolume(7);
    EXPECT_FLOAT_EQ(Volume("ui_click"), 0.5f);
    EXPECT_FLOAT_EQ(audio.MusicVolume(), 1);
    client.Step(second);
    EXPECT_FALSE(audio.IsPlaying(100));
    for (int i = 0; i < 30; ++i) {
        click();
        client.Step(second / 2);
    }
    const auto sources = client.app.scene.Find("Global/Audio")->GetAll<Engine::AudioSource>();
    EXPECT_LE(sources.size(), 2u);
    EXPECT_TRUE(Model::ResourcesComponent::Instance().IsLoadedBundle("ui_click"));
    audio.Clean();
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("ui_click"));
    audio.Play(12345);  // no such sound
    audio.PlayAsync(122);
    audio.PlayAsync(122);
    client.Step(3);
    EXPECT_FLOAT_EQ(Volume("battle_enter"), 0.25f);
}

}  // namespace
