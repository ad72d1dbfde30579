#pragma once

#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

// Plays the background music. There is one piece at a time.
class BGMComponent : public Component, public Singleton<BGMComponent> {
public:
    // Does nothing if this music is playing already. 0 stops the music.
    void PlayMusic(int musicId);
    void StopMusic();
    void Stop() { StopMusic(); }
    void PlayMainMusic();
    void PlayLoginMusic() { PlayMainMusic(); }
    // Plays the music of the level's scene, and the sound effect of a battle's start.
    void PlayBattleMusic(int level, int levelType);
    // Stops the music until ReplayMusic. That does nothing if other music was started in the meantime.
    void PauseMusic();
    void ReplayMusic();

private:
    int curMusicId = 0;
    int lastMusicId = 0;
};

}  // namespace Hotfix
