/*
 * Builds the keys by which fragments and rewards are sorted. Keys are compared element by element,
 * and the first difference decides, so the order of the elements is the order of the criteria.
 */
#include "Hotfix/Bag/ItemSort.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Heroes/HeroSort.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix::SortHelper {

ChipOrder SortChipInBag(const ItemData& chip) {
    const auto& compose = ConfigComponent::GetOrEmpty<chips_compose>(chip.Tid);
    // The item id comes last, so that different fragments never have equal keys.
    return {Descending(chip.ItemProto->sub_type),
            Descending(chip.ItemProto->c_quality),
            compose.c_get_type,
            compose.c_race,
            Descending(compose.c_star),
            chip.Tid};
}

RewardOrder SortReward(const reward_info& reward) {
    const int rank = ResourceDefine::TypeSort(reward.type());
    if (reward.type() == ResourceDefine::ROLE) {
        const auto [quality, star, id] =
            SortRoleProtoDefault(ConfigComponent::GetOrEmpty<role_proto>(reward.tid()));
        // Elements that aren't given are 0.
        return {rank, quality, star, id};
    }
    if (reward.type() == ResourceDefine::ITEM) {
        const auto [quality, type, subType, sort, id] =
            SortItemByProto(ConfigComponent::GetOrEmpty<item_proto>(reward.tid()));
        // The array holds plain numbers, so descending criteria are negated: quality 5 becomes -5
        // and comes before -4. Widening first keeps the negation from overflowing.
        return {rank, -std::int64_t{quality.value}, type, subType, sort, -std::int64_t{id.value}};
    }
    Log::Warning("reward sort abnormal, reward type :" + std::to_string(reward.type()));
    return {rank};
}

}  // namespace Hotfix::SortHelper
