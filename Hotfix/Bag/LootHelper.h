#pragma once

#include <vector>

namespace Hotfix {

struct loot;
class reward_info;

// The contents of loot rows, for windows that show rewards before they are earned. There is one entry per
// item, in the order in which the items first appear.
class LootHelper {
public:
    static const loot* GetLootProto(int lootId);
    static void CalculateLootReward(int lootId, std::vector<reward_info>& rewards);
    static std::vector<reward_info> GetLootRewardInfos(const std::vector<int>& lootList);
    static std::vector<reward_info> GetRewardByChestId(int id);
    // Sets the amounts that the loot contains, and leaves the others unchanged.
    static void CalculateIdleCurrency(const std::vector<int>& lootList, std::int64_t& gold, std::int64_t& exp,
                                      std::int64_t& roleExp);
};

}  // namespace Hotfix
