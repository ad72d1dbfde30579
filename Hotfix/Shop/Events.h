#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

class ShopData;
class ShopItemData;

namespace EventIdType {

inline constexpr WindowEvent<ShopData*> UPDATE_SHOP_DATA{"update_shop_data"};
inline constexpr WindowEvent<ShopItemData*> UPDATE_SHOPITEM_DATA{"update_shopitem_data"};
inline constexpr WindowEvent<> UPDATE_GOLDSHOPITEM_DATA{"update_goldshopitem_data"};

}  // namespace EventIdType
}  // namespace Hotfix
