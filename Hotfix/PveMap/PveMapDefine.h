#pragma once

namespace Hotfix {

// Constants of PvE maps in tables and messages.
struct PveMapDefine {
    static constexpr int MAP_TYPE_SINGLE = 1;  // of the season, for one player
    static constexpr int MAP_TYPE_GROUP = 2;   // several players clear it together

    static constexpr int NODE_EVENT_TYPE_NULL = 0;
    static constexpr int NODE_EVENT_TYPE_BOSS = 1;
    static constexpr int NODE_EVENT_TYPE_BUFF_ROLE = 2;  // helps the player's heroes
    static constexpr int NODE_EVENT_TYPE_BUFF_BOSS = 3;  // weakens the bosses
    static constexpr int NODE_EVENT_TYPE_BOX = 4;

    static constexpr int NODE_STATE_LOCKED = -1;
    static constexpr int NODE_STATE_UNLOCK = 0;
    static constexpr int NODE_STATE_PASSED = 1;

    static constexpr int NODE_TYPE_NORMAL = 0;
    static constexpr int NODE_TYPE_END = 1;    // of a layer
    static constexpr int NODE_TYPE_START = 2;  // counts on the first layer only

    static constexpr int BOX_STATE_LOCK = 0;
    static constexpr int BOX_STATE_UNLOCK = 1;
    static constexpr int BOX_STATE_REWARD = 2;  // taken
};

}  // namespace Hotfix
