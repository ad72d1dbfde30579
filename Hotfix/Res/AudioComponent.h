/*
 * Names the sound rows that code refers to and lets game logic play them. A sound can be started
 * directly on the AudioComponent singleton or through PlaySoundEvent, whose handler calls Play
 * with the id.
 */
#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Rows of `sound_info` that the code uses
struct SoundDefine {
    // A plain enum, so its values convert to the `int soundId` parameters without a cast.
    enum : int {
        BG_MUSIC_MAIN = 1,
        // The same row as the main music, so IsPlaying can't tell the two apart.
        BG_MUSIC_LOGIN = 1,

        UI_CLICK = 100,
        UI_BTN_ROLE = 101,
        UI_BTN_PET = 102,
        UI_BTN_HOUSE = 103,
        UI_BTN_PRIZDRAW = 104,
        UI_BTN_BAG = 105,
        UI_BTN_BP = 106,
        UI_BTN_EQUIP = 107,
        UI_BTN_SHOP = 108,
        UI_BTN_STORE = 109,
        UI_BTN_DEAL = 110,
        UI_BTN_VORRIM = 111,
        UI_BTN_TEAM = 112,
        UI_UPGRADE = 113,
        UI_UNLOCK = 114,
        UI_EQUIP_UPGRADE = 115,
        UI_PRODUCTING = 116,
        UI_COMPOSE = 117,
        // Shares row 117 with UI_COMPOSE: stopping one stops the other, and both can't be cases of
        // one switch.
        TIME_RUNNING_OUT = 117,
        BATTLE_FAIL = 118,
        BATTLE_WIN = 119,
        BATTLE_RESULT = 120,
        FLIP_CARD = 121,
        BATTLE_ENTER = 122,
        UI_DRAW_HERO_NORMAL = 123,
        UI_DRAW_HERO_RARE = 124,
        UI_TURNTABLE_DRAW = 126,

        LEVEL_ENTER = 1001,
        CREATURE_MOVE = 1002,
        AUTO_EXPLORE_BATTLE = 1003,
        SOUND_MONSTER_WARNING = 1004,
    };
};

// Plays sounds on the host's AudioComponent. Windows raise the event "PlaySound" instead.
class AudioComponent : public Component, public Singleton<AudioComponent> {
public:
    void Play(int soundId);
    void PlayAsync(int soundId);
    void Stop(int soundId, bool fadeout);
    bool IsPlaying(int soundId) const;
    void Clean();
};

class PlaySoundEvent : public AEvent<int> {
public:
    void Run(int soundId) override { AudioComponent::Instance().Play(soundId); }
};

}  // namespace Hotfix
