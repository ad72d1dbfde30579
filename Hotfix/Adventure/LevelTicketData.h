#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

struct level_times_price;

// The player's entry tickets for one level type. The server counts them; between its replies, each read
// access adds the tickets that are due by the type's rule. Every change raises "PlayerLevelTimesChange"
// (type, count) on the windows' event bus.
class LevelTicketData : public Entity {
public:
    void Awake(int levelType);

    int LevelType() const { return levelType; }
    int Count();
    int ShowCount() { return std::min(999, Count()); }
    std::int64_t RefreshTime();
    int CostCount() const { return costCount; }  // tickets for one battle
    bool IsFullTimes() { return Count() >= countUpperLimit; }
    // Returns false if only purchases add tickets: the maximum is reached, or the tables have no interval.
    bool IsRefilling() { return intervalTime != 0 && !IsFullTimes(); }
    // Returns when the next tickets are added, in server seconds.
    std::int64_t CurCountRefreshTime();
    // Uses the stored count, without adding tickets that are due.
    bool IsEnoughToEnterLevel() const { return count >= costCount; }

    // Purchases: the item that pays (0: not for sale), the daily limit, the number that the player can buy
    // now, and the price of `num` tickets.
    int BuyNeedItemTid() const { return buyNeedItemTid; }
    int MaxBuyCount() const;
    std::int64_t CanBuyCount() const;
    std::int64_t GetTotalCostNum(int num) const;
    // Returns the index of the next ticket's price.
    int CurPriceIndex() const;
    const level_times_price& PriceConfig() const { return *priceConfig; }

    // Called with the server's values.
    void UpdateData(int newCount, std::int64_t time);
    void UpdateBuyCount(int newCount, int time);

private:
    enum class Refill { Never, Daily, Steadily };
    void CheckTicketNum();
    int PriceAt(std::int64_t step) const;
    int BoughtToday() const;

    int levelType = 0;
    Refill refill = Refill::Never;
    int count = 0;
    std::int64_t refreshTime = 0;  // of the last refill, in server seconds
    int intervalTime = 0;          // between two refills, in seconds
    int addCount = 0;              // tickets per refill
    int costCount = 1;
    int countUpperLimit = 0;
    int totalBuyCount = 0;  // on the day of the last purchase
    int lastBuyTime = 0;
    int buyNeedItemTid = 0;
    const level_times_price* priceConfig = nullptr;
};

}  // namespace Hotfix
