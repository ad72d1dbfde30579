#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Config/Rows/Shops.h"

namespace Hotfix {

// What the player's VIP level brings. The server raises the level; a level without a row brings nothing.
class VipHelper {
public:
    static int Level();  // 0 before the login
    static const vip_proto* GetVipConfig(int vipLv);
    static const vip_privilege* GetVipPrivilege(int vipLv);
    static bool IsMaxLevel(int level);

    // Limits, with what everybody has.
    static int GetFriendUpperLimit(int vip);
    static int GetShopFreeRefreshMaxCount(int vipLevel);
    static int GetPubDailyRefreshCount();

    // What the current level opens or adds.
    static bool CurrentPubAutoFillIsOpen();
    static bool TurntableDrawTenIsOpen();
    static int GetResLevelAddTimes();
    static int GetGoldShopAddPercent();  // per mille
    static int GetIdleDataAddPercent();  // per mille

    // Each level has its own reward a day, by the device's calendar.
    static bool VipDailyRewardReceived(int vipLevel);
    static Engine::Task<bool> HasVipReward();  // for the red dot
};

}  // namespace Hotfix
