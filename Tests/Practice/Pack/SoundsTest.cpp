/*
 * Renders short pieces of notes with Practice::PlayNotes and checks the bytes or the error that
 * comes back. The fixture writes each piece to the same file in a temporary folder, so a later
 * call replaces the earlier piece. One test decodes the result with SDL_mixer and examines its
 * samples, the other compares error messages.
 */
#include "Practice/Pack/Sounds.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include "Engine/Core/Files.h"
#include "Practice/Pack/Content.h"
#include "Tests/Support/TemporaryFolder.h"

namespace {

class Sounds : public testing::Test {
protected:
    std::string Play(const std::string& notes) {
        Engine::ReplaceFile(folder.path / "piece.notes", notes);
        return Practice::PlayNotes(folder.path / "piece.notes");
    }
    // Cuts the message after "notes:", so that the folder's changing path drops out and the text
    // begins with the line number, as in "2: there is no instrument kazoo".
    std::string MistakeIn(const std::string& notes) {
        try {
            Play(notes);
            return "none";
        } catch (const Practice::ContentError& error) {
            const std::string text = error.what();
            return text.substr(text.find("notes:") + 6);
        }
    }

    TemporaryFolder folder;
};

TEST_F(Sounds, LoopsHaveTheirExactLengthAndDoNotClick) {
    const std::string notes = "tempo 120\nloops\nreverb 0.5\nflute A4/4", music = Play(notes);
    EXPECT_EQ(music, Play(notes)) << "equal notes must give equal files";

    // The dummy driver lets the mixer open without a sound card. It must be set before the audio
    // device is opened.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_EQ(Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024), 0) << Mix_GetError();
    Mix_Chunk* const chunk =
        Mix_LoadWAV_RW(SDL_RWFromConstMem(music.data(), static_cast<int>(music.size())), 1);
    ASSERT_TRUE(chunk) << Mix_GetError();
    const std::span samples(reinterpret_cast<const std::int16_t*>(chunk->abuf), chunk->alen / 2);
    // Four beats at 120 per minute last 4 * 60 / 120 = 2 seconds, which is 88200 frames of two
    // samples.
    ASSERT_EQ(samples.size(), 2 * 88200u) << "two seconds";
    // The second difference of the left channel. A click has a larger one than the music.
    const auto bend = [&](std::size_t at) {
        // The index wraps as in a loop: bend(88199) compares frames 88199, 0 and 1.
        const auto value = [&](std::size_t i) { return int{samples[2 * (i % 88200)]}; };
        return std::abs(value(at) - 2 * value(at + 1) + value(at + 2));
    };
    int usual = 0;
    for (std::size_t i = 0; i < 88190; ++i) usual = std::max(usual, bend(i));
    // These positions lie around the seam, where the end meets the start.
    for (std::size_t i = 88190; i < 88205; ++i) EXPECT_LE(bend(i), usual) << i;
    Mix_FreeChunk(chunk);
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);  // or later tests would use the same driver
    unsetenv("SDL_AUDIODRIVER");
}

TEST_F(Sounds, MistakesAreReportedWithTheirLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"harp C4\nkazoo C4", "2: there is no instrument kazoo"},
        {"harp H4", "1: 'H4' isn't a note"},
        {"wind C4>", "1: '' isn't a note"},
        {"harp C4/0", "1: '0' isn't a number above 0"},
        {"reverb 2", "1: reverb takes 0 to 1"},
        {"damped", "1: '' isn't a number above 0"},
        {"tempo fast", "1: tempo takes the beats per minute"},
    };
    for (const auto& [notes, mistake] : cases) EXPECT_EQ(MistakeIn(notes), mistake) << notes;
}

}  // namespace
