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
    static constexpr int SHOPTYPE_AP = 9;  // season pass
    // How a shop gets new goods (shop_proto.refresh_reset)
    static constexpr int REFRESH_TYPE_NONE = 0;
    static constexpr int REFRESH_TYPE_FIXED_TIME = 1;  // by the server
    static constexpr int REFRESH_TYPE_MANUAL = 2;      // by the player
};

// An offer of a shop.
struct ShopItemData {
    int Tid;
    int BuyNum;  // purchases since the goods were renewed

    const shop_drop_list& Proto() const;
    // [currency, price]
    std::vector<int> Price() const;
    bool IsSellout() const { return Proto().limit_buy_num >= 1 && BuyNum >= Proto().limit_buy_num; }
};

// A shop as received from the server. The free refreshes that the player regains are calculated here.
class ShopData {
public:
    explicit ShopData(int tid) : tid(tid) {}

    int Tid() const { return tid; }
    const shop_proto& Proto() const;
    int RefreshType() const { return Proto().refresh_reset; }

    // Returns when the goods are renewed, or when the player regains a free refresh.
    std::int64_t RefreshEndTime() const;
    int FreeRefreshCount() const;
    static int FreeRefreshMaxCount();
    int DayRefreshedCount() const { return day.IsOver() ? 0 : dayRefreshedCount; }
    int DayRefreshMaxCount() const { return Proto().max; }
    // Returns when the daily count of refreshes is reset.
    std::int64_t DayResetTime() const { return DaysComponent::Today(Proto().regain_time).end; }
    // Returns true if the player may buy another refresh today. The price is [currency, count].
    bool CanPayRefresh() const { return DayRefreshedCount() < DayRefreshMaxCount(); }
    std::vector<int> RefreshPrice() const;
    // Returns true if the server has renewed the shop since.
    bool NeedForceRefresh() const;

    const std::vector<ShopItemData>& ShopItems() const { return shopItems; }
    const ShopItemData* GetItemData(int goodsId) const;
    // Returns null if the goods are sold out or have been replaced.
    const ShopItemData* OnSale(int goodsId) const;

    // Both raise an event.
    void Update(const shop_info& info, Period newDay);
    void UpdateItem(const shop_item& item);

private:
    void Put(const shop_item& item);
    FreeRefreshes Free() const;

    int tid;
    bool isLoaded = false;
    std::int64_t fixedRefreshEndTime = 0;
    int refreshTime = 0, freeRefreshCount = 0, dayRefreshedCount = 0;
    Period day;  // of dayRefreshedCount; begins at the hour shop_proto.regain_time
    std::vector<ShopItemData> shopItems;
};

}  // namespace Hotfix
