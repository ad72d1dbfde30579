#pragma once

#include "Engine/Core/Maths.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"

namespace Hotfix {

class ItemData;
class item_info;
class reward_info;

// Table rows, names and conversions of items.
class ItemHelper {
public:
    static const item_proto* GetItem(int tid);
    static std::string GetItemName(int tid);
    static std::string GetItemName(const item_proto& config);
    static std::string GetQualityName(int quality);  // 0: "all"
    static Engine::Color GetItemFrameColor(int quality);

    static const chips_compose* GetChipComposeInfo(int tid);
    // Returns how many times the fragments can be combined.
    static int GetChipComposeMaxCount(int chipTid, std::int64_t num);

    static item_info ItemDataToInfo(const ItemData& data);
    static std::vector<item_info> ListItemDataToInfo(const std::vector<ItemData*>& itemList);
    // Returns a copy with another count. 0 keeps the count.
    static item_info CopyItemInfo(const item_info& data, int count);
    // Removes the currencies that every drop contains.
    static std::vector<reward_info> FilterDropInfoList(std::vector<reward_info> dropList);
    // Returns 0 if the list of [item, count] doesn't contain the item.
    static int GetValueFromTupleListByKey(const RowList& tupleList, int tid);

    // Opens the window that describes this kind of item.
    static void ShowItemTips(int itemId);
};

}  // namespace Hotfix
