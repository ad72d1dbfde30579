#pragma once

#include "Hotfix/Res/AudioComponent.h"

namespace Hotfix {

// The one background music that the game has at a time.
class BGMComponent : public Component, public Singleton<BGMComponent> {
public:
    // Goes on when it is this music that plays. 0 ends the music.
    void PlayMusic(int musicId);
    void StopMusic();
    void Stop() { StopMusic(); }
    void PlayMainMusic();
    void PlayLoginMusic() { PlayMainMusic(); }
    // That of the level's scene, with the sound of the fight's beginning.
    void PlayBattleMusic(int level, int levelType);
    // Until ReplayMusic, if nothing else has been started by then.
    void PauseMusic();
    void ReplayMusic();

private:
    int curMusicId = 0;
    int lastMusicId = 0;
};

}  // namespace Hotfix
