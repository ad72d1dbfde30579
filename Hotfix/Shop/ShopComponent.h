#pragma once

#include "Engine/Async/Task.h"
#include "Hotfix/Core/Lock.h"
#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Shop/ShopData.h"

namespace Hotfix {

// The shops that the player has looked into. Their records stay where they are.
class ShopComponent : public Component, public SceneSingleton<ShopComponent> {
public:
    // As it was last heard of, or none.
    ShopData* GetShopData(int shopId);
    // None when the server has to be asked first.
    ShopData* TryGetShopData(int shopId);
    // Asks the server if need be. None when it doesn't tell.
    Engine::Task<ShopData*> GetShopDataAsync(int shopId, Lock lock = Lock::Screen);

    Engine::Task<> SendBuyGoodRequest(int goodsId, int shopId);
    Engine::Task<> SendShopRefreshRequest(int shopId);

private:
    std::map<int, ShopData> shopDatas;
    AsyncMutex mutex;
};

struct ShopHelper {
    // The way into every shop but the gold exchange: opens the window once the goods are known.
    static void OpenShopAsync(int shopId);
};

}  // namespace Hotfix
