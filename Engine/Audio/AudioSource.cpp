/*
 * Keeps the playback state of a source as a start time on the real-time clock, from which
 * IsPlaying is calculated. Play and Stop also maintain the shared list of started sources, from
 * which the audio device takes its work.
 */
#include "Engine/Audio/AudioSource.h"

#include "Engine/Core/Application.h"

namespace Engine {
namespace {
float Now() { return Application::Current().clock.RealSeconds(); }
}  // namespace

void AudioSource::SetClip(AudioClip* value) {
    Stop();
    clip = value;
}

void AudioSource::SetLoops(bool value) {
    if (loop == value) return;
    // The current repetition is played to its end.
    if (!value && IsPlaying() && clip->Length() > 0) {
        // For a clip of 2 seconds started at 10, at 15 two repetitions are complete: the start
        // moves to 14 and playing ends at 16.
        const float played = std::max(Now() - *startsAt, 0.0f);
        *startsAt += std::floor(played / clip->Length()) * clip->Length();
    }
    loop = value;
}

void AudioSource::SetVolume(float value) { volume = value > 0 ? std::min(value, 1.0f) : 0; }

void AudioSource::Play(float delay) {
    Stop();
    if (!IsRunning()) return;
    startsAt = Now() + std::max(delay, 0.0f);
    // Tells the device that this is a new playback, even of the same clip.
    ++playCount;
    Started().push_back(this);
}

void AudioSource::Stop() {
    startsAt.reset();
    std::erase(Started(), this);
}

bool AudioSource::IsPlaying() const {
    return startsAt && clip && (loop || Now() < *startsAt + clip->Length());
}

std::vector<AudioSource*>& AudioSource::Started() {
    static std::vector<AudioSource*> sources;
    return sources;
}

void AudioSource::Describe(Fields& fields) { fields("clip", clip)("loop", loop)("volume", volume); }

}  // namespace Engine
