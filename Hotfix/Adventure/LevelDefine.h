#pragma once

namespace Hotfix {

// A level is identified by its id and one of these types: each type has its own table, and ids repeat between
// them.
struct LevelDefine {
    static constexpr int LEVEL_TYPE_MAIN = 1;
    static constexpr int LEVEL_TYPE_BOSS_CHALLENGE = 2;
    static constexpr int LEVEL_TYPE_TOWER = 3;
    static constexpr int LEVEL_TYPE_RES_GOLD = 4;
    static constexpr int LEVEL_TYPE_RES_EXP = 5;       // hero experience
    static constexpr int LEVEL_TYPE_RES_FRAGMENT = 6;  // hero fragments
    static constexpr int LEVEL_TYPE_SINGLE_PVE = 7;    // a boss on the map for one player
    static constexpr int LEVEL_TYPE_MULT_PVE = 8;      // a boss on the map for several players
    static constexpr int LEVEL_TYPE_FRIEND_BOSS = 9;
    static constexpr bool IsResource(int type) {
        return type >= LEVEL_TYPE_RES_GOLD && type <= LEVEL_TYPE_RES_FRAGMENT;
    }

    // A main level for developers. It can be fought at any time and doesn't count as passed.
    static constexpr int TEST_LEVEL = 99998;

    // Kinds of conditions that open a level
    static constexpr int UNLOCK_CONDITIONS_LEVEL = 1;  // the player's level
    static constexpr int UNLOCK_CONDITIONS_PASSLEVEL = 2;

    // LevelRow.battle_type: one enemy, or several
    static constexpr int BATTLE_TYPE_SINGLE = 1;
    static constexpr int BATTLE_TYPE_MULTI = 2;

    // Buttons of the level choice screen
    static constexpr int LEVELCHOOSE_BTN_MAP = 1;
    static constexpr int LEVELCHOOSE_BTN_TEAM = 2;
    static constexpr int LEVELCHOOSE_BTN_EQUIPSHOP = 3;

    // level_times_price.buy_type
    static constexpr int BUYTYPE_NOBUY = 0;
    static constexpr int BUYTYPE_HAVELIMIT = 1;  // each ticket has its own price
    static constexpr int BUYTYPE_NOLIMIT = 2;    // all have the first price

    // Seconds after which the box of idle rewards looks fuller. The index is the state.
    static constexpr int LEVELCHOOSE_TIME_STAGE[] = {0, 10, 60, 300, 600, 3600};
    static constexpr int IDLE_REWARD_NO_STATE = 0;
    static constexpr int IDLE_REWARD_BEGIN_STATE = 1;
    static constexpr int IDLE_REWARD_LITTLE_STATE = 2;
    static constexpr int IDLE_REWARD_MEDIUM_STATE = 3;
    static constexpr int IDLE_REWARD_LARGE_STATE = 4;
    static constexpr int IDLE_REWARD_MAX_STATE = 5;
};

}  // namespace Hotfix
