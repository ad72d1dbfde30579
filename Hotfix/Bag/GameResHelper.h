#pragma once

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Proto/Repeated.h"

namespace Engine {
class Sprite;
}

namespace Hotfix {

class reward_info;
class UI;

// What the player owns, what things cost, and the rewards of replies. Costs are [item, count].
class GameResHelper {
public:
    static std::int64_t GetItemNum(int tid);
    static std::int64_t GetPlayerCoinNum();
    static std::int64_t GetPlayerDiamondNum();
    static std::int64_t GetUnLocateRoleExp();
    static std::string GetPlayerCoinNumStr();
    static std::string GetPlayerDiamondNumStr();
    // Returns how many items are left after paying for all levels from `fromLevel` to before `toLevel`.
    static std::int64_t GetItemNumAfter(int tid, int fromLevel, int toLevel,
                                        const std::function<const RowList&(int level)>& costOf);
    // `resType` must be 2 (items).
    static std::int64_t GetResNum(int resType, int resId);

    static bool CheckCoinCost(std::int64_t num) { return GetPlayerCoinNum() >= num; }
    static bool CheckDiamondCost(std::int64_t num) { return GetPlayerDiamondNum() >= num; }
    static bool CheckItemCost(int itemId, std::int64_t num) { return GetItemNum(itemId) >= num; }
    static bool CheckItemCost(const std::vector<int>& item);
    static bool CheckItemCost(const RowList& itemsGroup);
    // Returns a message that names each missing item, or an empty string.
    static std::string GetItemsNotEnoughMsg(const RowList& itemsGroup);
    // The same for amounts other than those of the bag.
    static std::string GetItemsNotEnoughMsg(const RowList& itemsGroup,
                                            const std::function<std::int64_t(int tid)>& owned);

    // An item, or a hero with the stars of its row. Null for other resources.
    static Engine::Sprite* GetResIcon(UI& ui, int resType, int resId);
    static int GetResQuality(int resType, int resId);
    // Returns the item that represents a reward, or 0 for heroes.
    static int RewardToItem(const reward_info& reward);
    // Returns a reply's rewards for display: without empty ones, and with experience and season-pass score as
    // items. They are copies, which a window may keep.
    enum class Order { AsSent, Sorted };
    static std::vector<reward_info> FilterNullRewardList(const Repeated<reward_info>& serverList,
                                                         Order order);
};

}  // namespace Hotfix
