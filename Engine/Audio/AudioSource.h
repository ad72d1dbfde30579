#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Audio/AudioClip.h"

namespace Engine {

// Plays a clip. Ignores the time scale. IsPlaying depends only on the clock, so that everything works the
// same without an audio device.
class AudioSource : public Behaviour {
public:
    AudioClip* Clip() const { return clip.Get(); }
    void SetClip(AudioClip* value);  // stops
    bool Loops() const { return loop; }
    void SetLoops(bool value);
    float Volume() const { return volume; }
    void SetVolume(float value);  // from 0 to 1; takes effect immediately

    // Plays from the beginning, after a delay in seconds. IsPlaying returns true from now on.
    void Play(float delay = 0);
    void Stop();
    bool IsPlaying() const;

    void Describe(Fields& fields) override;
    void OnDisabled() override { Stop(); }

private:
    friend class AudioDevice;
    Handle<AudioClip> clip;
    bool loop = false;
    float volume = 1;
    std::optional<float> startsAt;  // in seconds of the clock
    std::uint32_t playCount = 0;    // how often it was started

    // Sources that were started and not stopped.
    static std::vector<AudioSource*>& Started();
};

}  // namespace Engine
