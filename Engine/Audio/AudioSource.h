#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Audio/AudioClip.h"

namespace Engine {

// Plays a clip. Without an audio device nothing sounds, and everything else is the same. The time scale
// doesn't touch it.
class AudioSource : public Behaviour {
public:
    AudioClip* Clip() const { return clip.Get(); }
    void SetClip(AudioClip* value);
    bool Loops() const { return loop; }
    void SetLoops(bool value);
    float Volume() const { return volume; }
    void SetVolume(float value);  // from 0 to 1, at once in force

    // From the beginning, after so many seconds. Counts as playing from now on.
    void Play(float delay = 0);
    void Stop();
    bool IsPlaying() const;

    void Describe(Fields& fields) override;
    void OnDisabled() override;

private:
    Handle<AudioClip> clip;
    bool loop = false;
    float volume = 1;
};

}  // namespace Engine
