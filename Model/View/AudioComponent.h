#pragma once

#include <deque>
#include <set>

#include "Engine/Animation/Tween.h"
#include "Engine/Async/Task.h"
#include "Engine/Audio/AudioSource.h"
#include "Model/Config/HostRows.h"
#include "Model/Core/HostLayer.h"

namespace Model {

struct SoundDefine {
    static constexpr int TYPE_MUSIC = 1;
    static constexpr int TYPE_UI_SOUND = 3;
};

// An audio source and the sound that it plays.
class Sound {
public:
    explicit Sound(Engine::AudioSource& source) : source(&source) {}

    void Play(const sound_info& info, Engine::AudioClip* clip, float newVolume);
    void FadeIn();
    void Fadeout();  // takes one second
    void Stop();
    void Reset();
    // Sets the player's volume for this type of sound. Doesn't affect a fade-out.
    void UpdateVolume(float newVolume);

    int Tid() const { return id; }
    const std::string& Name() const { return name; }
    bool IsMusic() const { return type == SoundDefine::TYPE_MUSIC; }
    bool IsClick() const { return type == SoundDefine::TYPE_UI_SOUND && !loop; }
    bool IsFadingOut() const { return fadingOut; }
    bool Finished() const;
    void Destroy();

private:
    float CurrentVolume() const { return volume * ownVolume; }

    Engine::Handle<Engine::AudioSource> source;
    Engine::Tween fade;
    int id = 0, type = 0;
    std::string name;  // of the clip and its bundle
    float ownVolume = 1, volume = 1;
    float endTime = 0;  // if it doesn't loop, in seconds since the application's start
    bool loop = false, fadingOut = false;
};

// Plays all sounds and music, by their rows in `sound_info`. Only one piece of music plays at a time; the
// next one is cross-faded. Independent of the game's time scale and pauses.
class AudioComponent : public Component, public Singleton<AudioComponent> {
public:
    void Awake();

    // From 0 to 1. Stored on the device.
    float SoundVolume() const { return soundVolume; }
    void SetSoundVolume(float value);
    float MusicVolume() const { return musicVolume; }
    void SetMusicVolume(float value);

    // Does nothing for unknown sounds, and for music that is playing already. Logs an error if the sound
    // can't be loaded.
    void Play(int soundId);
    // Loads the clip asynchronously. Until then, further calls for this sound are ignored.
    void PlayAsync(int soundId);
    void Stop(int soundId, bool fadeout);
    bool IsPlaying(int soundId) const;  // and isn't fading out
    // Stops everything except for music and clicks, and releases cached sources and clips.
    void Clean();

    void Update();
    void Dispose() override;

private:
    static constexpr std::size_t CACHE_CLIP_MAX_COUNT = 10;

    const sound_info* Prepare(int soundId);
    Engine::Task<> LoadAndPlayAsync(const sound_info* info);
    void Start(const sound_info& info);
    void Recycle(Sound sound);

    Engine::Handle<Engine::SceneObject> root;
    float soundVolume = 1, musicVolume = 1;
    std::vector<Sound> playingSounds;    // in the order of their starts
    std::vector<Sound> cacheSounds;      // idle
    std::deque<std::string> cacheClips;  // bundles of finished sounds, the oldest first
    std::set<int> asyncLoadings;
    int wantedMusic = 0;  // the last requested one, unless it was stopped
};

}  // namespace Model
