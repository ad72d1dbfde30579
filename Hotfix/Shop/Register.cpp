#include "Hotfix/Core/Register.h"

#include "Hotfix/Access/RedDotDataManager.h"
#include "Hotfix/Shop/Events.h"
#include "Hotfix/Shop/GoldShopComponent.h"
#include "Hotfix/Shop/Windows/UIGoldShopComponent.h"

namespace Hotfix {

void RegisterShop(Framework::Registry& registry) {
    registry.Put(RedDotEntry{RedDotDefine::TYPE_GOLDSHOP,
                             [] { return GoldShopComponent::Instance().IsHasFreeCoin(); },
                             {EventIdType::UPDATE_GOLDSHOPITEM_DATA}});

    AddWindow<UIGoldShopComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
}

}  // namespace Hotfix
