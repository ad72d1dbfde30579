/*
 * Plays music and sounds in a started client and judges them by the audio sources under
 * Global/Audio, whose volumes are added up for each sound. Every test makes its requests, steps
 * the client so that loading and fading can go on, and then measures. Music is requested through
 * BGMComponent, clicks through a PlaySound event, and the remaining sounds directly through
 * AudioComponent, which also holds the volumes and the cached clips.
 */
#include <gtest/gtest.h>

#include "Engine/Audio/AudioSource.h"
#include "Hotfix/Adventure/BGMComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Model/Config/HostRows.h"
#include "Model/Config/ProtoConfigComponent.h"
#include "Model/Core/Game.h"
#include "Model/Res/ResourcesComponent.h"
#include "Model/View/AudioComponent.h"
#include "Tests/Support/Client.h"

namespace {

constexpr int second = Engine::Clock::FramesPerSecond;
constexpr int home = 1, battle = 2, buttonClick = 100, battleBegins = 122;  // rows of sound_info

class Music : public testing::Test {
protected:
    Client client;
    void SetUp() override { client.Start(); }
    // Returns the volume of a sound, added up over all sources that play it. 1 is the volume of its row.
    float Volume(int sound) const {
        // The row is used without a check for null, so the sound must be in sound_info.
        const auto& row = *Model::ProtoConfigComponent::Instance().Get<Model::sound_info>(sound);
        float volume = 0;
        for (const auto* source : client.app.scene.Find("Global/Audio")->GetAll<Engine::AudioSource>()) {
            // A source may have no clip, so that is checked before its name is read. Silent
            // sources that are kept for reuse don't count.
            if (source->IsPlaying() && source->Clip() && source->Clip()->Name() == *row.name)
                volume += source->Volume();
        }
        // Rows give volumes in thousandths. A row of 500 that plays at 0.5 yields 0.5 * 1000 / 500
        // = 1, and two sources playing it yield 2.
        return volume * 1000 / static_cast<float>(row.volume);
    }
};

TEST_F(Music, MusicIsCrossFaded) {
    auto& music = Hotfix::BGMComponent::Instance();
    music.PlayMainMusic();
    client.Step(2 * second);
    EXPECT_FLOAT_EQ(Volume(home), 1);
    music.PlayMainMusic();  // goes on
    client.Step();
    EXPECT_FLOAT_EQ(Volume(home), 1);

    music.PlayMusic(battle);
    client.Step(second / 2);
    EXPECT_NEAR(Volume(home), 0.5, 0.2);
    EXPECT_NEAR(Volume(battle), 0.5, 0.2);
    client.Step(second);
    EXPECT_FLOAT_EQ(Volume(home), 0);
    EXPECT_FLOAT_EQ(Volume(battle), 1);

    music.PauseMusic();
    client.Step(2 * second);
    EXPECT_FLOAT_EQ(Volume(battle), 0);
    music.ReplayMusic();
    client.Step(2 * second);
    EXPECT_FLOAT_EQ(Volume(battle), 1);
}

// Music may be stopped or replaced while its clip is being loaded.
TEST_F(Music, OnlyTheLastRequestedOnePlays) {
    auto& music = Hotfix::BGMComponent::Instance();
    music.PlayMainMusic();
    music.PlayMusic(battle);
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume(home), 0);
    EXPECT_FLOAT_EQ(Volume(battle), 1);
    music.PlayMainMusic();
    music.StopMusic();
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume(home) + Volume(battle), 0);
    music.PlayMainMusic();
    music.StopMusic();
    music.PlayMainMusic();
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume(home), 1);
    // Stops the music without telling BGMComponent, which must start it again even though it
    // requested the same music last.
    Model::AudioComponent::Instance().Stop(home, false);
    music.PlayMainMusic();
    client.Step(3 * second);
    EXPECT_FLOAT_EQ(Volume(home), 1);
}

TEST_F(Music, ClipsOfFinishedSoundsAreCached) {
    auto& audio = Model::AudioComponent::Instance();
    const auto click = [] { Hotfix::Game::EventSystem().Run(Hotfix::EventIdType::PlaySound, buttonClick); };
    click();
    click();
    EXPECT_FLOAT_EQ(Volume(buttonClick), 2);
    audio.SetSoundVolume(0.25f);
    audio.SetMusicVolume(7);
    // The new volume applies to clicks that are already playing: 2 * 0.25 = 0.5. The music volume
    // of 7 is limited to 1.
    EXPECT_FLOAT_EQ(Volume(buttonClick), 0.5f);
    EXPECT_FLOAT_EQ(audio.MusicVolume(), 1);
    client.Step(second);
    EXPECT_FALSE(audio.IsPlaying(buttonClick));
    for (int i = 0; i < 30; ++i) {
        click();
        client.Step(second / 2);
    }
    const auto sources = client.app.scene.Find("Global/Audio")->GetAll<Engine::AudioSource>();
    // The 30 clicks came half a second apart, so sources that have finished must be used again
    // instead of adding up.
    EXPECT_LE(sources.size(), 2u);
    EXPECT_TRUE(Model::ResourcesComponent::Instance().IsLoadedBundle("ui_click"));
    audio.Clean();
    EXPECT_FALSE(Model::ResourcesComponent::Instance().IsLoadedBundle("ui_click"));
    audio.Play(12345);  // no such sound
    audio.PlayAsync(battleBegins);
    audio.PlayAsync(battleBegins);
    client.Step(3);
    // Two requests for a sound that is still loading are heard once: 0.25, not 0.5.
    EXPECT_FLOAT_EQ(Volume(battleBegins), 0.25f);
}

}  // namespace
