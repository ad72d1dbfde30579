/*
 * Keeps track of the one piece of music that is playing, with 0 for none. Starting, pausing and
 * replaying all go through PlayMusic and StopMusic, which keep that id up to date.
 */
#include "Hotfix/Adventure/BGMComponent.h"

#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"

namespace Hotfix {

void BGMComponent::PlayMusic(int musicId) {
    // The id alone isn't enough: a piece that has ended by itself is started again.
    if (curMusicId > 0 && curMusicId == musicId && AudioComponent::Instance().IsPlaying(musicId)) return;
    if (curMusicId != musicId) StopMusic();
    if (musicId <= 0) return;
    // Must follow StopMusic, which sets the id to 0.
    curMusicId = musicId;
    AudioComponent::Instance().PlayAsync(musicId);
}

void BGMComponent::StopMusic() {
    if (const int music = std::exchange(curMusicId, 0); music > 0)
        AudioComponent::Instance().Stop(music, true);
}

void BGMComponent::PlayMainMusic() {
    if (!AudioComponent::Instance().IsPlaying(SoundDefine::BG_MUSIC_MAIN))
        PlayMusic(SoundDefine::BG_MUSIC_MAIN);
}

void BGMComponent::PlayBattleMusic(int level, int levelType) {
    Game::EventSystem().Run(EventIdType::PlaySound, static_cast<int>(SoundDefine::BATTLE_ENTER));
    PlayMusic(LevelHelper::GetBattleBgmByLevel(level, levelType));
}

void BGMComponent::PauseMusic() {
    // Saved first, since StopMusic clears it.
    lastMusicId = curMusicId;
    StopMusic();
}

void BGMComponent::ReplayMusic() {
    // The saved id is used up, so a second call does nothing.
    if (lastMusicId > 0 && curMusicId == 0) PlayMusic(std::exchange(lastMusicId, 0));
}

}  // namespace Hotfix
