/*
 * Holds what the server last said about a shop and derives the rest from the clock: regained
 * refreshes, the next renewal, and whether the goods are stale. Update replaces the goods and
 * counts, UpdateItem a single offer; each raises its event after the change, so listeners read the
 * new values. Limits and prices come from the config rows.
 */
#include "Hotfix/Shop/ShopData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/Events.h"
#include "Hotfix/UI/UIEventComponent.h"

namespace Hotfix {
namespace {

int Now() { return static_cast<int>(TimeHelper::ServerNowSeconds()); }

}  // namespace

const shop_drop_list& ShopItemData::Proto() const { return ConfigComponent::GetOrEmpty<shop_drop_list>(Tid); }

std::vector<int> ShopItemData::Price() const {
    const auto& prices = Proto().money_type_price;
    return prices.empty() ? std::vector<int>() : prices.front();
}

const shop_proto& ShopData::Proto() const { return ConfigComponent::GetOrEmpty<shop_proto>(tid); }

FreeRefreshes ShopData::Free() const {
    // For example, with 1 stored at 1000, a period of 600 and at most 3, one is regained by 1700:
    // Count gives 2 and NextTime gives 1000 + 600 * 2 = 2200.
    return {freeRefreshCount, refreshTime, Proto().refresh_time, FreeRefreshMaxCount()};
}
int ShopData::FreeRefreshMaxCount() { return VipHelper::GetShopFreeRefreshMaxCount(VipHelper::Level()); }
int ShopData::FreeRefreshCount() const {
    return RefreshType() == ShopDefine::REFRESH_TYPE_MANUAL ? Free().Count(Now()) : 0;
}

std::int64_t ShopData::RefreshEndTime() const {
    switch (RefreshType()) {
        case ShopDefine::REFRESH_TYPE_MANUAL:
            return Free().NextTime(Now());
        case ShopDefine::REFRESH_TYPE_FIXED_TIME:
            return fixedRefreshEndTime;
    }
    return 0;
}

std::vector<int> ShopData::RefreshPrice() const {
    const auto& row =
        ConfigComponent::GetOrEmpty<shop_cast>(JoinKey(tid, Arithmetic::Add(DayRefreshedCount(), 1)));
    return {row.cast, row.num};
}

bool ShopData::NeedForceRefresh() const {
    if (!isLoaded) return true;
    // A manual shop goes stale when its day ends, a fixed-time shop at its end time. Other types
    // stay current once loaded.
    if (RefreshType() == ShopDefine::REFRESH_TYPE_MANUAL) return day.IsOver();
    return RefreshType() == ShopDefine::REFRESH_TYPE_FIXED_TIME && fixedRefreshEndTime <= Now();
}

const ShopItemData* ShopData::GetItemData(int goodsId) const {
    const auto found = std::ranges::find(shopItems, goodsId, &ShopItemData::Tid);
    return found == shopItems.end() ? nullptr : &*found;
}

const ShopItemData* ShopData::OnSale(int goodsId) const {
    // Goods of a fixed-time shop are off sale from the end time on, even if the new list hasn't
    // arrived. Those of a manual shop stay on sale after its day ends.
    const bool isTakenBack = RefreshType() == ShopDefine::REFRESH_TYPE_FIXED_TIME && NeedForceRefresh();
    const ShopItemData* const goods = isTakenBack ? nullptr : GetItemData(goodsId);
    return goods && !goods->IsSellout() ? goods : nullptr;
}

void ShopData::Update(const shop_info& info, Period newDay) {
    isLoaded = true;
    day = DaysComponent::Instance().Follow(newDay);
    // Pointers from GetItemData and OnSale don't survive this.
    shopItems.clear();
    for (const shop_item& item : info.shop_items()) Put(item);
    refreshTime = info.last_refresh_time();
    fixedRefreshEndTime = DaysComponent::Instance().Follow(info.auto_end_time()).end;
    freeRefreshCount = info.free_refresh_count();
    dayRefreshedCount = info.day_refresh_count();
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_SHOP_DATA, tid);
}

void ShopData::UpdateItem(const shop_item& item) {
    Put(item);
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_SHOPITEM_DATA, tid, item.goods_id());
}

void ShopData::Put(const shop_item& item) {
    const auto found = std::ranges::find(shopItems, item.goods_id(), &ShopItemData::Tid);
    if (found == shopItems.end()) {
        shopItems.push_back({item.goods_id(), item.purchase_num()});
    } else {
        found->BuyNum = item.purchase_num();
    }
}

}  // namespace Hotfix
