/*
 * Adds up what loot rows contain and returns it as a list of rewards. CalculateLootReward merges
 * one row into a list that the caller owns. GetLootRewardInfos repeats this for several rows,
 * starting with an empty list, and the chest and idle methods build on its result.
 */
#include "Hotfix/Bag/LootHelper.h"

#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/Helpers.h"
#include "Hotfix/Proto/player.pb.h"

namespace Hotfix {

const loot* LootHelper::GetLootProto(int lootId) { return ConfigComponent::Get<loot>(lootId); }

void LootHelper::CalculateLootReward(int lootId, std::vector<reward_info>& rewards) {
    const loot& row = ConfigComponent::GetOrEmpty<loot>(lootId);
    for (const auto& drop : row.c_drop_list) {
        const int tid = At(drop, 0);
        // Entries are matched by item id alone. If the list has 10 of item 7 and the drop is [7,
        // 5], the entry grows to 15 and no second one is added.
        const auto known = std::ranges::find(rewards, tid, &reward_info::tid);
        if (known != rewards.end()) {
            known->set_count(known->count() + At(drop, 1));
            continue;
        }
        const bool isExperience =
            row.type == ResourceDefine::PLAYER_EXP || row.type == ResourceDefine::AP_EXP;
        // Only experience rows, and item rows with an id other than 0, may create an entry. Drops
        // of other rows are skipped unless their item is already listed.
        if (!isExperience && !(row.type == ResourceDefine::ITEM && tid != 0)) continue;
        reward_info& reward = rewards.emplace_back();
        reward.set_tid(tid);
        reward.set_type(row.type);
        reward.set_count(At(drop, 1));
    }
}

std::vector<reward_info> LootHelper::GetLootRewardInfos(const std::vector<int>& lootList) {
    std::vector<reward_info> rewards;
    for (const int lootId : lootList) CalculateLootReward(lootId, rewards);
    return rewards;
}

std::vector<reward_info> LootHelper::GetRewardByChestId(int id) {
    return GetLootRewardInfos(ConfigComponent::GetOrEmpty<chest_proto>(id).chest_reward);
}

void LootHelper::CalculateIdleCurrency(const std::vector<int>& lootList, std::int64_t& gold,
                                       std::int64_t& exp, std::int64_t& roleExp) {
    for (const reward_info& reward : GetLootRewardInfos(lootList)) {
        // Assigning is enough here, as the list has already merged equal ids into one entry.
        // Callers must initialize the three amounts, because an amount that isn't in the loot
        // isn't written.
        if (reward.tid() == CurrencyDefine::Gold) gold = reward.count();
        if (reward.tid() == CurrencyDefine::PlayerExp) exp = reward.count();
        if (reward.tid() == CurrencyDefine::RoleExp) roleExp = reward.count();
    }
}

}  // namespace Hotfix
