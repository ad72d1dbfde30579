/*
 * Fetches shops on demand and keeps a record of each by its id. A caller gets the known record
 * while it is current; otherwise a request is sent, and its reply fills the record, which raises
 * the event that redraws the window. Purchases and manual refreshes change an existing record but
 * don't create one.
 */
#include "Hotfix/Shop/ShopComponent.h"

#include "Hotfix/Bag/Trade.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Player/DataCollectHelper.h"
#include "Hotfix/Proto/shop.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {
namespace {

// Call this before the request: a reply that arrives after midnight may describe the previous day.
Period DayOf(int shopId) {
    return DaysComponent::Today(ConfigComponent::GetOrEmpty<shop_proto>(shopId).regain_time);
}

}  // namespace

ShopData* ShopComponent::GetShopData(int shopId) {
    const auto found = shopDatas.find(shopId);
    return found == shopDatas.end() ? nullptr : &found->second;
}

ShopData* ShopComponent::TryGetShopData(int shopId) {
    ShopData* const shop = GetShopData(shopId);
    return shop && !shop->NeedForceRefresh() ? shop : nullptr;
}

Engine::Task<ShopData*> ShopComponent::GetShopDataAsync(int shopId, Lock lock) {
    // A foreground request in progress may be fetching this very shop, so the record is checked
    // after the wait.
    co_await AsyncMutex::Unlocked(mutex);
    if (ShopData* const known = TryGetShopData(shopId)) co_return known;
    // Don't hold the mutex for a background request: the player would have to wait for it.
    std::optional<AsyncMutex::Guard> guard;
    if (lock == Lock::Screen) guard.emplace(mutex);
    const Period day = DayOf(shopId);
    show_shop_c2s request;
    request.set_shop_tid(shopId);
    const auto reply = co_await Ask<show_shop_s2c>(request, lock);
    if (!reply || !reply->has_shop_infos()) co_return nullptr;
    // A stale record is refilled and not replaced. Elements of a std::map don't move, so a window
    // can keep its pointer while other shops are added.
    ShopData& shop = shopDatas.try_emplace(shopId, shopId).first->second;
    shop.Update(reply->shop_infos(), day);
    co_return &shop;
}

Engine::Task<> ShopComponent::SendBuyGoodRequest(int goodsId, int shopId) {
    shop_purchase_c2s request;
    request.set_goods_id(goodsId);
    request.set_shop_tid(shopId);
    const auto reply = co_await Ask<shop_purchase_s2c>(request);
    if (!reply) co_return;
    // Looked up after the reply has arrived. Without a record there is nothing to update, but the
    // rewards are still shown.
    ShopData* const shop = GetShopData(shopId);
    if (shop && reply->has_purchase_item()) shop->UpdateItem(reply->purchase_item());
    ShowRewards(reply->rewards(), LanguageKey::REWARD);
}

Engine::Task<> ShopComponent::SendShopRefreshRequest(int shopId) {
    const Period day = DayOf(shopId);
    shop_manually_refresh_c2s request;
    request.set_shop_tid(shopId);
    const auto reply = co_await Ask<shop_manually_refresh_s2c>(request);
    if (!reply) co_return;
    ShopData* const shop = GetShopData(shopId);
    if (shop && reply->has_shop_infos()) shop->Update(reply->shop_infos(), day);
    DataCollectHelper::RefreshShopEvent(shopId);
}

namespace {

Engine::Task<> Open(int shopId) {
    // Null means that there are no goods to show, so the window stays closed.
    if (co_await ShopComponent::Instance().GetShopDataAsync(shopId)) {
        UIComponent::Instance().GoTo("UIShopView", shopId);
    }
}

}  // namespace

void ShopHelper::OpenShopAsync(int shopId) { Open(shopId).Forget(); }

}  // namespace Hotfix
