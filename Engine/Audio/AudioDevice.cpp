/*
 * Plays the started audio sources through SDL_mixer. Once per frame, Step compares the list of
 * started sources with the voices, which stand for mixer channels: it first stops or adjusts the
 * running ones, then gives a free channel to each due source that has none. Samples are decoded in
 * the background and cached per clip, so a source may have to wait some frames for its sound. The
 * sources know nothing of this, so the whole mixer can be discarded and rebuilt while they play.
 */
#include "Engine/Audio/AudioDevice.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <future>
#include <mutex>

#include "Engine/Audio/AudioSource.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"

namespace Engine {
namespace {

constexpr int Voices = 64;
constexpr float Headroom = 0.56f;  // -5 dB, so that a few sounds at once don't clip
constexpr float SimultaneousSeconds = 0.03f;

using Samples = std::shared_ptr<Mix_Chunk>;

// Decodes a file on another thread, as music takes longer than a frame. One at a time: decoders share state.
Samples Decode(const std::string& file) {
    static std::mutex lock;
    const std::lock_guard guard(lock);
    // SDL reads straight from the file's memory, so the caller must keep the string alive until
    // this returns. The 1 makes SDL_mixer close the stream.
    Samples samples(Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1),
                    [](Mix_Chunk* chunk) {
                        if (chunk) Mix_FreeChunk(chunk);
                    });
    if (!samples) WriteLog(LogLevel::Error, std::string("A sound can't be played: ") + Mix_GetError());
    return samples;
}

}  // namespace

struct AudioDevice::Mixer {
    struct Sound {
        Handle<AudioClip> clip;
        std::shared_future<Samples> samples;
    };
    // A source that is being played.
    struct Voice {
        Handle<AudioSource> source;
        std::uint32_t playCount = 0;
        Samples samples;
        bool loop = false;
        float startedAt = 0;
        float loudness = 1;
    };
    std::map<std::uint32_t, Sound> sounds;  // by the instance id of the clip
    // The index is the number of the mixer channel. An entry without samples is free.
    std::array<Voice, Voices> voices;

    // The order matters: channels must stop before their samples are freed, and the samples must
    // be freed before the library closes. Clearing the sounds also waits for decoding that is
    // still running, because the last future from std::async blocks in its destructor.
    ~Mixer() {
        Mix_HaltChannel(-1);
        voices = {};
        sounds.clear();
        Mix_CloseAudio();
    }

    void Step() {
        // Mute while the window is minimized, as on a phone.
        Mix_MasterVolume(Application::Current().scene.IsPaused() ? 0 : MIX_MAX_VOLUME);
        for (int channel = 0; channel < Voices; ++channel) UpdateChannel(channel);
        const float now = Application::Current().clock.RealSeconds();
        for (AudioSource* source : AudioSource::Started()) {
            if (source->IsPlaying() && now >= *source->startsAt && !HasVoice(*source)) StartVoice(*source);
        }
        // This frees the cached samples of destroyed clips. A voice that still uses them holds its
        // own reference.
        std::erase_if(sounds, [](const auto& entry) { return !entry.second.clip; });
    }

private:
    // Comparing the play count as well tells a restart from the playback before it: after a second
    // Play the old voice no longer matches, and the source gets a new one.
    bool HasVoice(const AudioSource& source) const {
        return std::ranges::any_of(voices, [&](const Voice& voice) {
            return voice.source == &source && voice.playCount == source.playCount;
        });
    }

    // Stops the channel if its source was stopped, but lets a clip play its last samples.
    void UpdateChannel(int channel) {
        Voice& voice = voices[static_cast<std::size_t>(channel)];
        if (!voice.samples) return;
        const AudioSource* const source = voice.source.Get();
        // A looping voice would repeat forever, so it ends as soon as the clock says so. A voice
        // that plays once may run past that moment, as the device lags behind the clock.
        const bool isPlayed = source && source->startsAt && source->playCount == voice.playCount &&
                              source->Clip() && (!voice.loop || source->IsPlaying());
        if (isPlayed && Mix_Playing(channel)) {
            // A clip that ends on the device before it ends by the clock keeps its voice,
            // otherwise Step would start it again. If the source has begun to loop meanwhile, the
            // voice is given up so that Step starts a looping one.
            SetVolume(channel);
        } else if (!isPlayed || (source->Loops() && !voice.loop)) {
            Mix_HaltChannel(channel);
            voice = {};
        }
    }

    void SetVolume(int channel) const {
        const Voice& voice = voices[static_cast<std::size_t>(channel)];
        // At full volume and loudness this is 0.56 * 128 = 71.68, cut to 71.
        Mix_Volume(channel,
                   static_cast<int>(voice.source->Volume() * voice.loudness * Headroom * MIX_MAX_VOLUME));
    }

    // If several hits start the same clip at once, lowers its volume accordingly.
    void BalanceVolume(const Voice& latest) {
        // The latest voice is already in the array, so it counts itself and the list is never
        // empty. Four hits within 0.03 seconds get a loudness of 1 / sqrt(4) = 0.5 each.
        std::vector<int> together;
        for (int channel = 0; channel < Voices; ++channel) {
            const Voice& voice = voices[static_cast<std::size_t>(channel)];
            if (voice.source && voice.samples == latest.samples &&
                latest.startedAt - voice.startedAt < SimultaneousSeconds)
                together.push_back(channel);
        }
        for (const int channel : together) {
            voices[static_cast<std::size_t>(channel)].loudness =
                1 / std::sqrt(static_cast<float>(together.size()));
            SetVolume(channel);
        }
    }

    void StartVoice(AudioSource& source) {
        Sound& sound = sounds[source.Clip()->InstanceId()];
        if (!sound.clip) {
            sound.clip = source.Clip();
            // The lambda holds a reference to the file, so the clip may be destroyed during
            // decoding.
            sound.samples =
                std::async(std::launch::async, [file = source.Clip()->File()] { return Decode(*file); });
        }
        // Never wait here, as that would stall the frame. Step calls again in the next frame while
        // the source is playing. A failed decoding stays cached, so it is logged once and not
        // repeated.
        if (sound.samples.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        const auto free = std::ranges::find_if(voices, [](const Voice& voice) { return !voice.samples; });
        if (free == voices.end() || !sound.samples.get()) return;
        const int channel = static_cast<int>(free - voices.begin());
        *free = {&source, source.playCount, sound.samples.get(), source.Loops(),
                 Application::Current().clock.RealSeconds()};
        // Set the volume before the channel starts, or the first samples would play at the
        // channel's previous volume.
        BalanceVolume(*free);
        Mix_PlayChannel(channel, free->samples.get(), source.Loops() ? -1 : 0);
    }
};

AudioDevice::AudioDevice(Application& application) {
    if (!Open()) {
        WriteLog(LogLevel::Information, std::string("There will be no sound: ") + Mix_GetError());
        return;
    }
    application.On(FrameStep::Animate, [this] { Step(); });
}

bool AudioDevice::Open() {
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) return false;
    Mix_AllocateChannels(Voices);
    // Create the mixer only after the device has opened, because its destructor closes the device.
    mixer = std::make_unique<Mixer>();
    return true;
}

void AudioDevice::Take(const SDL_Event& event) {
    // The id is 0 if the device wasn't open.
    if (event.type == SDL_AUDIODEVICEREMOVED && event.adevice.which != 0) mixer.reset();
}

void AudioDevice::Step() {
    constexpr float RetryPause = 3;  // in seconds
    const float now = Application::Current().clock.RealSeconds();
    // After a loss the first attempt comes at once, and each failure delays the next: one at 10
    // seconds leads to a retry at 13. A new mixer has no voices, so sources that are still playing
    // start again from the beginning of their clips.
    if (!mixer && now >= nextTry && !Open()) nextTry = now + RetryPause;
    if (mixer) mixer->Step();
}

// Defined here because Mixer is an incomplete type in the header.
AudioDevice::~AudioDevice() = default;

}  // namespace Engine
