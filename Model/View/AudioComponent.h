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

// One source of the scene, and what it plays at the moment.
class Sound {
public:
    explicit Sound(Engine::AudioSource& source) : source(&source) {}

    void Play(const sound_info& info, Engine::AudioClip* clip, float newVolume);
    void FadeIn();
    void Fadeout();  // once; a second later it is over
    void Stop();
    void Reset();
    // The player's volume for this kind of sound. A fade-out goes on.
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
    float endTime = 0;  // of one that doesn't loop, in seconds since the start
    bool loop = false, fadingOut = false;
};

// Plays every sound and all music, by their rows in `sound_info`. There is one music at a time: the next one
// fades in while the last one fades out. Time scale and pauses of the game don't touch it.
class AudioComponent : public Component, public Singleton<AudioComponent> {
public:
    void Awake();

    // From 0 to 1, remembered.
    float SoundVolume() const { return soundVolume; }
    void SetSoundVolume(float value);
    float MusicVolume() const { return musicVolume; }
    void SetMusicVolume(float value);

    // An unknown sound plays nothing, and music that plays already just goes on. What can't be loaded is
    // logged.
    void Play(int soundId);
    // Loads the clip beside the frames. While it does, further calls for this sound are ignored.
    void PlayAsync(int soundId);
    void Stop(int soundId, bool fadeout);
    bool IsPlaying(int soundId) const;  // and isn't fading out
    // Ends everything but music and clicks, and lets go of what was kept for the next time.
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
    std::deque<std::string> cacheClips;  // bundles that finished sounds held, the oldest first
    std::set<int> asyncLoadings;
    int wantedMusic = 0;  // the last one asked for and not stopped since
};

}  // namespace Model
