#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Proto/Repeated.h"

namespace Hotfix {

class shop_item;

// The gold exchange: a few offers of gold, with a limit of purchases per period. The first offer is free.
// Every change raises "update_goldshopitem_data".
class GoldShopComponent : public Component, public SceneSingleton<GoldShopComponent> {
public:
    static const shop_proto& Proto();
    static std::int64_t GoldOf(const shop_drop_list& offer);  // for this player

    std::int64_t RefreshEndTime() const { return refreshTime + Proto().refresh_time; }
    std::int64_t GetCanBuyCount(int goodsId) const;
    // Returns true if the free offer can be claimed. Updates stale data first.
    Engine::Task<bool> IsHasFreeCoin();
    bool IsNeedRequestData() const;

    Engine::Task<> SendGetGoldShopInfoRequest(Lock lock = Lock::Screen);
    Engine::Task<> SendBuyCoinRequest(int goodsId);

private:
    void UpdateData(int newRefreshTime, const Repeated<shop_item>& items);
    void UpdateBuyData(int newRefreshTime, int goodsId);

    bool isRequested = false;
    std::int64_t refreshTime = 0;            // start of the current period
    std::map<int, std::int64_t> boughtNums;  // purchases in this period, by offer
};

}  // namespace Hotfix
