#pragma once

namespace Hotfix {

struct FriendDefine {
    // The relationship to another player.
    static constexpr int STRANGER = 0, FRIEND = 1, BE_INVITED = 2;
    // The kind of change of an entry in a push.
    static constexpr int STATUS_ADD = 0, STATUS_DELETE = 1, STATUS_UPDATE = 2;
    static constexpr int GIFT_WAITS = 1, GIFT_COLLECTED = 2;
    // Tabs of the friend window.
    static constexpr int TAB_LIST = 0, TAB_OWN_BOSS = 3;
};

}  // namespace Hotfix
