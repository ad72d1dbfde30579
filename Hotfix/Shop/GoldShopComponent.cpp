/*
 * Keeps the player's gold purchases of the current period and works out how many more an offer
 * allows. The server's replies are the source: a full reply replaces the record, a purchase reply
 * adds one to it, and both then raise the event that the window and the red dot listen to. The end
 * of the period is compared with the server's clock, so the limits are free again without a new
 * reply.
 */
#include "Hotfix/Shop/GoldShopComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/Shop/Events.h"
#include "Hotfix/Shop/GoldRules.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

const shop_proto& GoldShopComponent::Proto() { return ConfigComponent::GetOrEmpty<shop_proto>(goldShopId); }

std::int64_t GoldShopComponent::GoldOf(const shop_drop_list& offer) {
    return GoldOfOffer(offer.num, PlayerHelper::GetPlayerLevel(), VipHelper::GetGoldShopAddPercent());
}

bool GoldShopComponent::IsNeedRequestData() const {
    if (!isRequested) return true;
    // Without purchases, the end of a period changes no limit, so there is nothing to ask for.
    return !boughtNums.empty() && TimeHelper::ServerNowSeconds() >= RefreshEndTime();
}

std::int64_t GoldShopComponent::GetCanBuyCount(int goodsId) const {
    const int limit = ConfigComponent::GetOrEmpty<shop_drop_list>(goodsId).one_buy_num;
    const auto bought = boughtNums.find(goodsId);
    // Purchases stop counting as soon as the period ends. With a limit of 3 and 1 bought, this
    // returns 2 before the end and 3 after it.
    if (bought == boughtNums.end() || TimeHelper::ServerNowSeconds() >= RefreshEndTime()) return limit;
    return limit - bought->second;
}

Engine::Task<bool> GoldShopComponent::IsHasFreeCoin() {
    // This is for a red dot: don't block the screen.
    if (IsNeedRequestData()) co_await SendGetGoldShopInfoRequest(Lock::Nothing);
    if (Proto().init_shop.empty()) co_return false;
    const bool isFree = GetCanBuyCount(Proto().init_shop.front()) > 0;
    if (!isFree)
        RedDotDataManager::Instance().UpdateRedDotTime(RedDotDefine::TYPE_GOLDSHOP, RefreshEndTime());
    co_return isFree;
}

Engine::Task<> GoldShopComponent::SendGetGoldShopInfoRequest(Lock lock) {
    const get_shop_coin_c2s request;
    const auto reply = co_await Ask<get_shop_coin_s2c>(request, lock);
    if (reply) UpdateData(reply->refresh_time(), reply->items());
}

Engine::Task<> GoldShopComponent::SendBuyCoinRequest(int goodsId) {
    coin_buy_c2s request;
    request.set_id(goodsId);
    const auto reply = co_await Ask<coin_buy_s2c>(request);
    if (!reply) co_return;
    UpdateBuyData(reply->refresh_time(), goodsId);
    ShowRewards(reply->rewards(), LanguageKey::REWARD);
}

void GoldShopComponent::UpdateData(int newRefreshTime, const Repeated<shop_item>& items) {
    isRequested = true;
    // An empty list keeps the old start time, which no limit depends on while boughtNums is empty.
    if (!items.empty()) refreshTime = newRefreshTime;
    boughtNums.clear();
    for (const shop_item& item : items) boughtNums[item.goods_id()] = item.purchase_num();
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_GOLDSHOPITEM_DATA);
}

void GoldShopComponent::UpdateBuyData(int newRefreshTime, int goodsId) {
    // Purchases of the previous period don't count in this one.
    if (std::exchange(refreshTime, newRefreshTime) != newRefreshTime) boughtNums.clear();
    // A missing offer starts at 0, so its first purchase makes 1.
    ++boughtNums[goodsId];
    UIEventComponent::Instance().Invoke(EventIdType::UPDATE_GOLDSHOPITEM_DATA);
}

}  // namespace Hotfix
