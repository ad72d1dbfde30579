/*
 * Looks up draw pools and prices in the config, and asks the server which draws are free. The
 * lookups answer at once, while the two free checks each send their own request and compare the
 * times in the reply with the server clock. Without a reply, both report that nothing is free.
 */
#include "Hotfix/Draws/PrizeDrawHelper.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/draw.pb.h"
#include "Hotfix/Widgets/RedDotDataManager.h"

namespace Hotfix {

const drawcard* PrizeDrawHelper::GetPrizeDrawInfo(int id) { return ConfigComponent::Get<drawcard>(id); }
std::vector<const drawcard*> PrizeDrawHelper::GetAllPrizeDrawInfo() {
    return ConfigComponent::GetAll<drawcard>();
}
const draw_score_reawrd* PrizeDrawHelper::GetScoreReward(int id) {
    return ConfigComponent::Get<draw_score_reawrd>(id);
}

const std::vector<int>* PrizeDrawHelper::GetPaymentInformation(int id, int times) {
    const drawcard* const pool = GetPrizeDrawInfo(id);
    if (!pool) return nullptr;
    // Every count other than One gets the prices of the ten-draw.
    const auto& options = times == One ? pool->one_draw : pool->ten_draw;
    const auto canPay = [](const std::vector<int>& option) { return GameResHelper::CheckItemCost(option); };
    const auto found = std::ranges::find_if(options, canPay);
    if (found != options.end()) return &*found;
    // With the prices [5, 1] and [6, 100], a player without item 5 but with enough of item 6 gets
    // the second. If he can pay neither, he gets it too, so the caller still has a price to show.
    return options.empty() ? nullptr : &options.back();
}

Engine::Task<bool> PrizeDrawHelper::HasFree() {
    const show_draw_card_c2s request;
    const auto reply = co_await Ask<show_draw_card_s2c>(request, Lock::Nothing);
    if (!reply) co_return false;
    const std::int64_t now = TimeHelper::ServerNowSeconds();
    bool isFree = false;
    std::int64_t next = INT64_MAX;
    for (const card_info& pool : reply->cardinfos()) {
        const drawcard* const row = GetPrizeDrawInfo(pool.card_tid());
        if (!row || row->free_time == 0) continue;  // never free: its time has no meaning
        if (pool.count_down() <= now) {
            isFree = true;
        } else {
            next = std::min<std::int64_t>(next, pool.count_down());
        }
    }
    // INT64_MAX means that no pool is waiting. At time 1000, pools due at 900 and 1500 give true,
    // and the red dot is scheduled for 1500.
    if (next != INT64_MAX) RedDotDataManager::Instance().UpdateRedDotTime(RedDotDefine::TYPE_PRIZEDRAW, next);
    co_return isFree;
}

Engine::Task<bool> PrizeDrawHelper::HasFreeById(int id) {
    const show_draw_card_c2s request;
    const auto reply = co_await Ask<show_draw_card_s2c>(request, Lock::Nothing);
    if (!reply) co_return false;
    const auto pool = std::ranges::find(reply->cardinfos(), id, &card_info::card_tid);
    co_return pool != reply->cardinfos().end() && pool->count_down() <= TimeHelper::ServerNowSeconds();
}

}  // namespace Hotfix
