/*
 * Checks what audio sources report, what a device puts out and which sound files are refused. The
 * sounds are synthesized, and the application's clock moves in steps, so playback can be counted
 * in frames without a device. For the device tests, a recorder makes SDL write its output to a
 * file and reads the peak back. It must exist before the device, as SDL chooses its driver when
 * audio starts.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "Engine/Animation/Tween.h"
#include "Engine/Audio/AudioDevice.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Files.h"
#include "Tests/Support/ExpectedLog.h"
#include "Tests/Support/TemporaryFolder.h"

using namespace Engine;

namespace {

// Little-endian, the lowest byte first: Bytes(44100, 2) gives 0x44 0xAC. The size can be 4 at
// most, as a shift by 32 bits is undefined.
std::string Bytes(std::uint32_t value, int size) {
    std::string bytes;
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> 8 * i);
    return bytes;
}

// A loud square tone, 16 bits on one channel.
std::string Wav(float seconds, int rate = 44100) {
    const auto size = static_cast<std::uint32_t>(seconds * static_cast<float>(rate)) * 2;
    const auto hertz = static_cast<std::uint32_t>(rate);
    std::string data;
    // The sign changes after 50 samples, which makes 441 Hz at the default rate. 0xFFFF - 20000 is
    // 45535, which reads as -20001 in 16 signed bits.
    for (std::uint32_t i = 0; i < size / 2; ++i) data += Bytes(i / 50 % 2 ? 20000 : 0xFFFF - 20000, 2);
    return "RIFF" + Bytes(36 + size, 4) + "WAVEfmt " + Bytes(16, 4) + Bytes(1, 2) + Bytes(1, 2) +
           Bytes(hertz, 4) + Bytes(hertz * 2, 4) + Bytes(2, 2) + Bytes(16, 2) + "data" + Bytes(size, 4) +
           data;
}

class Audio : public testing::Test {
protected:
    Application app{{.time = Clock::Mode::Stepped}};
    std::unique_ptr<AudioClip> clip = AudioClip::FromFile("tone", Wav(0.5f));
    AudioSource& source = SceneObject::Create("Audio").Add<AudioSource>();
};

TEST_F(Audio, FollowsTheClockWithoutADevice) {
    ASSERT_NEAR(clip->Length(), 0.5f, 1e-4f);
    source.Play();
    EXPECT_FALSE(source.IsPlaying());  // without a clip
    source.SetClip(clip.get());
    // Sounds go on at a time scale of zero. The delay of 0.1 s and the 0.5 s of the clip make 18
    // frames at 30 per second, so the source still plays after 17 and has ended after 19.
    app.clock.timeScale = 0;
    source.Play(0.1f);
    app.Step(17);
    EXPECT_TRUE(source.IsPlaying());
    app.Step(2);
    EXPECT_FALSE(source.IsPlaying());

    source.SetLoops(true);
    source.Play();
    app.Step(40);
    EXPECT_TRUE(source.IsPlaying());
    source.SetLoops(false);  // the current repetition has 5 more frames
    app.Step(4);
    EXPECT_TRUE(source.IsPlaying());
    app.Step(2);
    EXPECT_FALSE(source.IsPlaying());

    source.Play();
    source.SetEnabled(false);
    EXPECT_FALSE(source.IsPlaying());
    source.SetEnabled(true);
    source.Play();
    clip.reset();
    EXPECT_FALSE(source.IsPlaying());
    source.SetVolume(3);
    EXPECT_EQ(source.Volume(), 1);
}

// While this exists, audio devices write their output to a file.
class Recorder {
public:
    explicit Recorder(Application& app) : app(app) {
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    }
    ~Recorder() {
        unsetenv("SDL_AUDIODRIVER");
        unsetenv("SDL_DISKAUDIOFILE");
        SDL_QuitSubSystem(SDL_INIT_AUDIO);  // or later tests would use the same driver
    }
    std::int16_t Loudest() const {
        const std::string heard = ReadFile(file);
        std::int16_t loudest = 0;
        // Negative samples don't count, and half a sample at the end is left out. An empty file
        // gives 0.
        for (std::size_t i = 0; i + 1 < heard.size(); i += 2) {
            std::int16_t sample;
            std::memcpy(&sample, &heard[i], 2);
            loudest = std::max(loudest, sample);
        }
        return loudest;
    }
    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            app.Step();
            // The clock steps at once, but SDL's audio thread needs real time to write.
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
    }
    void WaitForSound() {
        while (Loudest() == 0) Step();
    }

private:
    Application& app;
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "heard.raw";
};

void PlayForEver(AudioClip& clip) {
    AudioSource& source = SceneObject::Create("Audio").Add<AudioSource>();
    source.SetClip(&clip);
    source.SetVolume(0.5f);
    source.SetLoops(true);
    source.Play();
}

// Returns the peak of several sources that play at once.
std::int16_t LoudestOf(int count, Application& app, std::unique_ptr<AudioClip> clip) {
    Recorder recorder(app);
    {
        AudioDevice device(app);
        for (int i = 0; i < count; ++i) PlayForEver(*clip);
        recorder.WaitForSound();
        recorder.Step(10);
        // The clip goes while its sources still loop, and the device has to cope with that in the
        // next frame.
        clip.reset();
        app.Step();
    }
    return recorder.Loudest();
}

TEST_F(Audio, IsPlayedThroughADevice) {
    // 20000 at half volume is 10000, of which about 56 % are heard. Four such sounds reach about
    // 11200 in the next test, not 4 * 5600 = 22400.
    EXPECT_NEAR(LoudestOf(1, app, std::move(clip)), 5600, 300) << "leaves headroom for other sounds";
}

TEST_F(Audio, SimultaneousSoundsAreOnlyALittleLouder) {
    EXPECT_NEAR(LoudestOf(4, app, std::move(clip)), 2 * 5600, 600);
}

TEST_F(Audio, SurvivesTheLossOfItsDeviceAndIsSilentWhileMinimized) {
    Recorder recorder(app);
    AudioDevice device(app);
    PlayForEver(*clip);
    recorder.WaitForSound();
    SDL_Event lost{};
    lost.type = SDL_AUDIODEVICEREMOVED;
    lost.adevice.which = 2;
    app.scene.Pause(true);
    device.Take(lost);
    recorder.Step(20);
    // WaitForSound has left loud samples in the file, so a peak of 0 shows that the recording was
    // started afresh by a newly opened device, and that this one stays silent during the pause.
    EXPECT_EQ(recorder.Loudest(), 0);
    app.scene.Pause(false);
    recorder.WaitForSound();
}

TEST_F(Audio, DamagedSoundsAreRefused) {
    // 28 bytes of page header, then the identification header up to the sample rate. The second
    // page has a position of 88200 samples, which makes 2 s at 44100 Hz.
    std::string ogg = "OggS" + std::string(24, '\0') + "\x01vorbis" + Bytes(0, 4) + "\x02" + Bytes(44100, 4);
    ogg += "OggS" + Bytes(4, 2) + Bytes(88200, 4) + Bytes(0, 4);
    EXPECT_NEAR(AudioClip::FromFile("ogg", ogg)->Length(), 2, 1e-5f);

    std::string noFormat = Wav(0.1f);
    noFormat.replace(12, 3, "xxx");
    // Wav(0.1f) has 8864 bytes: 3000 end within the samples, 30 within the format chunk. 40 bytes
    // of the Ogg file end right before the sample rate.
    const std::pair<std::string, const char*> cases[] = {
        {Wav(0.1f).substr(0, 3000), "unexpected end of file"},
        {Wav(0.1f).substr(0, 30), "unexpected end of file"},
        {"RIFF", "unexpected end of file"},
        {noFormat, "the format chunk is missing"},
        {"", "neither a WAV nor an Ogg file"},
        {"OggS", "not a Vorbis stream"},
        {ogg.substr(0, 40), "unexpected end of file"},
    };
    for (const auto& [bytes, problem] : cases) {
        const ExpectedLog expected(std::string("The sound 'cut' is damaged: ") + problem);
        EXPECT_EQ(AudioClip::FromFile("cut", bytes), nullptr) << problem;
    }
}

}  // namespace
