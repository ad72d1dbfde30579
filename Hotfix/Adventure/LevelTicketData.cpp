/*
 * Keeps the entry tickets of one level type and works out refills and prices. Awake has to run
 * first, because it loads the refill rules and the price row that the other methods read. The
 * server sets the counts through UpdateData and UpdateBuyCount; between replies, CheckTicketNum
 * adds the refills that are due whenever a count or time is read.
 */
#include "Hotfix/Adventure/LevelTicketData.h"

#include "Engine/Core/Format.h"
#include "Hotfix/Adventure/Events.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Adventure/LevelHelper.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/DaysComponent.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Player/VipHelper.h"
#include "Hotfix/UI/UIEventComponent.h"
#include "Model/Core/Log.h"

namespace Hotfix {

void LevelTicketData::Awake(int type) {
    levelType = type;
    // Stays so for types without a branch below; their count changes only when it is set from
    // outside.
    refill = Refill::Never;
    const auto fillsDaily = [this](int cost, int limit) {
        refill = Refill::Daily;
        intervalTime = TimeHelper::OneDaySecond;
        costCount = ConstHelper::GetConst(cost);
        countUpperLimit = ConstHelper::GetConst(limit);
    };
    const auto fillsSteadily = [this](int speed, int cost, int limit) {
        refill = Refill::Steadily;
        intervalTime = ConstHelper::GetConst(speed);
        // The speed constant has two parts: the interval, and at index 1 the tickets added per
        // interval.
        addCount = At(ConstHelper::GetConstList(speed), 1);
        costCount = ConstHelper::GetConst(cost);
        countUpperLimit = ConstHelper::GetConst(limit);
    };
    if (type == LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE) {
        fillsDaily(ConstProtoDefine::BOSS_LEVEL_ENTER_COSTTIMES,
                   ConstProtoDefine::BOSS_LEVEL_ENTERTIMES_UPPERLIMIT);
    } else if (LevelDefine::IsResource(type)) {
        fillsDaily(ConstProtoDefine::RESOURCE_LEVEL_ENTER_COSTTIMES,
                   ConstProtoDefine::RESOURCE_LEVEL_ENTERTIMES_UPPERLIMIT);
    } else if (type == LevelDefine::LEVEL_TYPE_TOWER) {
        fillsSteadily(ConstProtoDefine::TOWER_LEVEL_ENTERTIMES_ADDSPEED,
                      ConstProtoDefine::TOWER_LEVEL_ENTER_COSTTIMES,
                      ConstProtoDefine::TOWER_LEVEL_ENTERTIMES_UPPERLIMIT);
    } else if (type == LevelDefine::LEVEL_TYPE_SINGLE_PVE) {
        fillsSteadily(ConstProtoDefine::AP_PVE_ENTERTIMES_ADDSPEED, ConstProtoDefine::AP_PVE_ENTER_COSTTIMES,
                      ConstProtoDefine::AP_PVE_ENTERTIMES_UPPERLIMIT);
    }

    priceConfig = &ConfigComponent::GetOrEmpty<level_times_price>(type);
    // A price list alone is enough to make tickets buyable, even if the buy type says otherwise.
    const bool isForSale =
        priceConfig->buy_type != LevelDefine::BUYTYPE_NOBUY || !priceConfig->enter_times_price.empty();
    buyNeedItemTid = isForSale ? priceConfig->item_id : 0;
}

void LevelTicketData::CheckTicketNum() {
    const std::int64_t now = TimeHelper::ServerNowSeconds();
    if (refreshTime == 0) refreshTime = now;
    if (refill == Refill::Daily) {
        // Fills up to the limit but takes nothing away: with a limit of 5, a count of 2 becomes 5
        // and a count of 7 stays. Storing the current time keeps this to once a day.
        if (!DaysComponent::DeviceToday().Has(refreshTime)) UpdateData(std::max(count, countUpperLimit), now);
    } else if (refill == Refill::Steadily && count < countUpperLimit && intervalTime != 0) {
        const std::int64_t passed = now - refreshTime;
        if (passed <= intervalTime) return;
        // Counts whole intervals only. With an interval of 600, one ticket each and 1500 seconds
        // passed, 2 tickets are added, and the refresh time becomes 300 seconds ago, so the rest
        // counts towards the next one.
        const std::int64_t added = addCount * (passed / intervalTime);
        UpdateData(static_cast<int>(std::min<std::int64_t>(countUpperLimit, count + added)),
                   now - passed % intervalTime);
    }
}

int LevelTicketData::Count() {
    CheckTicketNum();
    return count;
}

std::int64_t LevelTicketData::RefreshTime() {
    CheckTicketNum();
    return refreshTime;
}

std::int64_t LevelTicketData::CurCountRefreshTime() {
    const std::int64_t now = TimeHelper::ServerNowSeconds();
    CheckTicketNum();
    if (refill == Refill::Daily) return DaysComponent::DeviceToday().end;
    // With full tickets the refresh time isn't moved on, so more than one interval may have
    // passed; the remainder handles that. 250 seconds into an interval of 600, the result is 350
    // seconds from now.
    return intervalTime == 0 ? refreshTime : now + intervalTime - (now - refreshTime) % intervalTime;
}

int LevelTicketData::MaxBuyCount() const {
    return priceConfig->buy_limit +
           (LevelDefine::IsResource(levelType) ? VipHelper::GetResLevelAddTimes() : 0);
}

int LevelTicketData::CurPriceIndex() const {
    return priceConfig->buy_type == LevelDefine::BUYTYPE_HAVELIMIT ? BoughtToday() : 0;
}

int LevelTicketData::PriceAt(std::int64_t step) const {
    const std::vector<int>& prices = priceConfig->enter_times_price;
    if (prices.empty()) return 0;
    // Steps beyond the list take the last price: for {10, 20, 30}, step 5 costs 30.
    return prices[static_cast<std::size_t>(std::clamp<std::int64_t>(step, 0, std::ssize(prices) - 1))];
}

std::int64_t LevelTicketData::CanBuyCount() const {
    const std::int64_t owned = GameResHelper::GetItemNum(buyNeedItemTid);
    const int left = MaxBuyCount() - BoughtToday();
    if (priceConfig->buy_type == LevelDefine::BUYTYPE_HAVELIMIT) {
        const int steps = static_cast<int>(priceConfig->enter_times_price.size()) - BoughtToday();
        // Tries one more ticket at a time, because prices rise by step. With prices {10, 20, 30},
        // one bought today, 4 left and 45 owned, one ticket costs 20 and two cost 50, so the
        // result is 1.
        int most = 0;
        while (most < std::min(steps, left) && GetTotalCostNum(most + 1) <= owned) ++most;
        return most;
    }
    // A price of 0 would divide by zero, and means that nothing can be bought.
    const std::int64_t affordable = PriceAt(0) > 0 ? owned / PriceAt(0) : 0;
    return MaxBuyCount() < 2 ? affordable : std::clamp<std::int64_t>(left, 0, affordable);
}

std::int64_t LevelTicketData::GetTotalCostNum(int num) const {
    if (priceConfig->buy_type != LevelDefine::BUYTYPE_HAVELIMIT) return std::int64_t{PriceAt(0)} * num;
    // Tickets after the listed ones cost the last price. The player may type any number.
    const int listed = std::min(num, static_cast<int>(priceConfig->enter_times_price.size()));
    // The surplus is multiplied, so the loop never exceeds the list's length. With prices {10, 20,
    // 30}, one bought today and 4 wanted, the surplus ticket costs 30 and the loop adds 20, 30 and
    // 30, in total 110.
    std::int64_t total = std::int64_t{num - listed} * PriceAt(INT32_MAX);
    for (std::int64_t i = 0, first = BoughtToday(); i < listed; ++i) total += PriceAt(first + i);
    return total;
}

void LevelTicketData::UpdateData(int newCount, std::int64_t time) {
    count = newCount;
    refreshTime = time;
    Model::Log::Debug(Engine::Format("level type:{0} 类型名字:{1}\ncount:{2} time:{3}", levelType,
                                     LevelHelper::GetLevelTitleByType(levelType), count, refreshTime));
    // Sent after both fields are set, because a listener that reads Count() runs CheckTicketNum
    // again and must find the refill done.
    UIEventComponent::Instance().Invoke(EventIdType::PLAYER_LEVEL_TIMES_CHANGE, levelType,
                                        std::int64_t{count});
}

void LevelTicketData::UpdateBuyCount(int newCount, int time) {
    totalBuyCount = std::max(0, newCount);
    lastBuyTime = time;
}

// A new day may have begun since the server's last reply.
int LevelTicketData::BoughtToday() const {
    // Purchases of an earlier day count as none, so prices start again at the first step.
    return DaysComponent::DeviceToday().Has(lastBuyTime) ? totalBuyCount : 0;
}

}  // namespace Hotfix
