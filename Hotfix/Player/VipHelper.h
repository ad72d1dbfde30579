#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Config/Rows/Shops.h"

namespace Hotfix {

// The benefits of VIP levels. The server raises the player's level. Levels without a row have no benefits.
class VipHelper {
public:
    static int Level();  // 0 before the login
    static const vip_proto* GetVipConfig(int vipLv);
    static const vip_privilege* GetVipPrivilege(int vipLv);
    static bool IsMaxLevel(int level);

    // Limits, including the base value for all players.
    static int GetFriendUpperLimit(int vip);
    static int GetShopFreeRefreshMaxCount(int vipLevel);
    static int GetPubDailyRefreshCount();

    // Benefits of the current level.
    static bool CurrentPubAutoFillIsOpen();
    static bool TurntableDrawTenIsOpen();
    static int GetResLevelAddTimes();
    static int GetGoldShopAddPercent();  // per mille
    static int GetIdleDataAddPercent();  // per mille

    // Each level has its own reward per day of the device's calendar.
    static bool VipDailyRewardReceived(int vipLevel);
    static Engine::Task<bool> HasVipReward();  // for the red dot
};

}  // namespace Hotfix
