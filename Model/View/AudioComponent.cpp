/*
 * Plays sounds by their configuration rows and reuses audio sources. Play and PlayAsync both go
 * through Prepare, which picks the row and fades out other music, then they load the bundle and
 * call Start. Start takes a source from the idle list, or creates one, and appends it to the
 * playing sounds. Update passes finished sounds to Recycle, which makes their sources idle,
 * remembers their bundles and unloads the oldest. Since wantedMusic holds the last music asked
 * for, a load that completes late can tell whether it is still needed.
 */
#include "Model/View/AudioComponent.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Config/ProtoConfigComponent.h"
#include "Model/Core/PlayerPrefsHelper.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {
namespace {

constexpr float FADING_TIME = 1;
constexpr float MIN_LENGTH = 0.1f;

float Now() { return Engine::Application::Current().clock.RealSeconds(); }

}  // namespace

void Sound::Play(const sound_info& info, Engine::AudioClip* clip, float newVolume) {
    id = info.Id;
    type = info.type;
    name = info.name;
    // Rows hold thousandths: a volume of 800 is 0.8, which becomes 0.4 at a player's volume of
    // 0.5.
    ownVolume = static_cast<float>(info.volume) / 1000;
    volume = newVolume;
    loop = info.loop == 1;
    fadingOut = false;
    const float delay = static_cast<float>(info.delay) / 1000;
    const float length = clip ? clip->Length() : static_cast<float>(info.time) / 1000;
    // Without a clip, the row's time counts. With 500 ms and a delay of 200 ms, the sound ends 0.7
    // s from now; the minimum only replaces lengths below 0.1 s.
    endTime = Now() + std::max(length, MIN_LENGTH) + delay;

    source->SetEnabled(true);
    source->SetClip(clip);
    source->SetLoops(loop);
    source->SetVolume(CurrentVolume());
    source->Play(delay);
}

void Sound::FadeIn() {
    // Must follow Play, which sets the full volume. The fade then rises from 0 to that volume.
    source->SetVolume(0);
    fade = Engine::TweenVolume(*source, CurrentVolume(), FADING_TIME).SetUnscaled();
}

void Sound::Fadeout() {
    if (std::exchange(fadingOut, true)) return;
    // A loop has no end of its own, so it gets one when the fade is over. The source itself keeps
    // looping until then; other sounds keep their planned end.
    if (std::exchange(loop, false)) endTime = Now() + FADING_TIME;
    fade.Kill();
    fade = Engine::TweenVolume(*source, 0, FADING_TIME).SetUnscaled();
}

void Sound::Stop() {
    source->Stop();
    fadingOut = true;  // else it would prevent a new start of the same music
    // Makes a looping sound count as finished in the next Update. Others stay in the list until
    // their planned end.
    if (std::exchange(loop, false)) endTime = 0;
}

void Sound::Reset() {
    fade.Kill();
    if (!source) return;
    source->Stop();
    source->SetClip(nullptr);
    source->SetEnabled(false);
}

void Sound::UpdateVolume(float newVolume) {
    volume = newVolume;
    // Only stores the volume, as setting it would make the fading sound loud again. A fade-in, in
    // contrast, is cut short and jumps to the new volume.
    if (fadingOut) return;
    fade.Kill();
    source->SetVolume(CurrentVolume());
}

bool Sound::Finished() const { return !loop && Now() > endTime; }

void Sound::Destroy() {
    if (source) source->Owner().Destroy();
}

void AudioComponent::Awake() {
    soundVolume = PlayerPrefsHelper::GetFloat(PlayerPrefsDefine::SOUND_VOLUME, 1);
    musicVolume = PlayerPrefsHelper::GetFloat(PlayerPrefsDefine::MUSIC_VOLUME, 1);
    root = &Engine::SceneObject::Create("Audio", Engine::Application::Current().scene.Find("Global"));
}

void AudioComponent::SetSoundVolume(float value) {
    soundVolume = Engine::Clamp01(value);
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::SOUND_VOLUME, soundVolume);
    for (Sound& sound : playingSounds) {
        if (!sound.IsMusic()) sound.UpdateVolume(soundVolume);
    }
}

void AudioComponent::SetMusicVolume(float value) {
    musicVolume = Engine::Clamp01(value);
    PlayerPrefsHelper::SetFloat(PlayerPrefsDefine::MUSIC_VOLUME, musicVolume);
    for (Sound& sound : playingSounds) {
        if (sound.IsMusic()) sound.UpdateVolume(musicVolume);
    }
}

// Returns the row of a sound that must be started now, or null. If it is music, fades the other music out.
const sound_info* AudioComponent::Prepare(int soundId) {
    const sound_info* info = ProtoConfigComponent::Instance().Get<sound_info>(soundId);
    if (!info || info->name->empty()) return nullptr;
    if (info->type != SoundDefine::TYPE_MUSIC) return info;
    wantedMusic = soundId;
    if (IsPlaying(soundId)) return nullptr;
    for (Sound& sound : playingSounds) {
        if (sound.IsMusic()) sound.Fadeout();
    }
    return info;
}

void AudioComponent::Play(int soundId) {
    const sound_info* info = Prepare(soundId);
    if (!info) return;
    try {
        ResourcesComponent::Instance().LoadBundle(*info->name);
    } catch (...) {
        Engine::LogCaught("A sound can't be played");
        return;
    }
    Start(*info);
}

void AudioComponent::PlayAsync(int soundId) {
    const sound_info* info = Prepare(soundId);
    // The insertion fails while the same sound is still loading. Other music has begun to fade by
    // then, before its successor is loaded.
    if (info && asyncLoadings.insert(soundId).second) LoadAndPlayAsync(info).Forget();
}

Engine::Task<> AudioComponent::LoadAndPlayAsync(const sound_info* info) {
    const std::string clip = info->name;
    bool loaded = false;
    try {
        co_await ResourcesComponent::Instance().LoadBundleAsync(clip);
        loaded = true;
    } catch (const Engine::Cancelled&) {
        throw;
    } catch (...) {
        Engine::LogCaught("A sound can't be played");
    }
    // Also after a failed load, else later calls for this sound would be ignored.
    asyncLoadings.erase(info->Id);
    if (!loaded) co_return;
    // If music 1 is requested, then music 2 before 1 has loaded, wantedMusic is 2 and the load of
    // 1 ends in the other branch.
    if (info->type != SoundDefine::TYPE_MUSIC || (info->Id == wantedMusic && !IsPlaying(info->Id))) {
        Start(*info);
    } else {
        // Stopped or replaced during the loading, or started by a synchronous Play.
        ResourcesComponent::Instance().UnloadBundle(clip);
    }
}

void AudioComponent::Start(const sound_info& info) {
    if (cacheSounds.empty()) {
        cacheSounds.emplace_back(Engine::SceneObject::Create("Sound", root.Get()).Add<Engine::AudioSource>());
    }
    Sound& sound = playingSounds.emplace_back(std::move(cacheSounds.back()));
    cacheSounds.pop_back();
    const bool isMusic = info.type == SoundDefine::TYPE_MUSIC;
    sound.Play(info, ResourcesComponent::Instance().GetAsset<Engine::AudioClip>(*info.name),
               isMusic ? musicVolume : soundVolume);
    if (isMusic) sound.FadeIn();
}

void AudioComponent::Stop(int soundId, bool fadeout) {
    // Lets a pending asynchronous load of this music end without starting it.
    if (soundId == wantedMusic) wantedMusic = 0;
    for (Sound& sound : playingSounds) {
        if (sound.Tid() != soundId) continue;
        fadeout ? sound.Fadeout() : sound.Stop();
    }
}

bool AudioComponent::IsPlaying(int soundId) const {
    return std::ranges::any_of(
        playingSounds, [&](const Sound& sound) { return sound.Tid() == soundId && !sound.IsFadingOut(); });
}

void AudioComponent::Recycle(Sound sound) {
    // Keep its clip: it is likely to be played again soon.
    cacheClips.push_back(sound.Name());
    // Checked after adding: the tenth name drives out the oldest, so nine remain. A name can occur
    // repeatedly, once for each playing that ended, just as each playing loaded the bundle once.
    if (cacheClips.size() == CACHE_CLIP_MAX_COUNT) {
        ResourcesComponent::Instance().UnloadBundle(cacheClips.front());
        cacheClips.pop_front();
    }
    sound.Reset();
    cacheSounds.push_back(std::move(sound));
}

void AudioComponent::Update() {
    const auto finished = std::stable_partition(playingSounds.begin(), playingSounds.end(),
                                                [](const Sound& sound) { return !sound.Finished(); });
    std::vector<Sound> ended(std::make_move_iterator(finished), std::make_move_iterator(playingSounds.end()));
    playingSounds.erase(finished, playingSounds.end());
    for (Sound& sound : ended) Recycle(std::move(sound));
}

void AudioComponent::Clean() {
    for (Sound& sound : std::exchange(playingSounds, {})) {
        if (sound.IsMusic() || sound.IsClick()) {
            playingSounds.push_back(std::move(sound));
        } else {
            Recycle(std::move(sound));
        }
    }
    // Comes after the loop, as Recycle may just have added sources and bundle names to the two
    // caches that are emptied here.
    for (Sound& sound : std::exchange(cacheSounds, {})) sound.Destroy();
    asyncLoadings.clear();
    for (const std::string& clip : std::exchange(cacheClips, {}))
        ResourcesComponent::Instance().UnloadBundle(clip);
}

void AudioComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    playingSounds.clear();
    cacheSounds.clear();
    if (auto* object = root.Get()) object->Destroy();
}

}  // namespace Model
