#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct level_times_price;

// The entries that the player has for one type of levels. The server counts them; between its replies the
// record fills up by the type's own rule, each time it is read. Every change raises "PlayerLevelTimesChange"
// (type, count) on the window bus.
class LevelTicketData : public Entity {
public:
    void Awake(int levelType);

    int LevelType() const { return levelType; }
    int Count();
    int ShowCount() { return std::min(999, Count()); }
    int RefreshTime();
    int CostCount() const { return costCount; }  // of one battle
    bool IsFullTimes() { return Count() >= countUpperLimit; }
    // The server second at which the next entries come.
    std::int64_t CurCountRefreshTime();
    // By the count as it was last written.
    bool IsEnoughToEnterLevel() const { return count >= costCount; }

    // Buying: the item that pays, 0 when there is nothing to buy; how many a day at most; how many the player
    // can pay for now; and what so many cost.
    int BuyNeedItemTid() const { return buyNeedItemTid; }
    int MaxBuyCount() const;
    std::int64_t CanBuyCount() const;
    std::int64_t GetTotalCostNum(int num) const;
    // The step on the ladder of prices that the next one has.
    int CurPriceIndex() const;
    const level_times_price& PriceConfig() const { return *priceConfig; }

    // What the server says.
    void UpdateData(int newCount, int time);
    void UpdateBuyCount(int newCount, int time);

private:
    enum class Refill { Never, Daily, Steadily };
    void CheckTicketNum();
    int PriceAt(std::int64_t step) const;
    int BoughtToday() const;

    int levelType = 0;
    Refill refill = Refill::Never;
    int count = 0;
    int refreshTime = 0;   // of the last refill, in server seconds
    int intervalTime = 0;  // between two refills, in seconds
    int addCount = 0;      // with each of them
    int costCount = 1;
    int countUpperLimit = 0;
    int totalBuyCount = 0;  // on the day of the last purchase
    int lastBuyTime = 0;
    int buyNeedItemTid = 0;
    const level_times_price* priceConfig = nullptr;
};

}  // namespace Hotfix
