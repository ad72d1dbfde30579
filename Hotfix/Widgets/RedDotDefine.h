/*
 * Gives the red dot types their numbers and computes those of the activity tabs.
 */
#pragma once

namespace Hotfix {

struct RedDotDefine {
    static constexpr int TYPE_MAIL = 1, TYPE_DAILY_TASK = 2, TYPE_ACHIEVEMENT = 3, TYPE_AP = 5,
                         TYPE_PRIZEDRAW = 6;
    static constexpr int TYPE_PUB = 7, TYPE_GOLDSHOP = 8, TYPE_MESSAGE_BOARD = 9,
                         TYPE_TURNTABLE_ENTRANCE = 10;
    static constexpr int TYPE_BAG = 100, TYPE_VIP = 101, TYPE_MAIN = 102;
    static constexpr int TYPE_FRIEND_ENTER = 200, TYPE_FRIEND_REQUEST = 201, TYPE_FRIEND_WELFARE = 202,
                         TYPE_FRIEND = 203;
    static constexpr int TYPE_ACTIVITY_ONE = 10000, TYPE_ACTIVITY_TWO = 10100;
    // Tab `index` of the first or the second activity window.
    static constexpr int GetActivityKey(int type, int index) {
        // Tab 0 of the first window is 10001 and tab 3 of the second is 10104. Index 99 in the
        // first would equal TYPE_ACTIVITY_TWO, so its indexes must stay below that.
        return type == 1 ? 10001 + index : type == 2 ? 10101 + index : 0;
    }
};

}  // namespace Hotfix
