/*
 * Names the events raised after shop records change; the template arguments are the values that
 * Invoke passes to the listeners.
 */
#pragma once

#include "Hotfix/Core/EventIdType.h"

namespace Hotfix {

namespace EventIdType {

inline constexpr WindowEvent<int> UPDATE_SHOP_DATA{"update_shop_data"};               // shop
inline constexpr WindowEvent<int, int> UPDATE_SHOPITEM_DATA{"update_shopitem_data"};  // shop, goods
inline constexpr WindowEvent<> UPDATE_GOLDSHOPITEM_DATA{"update_goldshopitem_data"};

}  // namespace EventIdType
}  // namespace Hotfix
