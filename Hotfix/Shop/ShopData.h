#pragma once

#include "Hotfix/Config/Rows/Shops.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Shop/ShopRules.h"

namespace Hotfix {

class shop_info;
class shop_item;

struct ShopDefine {
    static constexpr int SHOPTYPE_EQUIPSHOP = 5;
    static constexpr int SHOPTYPE_TURNTABLE = 6;
    static constexpr int SHOPTYPE_AP = 9;  // of the season pass
    // How a shop gets new goods: shop_proto.refresh_reset.
    static constexpr int REFRESH_TYPE_NONE = 0;
    static constexpr int REFRESH_TYPE_FIXED_TIME = 1;  // the server renews them
    static constexpr int REFRESH_TYPE_MANUAL = 2;      // the player does
};

// Goods on offer.
struct ShopItemData {
    int Tid;
    int BuyNum;  // how often the player has bought them since they came

    const shop_drop_list& Proto() const;
    // [currency, price]
    std::vector<int> Price() const;
    bool IsSellout() const { return Proto().limit_buy_num >= 1 && BuyNum >= Proto().limit_buy_num; }
};

// A shop as the server last told of it. What comes back with time is worked out here.
class ShopData {
public:
    explicit ShopData(int tid) : tid(tid) {}

    int Tid() const { return tid; }
    const shop_proto& Proto() const;
    int RefreshType() const { return Proto().refresh_reset; }

    // When there are new goods, or the next free refresh is back.
    std::int64_t RefreshEndTime() const;
    int FreeRefreshCount() const;
    static int FreeRefreshMaxCount();
    int DayRefreshedCount() const { return day.IsOver() ? 0 : dayRefreshedCount; }
    int DayRefreshMaxCount() const { return Proto().max; }
    // When the refreshes of the day are there again.
    std::int64_t DayResetTime() const { return DaysComponent::Today(Proto().regain_time).end; }
    // Another one can be paid for today; the price is [currency, count].
    bool CanPayRefresh() const { return DayRefreshedCount() < DayRefreshMaxCount(); }
    std::vector<int> RefreshPrice() const;
    // What is here is no longer what the server has.
    bool NeedForceRefresh() const;

    const std::vector<ShopItemData>& ShopItems() const { return shopItems; }
    const ShopItemData* GetItemData(int goodsId) const;
    // None once they are sold out or taken back.
    const ShopItemData* OnSale(int goodsId) const;

    // Both tell the windows.
    void Update(const shop_info& info, Period newDay);
    void UpdateItem(const shop_item& item);

private:
    void Put(const shop_item& item);
    FreeRefreshes Free() const;

    int tid;
    bool isLoaded = false;
    std::int64_t fixedRefreshEndTime = 0;
    int refreshTime = 0, freeRefreshCount = 0, dayRefreshedCount = 0;
    Period day;  // of the refreshes that were counted; it begins at an hour of the shop's own
    std::vector<ShopItemData> shopItems;
};

}  // namespace Hotfix
