#pragma once

#include <vector>

namespace Hotfix {

struct loot;
class reward_info;

// What loot ids give, for windows that show a reward before it is earned: one entry an item, in the order in
// which the items first appear.
class LootHelper {
public:
    static const loot* GetLootProto(int lootId);
    static void CalculateLootReward(int lootId, std::vector<reward_info>& rewards);
    static std::vector<reward_info> GetLootRewardInfos(const std::vector<int>& lootList);
    static std::vector<reward_info> GetRewardByChestId(int id);
    // Sets those that the loot gives, and leaves the others.
    static void CalculateIdleCurrency(const std::vector<int>& lootList, std::int64_t& gold, std::int64_t& exp,
                                      std::int64_t& roleExp);
};

}  // namespace Hotfix
