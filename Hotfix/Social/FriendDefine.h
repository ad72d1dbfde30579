#pragma once

namespace Hotfix {

struct FriendDefine {
    // What another player is to this one.
    static constexpr int STRANGER = 0, FRIEND = 1, BE_INVITED = 2;
    // What happened to an entry of a push.
    static constexpr int STATUS_ADD = 0, STATUS_DELETE = 1, STATUS_UPDATE = 2;
    static constexpr int GIFT_WAITS = 1, GIFT_COLLECTED = 2;
    // Tabs of the friend window.
    static constexpr int TAB_LIST = 0, TAB_OWN_BOSS = 3;
};

}  // namespace Hotfix
