#pragma once

#include "Engine/Core/Maths.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Config/Rows/Items.h"

namespace Hotfix {

class ItemData;
class item_info;
class reward_info;

// Rows, names and conversions of items.
class ItemHelper {
public:
    static const item_proto* GetItem(int tid);
    static std::string GetItemName(int tid);
    static std::string GetItemName(const item_proto& config);
    static std::string GetQualityName(int quality);  // 0: "all"
    static Engine::Color GetItemFrameColor(int quality);

    static const chips_compose* GetChipComposeInfo(int tid);
    // How many whole compositions so many fragments make.
    static int GetChipComposeMaxCount(int chipTid, std::int64_t num);

    static item_info ItemDataToInfo(const ItemData& data);
    static std::vector<item_info> ListItemDataToInfo(const std::vector<ItemData*>& itemList);
    // With another count, unless that is 0.
    static item_info CopyItemInfo(const item_info& data, int count);
    // Without the currencies that every drop has.
    static std::vector<reward_info> FilterDropInfoList(std::vector<reward_info> dropList);
    // 0 when the list of [item, count] doesn't name it.
    static int GetValueFromTupleListByKey(const RowList& tupleList, int tid);

    // The window that tells about an item of this kind.
    static void ShowItemTips(int itemId);
};

}  // namespace Hotfix
