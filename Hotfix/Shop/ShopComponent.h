#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/Lock.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Shop/ShopData.h"

namespace Hotfix {

// The shops that the player has visited since the login. Pointers to their records stay valid.
class ShopComponent : public Component, public SceneSingleton<ShopComponent> {
public:
    // Returns the record, even if it is stale, or null.
    ShopData* GetShopData(int shopId);
    // Returns null if the goods must be requested first.
    ShopData* TryGetShopData(int shopId);
    // Requests the goods if necessary. Returns null if the request fails.
    Engine::Task<ShopData*> GetShopDataAsync(int shopId, Lock lock = Lock::Screen);

    Engine::Task<> SendBuyGoodRequest(int goodsId, int shopId);
    Engine::Task<> SendShopRefreshRequest(int shopId);

private:
    std::map<int, ShopData> shopDatas;
    AsyncMutex mutex;
};

struct ShopHelper {
    // Requests the goods, then opens the window. For all shops but the gold exchange.
    static void OpenShopAsync(int shopId);
};

}  // namespace Hotfix
