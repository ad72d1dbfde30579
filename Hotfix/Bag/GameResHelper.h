#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Proto/Repeated.h"

namespace Engine {
class Sprite;
}

namespace Hotfix {

class reward_info;
class UI;

// What the player owns, what something costs, and the rewards that replies carry. Costs are [item, count].
class GameResHelper {
public:
    static std::int64_t GetItemNum(int tid);
    static std::int64_t GetPlayerCoinNum();
    static std::int64_t GetPlayerDiamondNum();
    static std::int64_t GetUnLocateRoleExp();
    static std::string GetPlayerCoinNumStr();
    static std::string GetPlayerDiamondNumStr();
    // What would be left of it once these levels are paid, from the first to the one before the last.
    static std::int64_t GetItemNumAfter(int tid, int fromLevel, int toLevel,
                                        const std::function<const RowList&(int level)>& costOf);
    // Of resource type 2, which are items.
    static std::int64_t GetResNum(int resType, int resId);

    static bool CheckCoinCost(std::int64_t num) { return GetPlayerCoinNum() >= num; }
    static bool CheckDiamondCost(std::int64_t num) { return GetPlayerDiamondNum() >= num; }
    static bool CheckItemCost(int itemId, std::int64_t num) { return GetItemNum(itemId) >= num; }
    static bool CheckItemCost(const std::vector<int>& item);
    static bool CheckItemCost(const RowList& itemsGroup);
    // Says of each item that is lacking that it is.
    static std::string GetItemsNotEnoughMsg(const RowList& itemsGroup);
    // The same for a bag of one's own, which says how much of an item it has.
    static std::string GetItemsNotEnoughMsg(const RowList& itemsGroup,
                                            const std::function<std::int64_t(int tid)>& owned);

    // An item, or a hero as it joins; none for other resources.
    static Engine::Sprite* GetResIcon(UI& ui, int resType, int resId);
    static int GetResQuality(int resType, int resId);
    // The item that stands for a reward; 0 for heroes.
    static int RewardToItem(const reward_info& reward);
    // The rewards of a reply to show: without empty ones, experience and season-pass score as items. They are
    // copies, so a window may keep them for as long as it waits.
    enum class Order { AsSent, Sorted };
    static std::vector<reward_info> FilterNullRewardList(const Repeated<reward_info>& serverList,
                                                         Order order);
};

}  // namespace Hotfix
