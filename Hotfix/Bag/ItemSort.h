#pragma once

#include "Hotfix/Bag/ItemData.h"
#include "Hotfix/Core/SortHelper.h"

namespace Hotfix {

class reward_info;

namespace SortHelper {

// Best quality first. Also applies to items among rewards.
inline auto SortItemByProto(const item_proto& item) {
    return std::tuple(Descending(item.c_quality), item.type, item.sub_type, item.c_sort, Descending(item.Id));
}
inline auto SortItemInBag(const ItemData& item) {
    const item_proto& row = *item.ItemProto;
    return std::tuple(Descending(row.c_quality), row.type, row.sub_type, row.c_sort, item.Tid);
}

// Fragments of heroes come last. Then best quality first, then by their rows in chips_compose.
using ChipOrder = std::tuple<Descending<int>, Descending<int>, int, int, Descending<int>, int>;
ChipOrder SortChipInBag(const ItemData& chip);

// Heroes first, by ascending quality, then items as above.
using RewardOrder = std::array<std::int64_t, 6>;
RewardOrder SortReward(const reward_info& reward);

}  // namespace SortHelper
}  // namespace Hotfix
