#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct BattleDefine {
    // The length of the current logic frame in milliseconds, and the factor that update hooks multiply it by.
    inline static auto& FRAME_TIME_MS = LogicLayer::FrameTime;
    inline static auto& LogicTimeScale = LogicLayer::TimeScale;
    // The id of the current battle, or of the last one.
    inline static LogicStatic<std::int64_t> CLIENT_BATTLE_ID{0};

    static constexpr int BATTLE_TYPE_BOSS = 1;
    static constexpr int BATTLE_TYPE_HERO = 2;

    static constexpr int FACTION_1 = 0;  // the player's side
    static constexpr int FACTION_2 = 1;
    static constexpr int NO_FACTION = -1;

    static constexpr int ROW_TYPE_FRONT = 0;  // positions 1 and 2
    static constexpr int ROW_TYPE_BACK = 1;   // positions 3 to 6

    static constexpr int CT_MAX_VALUE = 1000;  // action time of the next unit to act
    static constexpr int MAX_ROUND_NUM = 15;
    static constexpr int MOVE_FORWARD_TIME_MS = 330;
    static constexpr float BATTLE_BREAK_TIME_SCALE = 0.1f;
    static constexpr int BATTLE_BREAK_TIME_SCALE_TIME = 2000;

    // Types of the floating numbers above units.
    static constexpr int DMG_TYPE_NORMAL = 0;
    static constexpr int DMG_TYPE_MISS = 1;
    static constexpr int DMG_TYPE_CRT = 2;
    static constexpr int DMG_TYPE_THORN = 3;
    static constexpr int DMG_TYPE_ELE = 4;  // an effect's damage with an element
    static constexpr int DMG_TYPE_CURE = 5;
    static constexpr int DMG_TYPE_MAGIC = 6;  // a skill's damage with an element
    static constexpr int DMG_TYPE_MAGIC_CRT = 7;
    static constexpr int DMG_TYPE_IMMUNITY = 8;
    static constexpr int DMG_TYPE_BREAK_VALUE = 9;
    static constexpr int DMG_TYPE_BUFF_SILENCE = 10;
    static constexpr int DMG_TYPE_BUFF_POISONING = 11;
    static constexpr int DMG_TYPE_BUFF_BURN = 12;
    static constexpr int DMG_TYPE_BUFF_BLEED = 13;
    static constexpr int DMG_TYPE_BUFF_DIZZINESS = 14;

    // Steps of a skill.
    static constexpr int NULL_STEP = -1;
    static constexpr int PRE_SKILL = 0;
    static constexpr int MOVE = 1;
    static constexpr int PLAY = 2;
    static constexpr int CASTING = 3;
    static constexpr int CAST_ENDING = 4;

    // Parts of a boss; 0 is the unit as a whole.
    static constexpr int SELF = 0;
    static constexpr int PART_HEAD = 1;
    static constexpr int PART_FRONT1 = 2;
    static constexpr int PART_FRONT2 = 3;
    static constexpr int PART_BACK1 = 4;
    static constexpr int PART_BACK2 = 5;
    static constexpr int PART_BODY = 6;
    static constexpr int PART_TAIL = 7;
    static constexpr bool IsPart(int part) { return part >= PART_HEAD && part <= PART_TAIL; }

    // These only distinguish the sides; the number of targets is given separately.
    static constexpr int TARGET_TYPE_ONE_ENEMY = 0;
    static constexpr int TARGET_TYPE_ONE_US = 1;
    static constexpr int TARGET_TYPE_ALL_ENEMY = 2;
    static constexpr int TARGET_TYPE_ALL_US = 3;
    static constexpr int TARGET_TYPE_N_ENEMY = 4;
    static constexpr int TARGET_TYPE_N_US = 5;
    static constexpr int TARGET_TYPE_SELF = 6;

    static constexpr int TARGET_STRATEGY_NORMAL = 0;
    static constexpr int TARGET_STRATEGY_ROW_WEIGHT_SORT = 1;
    static constexpr int TARGET_STRATEGY_MIN_HP = 3;
    static constexpr int TARGET_STRATEGY_MIN_HP_PER = 4;
    static constexpr int TARGET_STRATEGY_ROW_WEIGHT_SELECT = 5;
    static constexpr int TARGET_STRATEGY_LOCATION_WEIGHT_SORT = 6;
};

}  // namespace Hotfix
