/*
 * Lists the deals of the selected sale with the purchases still left, and counts down to the
 * sale's end. One view serves both the weekly and the monthly sale: switching empties the period,
 * which makes the data stale and triggers a new request. Load fills the counts in `bought` before
 * the list, because the cells read them while rendering. Clicking a deal only shows a tip.
 */
#include "Hotfix/Activities/Windows/UIActivitySpecialSaleComponent.h"

#include "Hotfix/Activities/ActivityDefine.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Config/Rows/Missions.h"
#include "Hotfix/Net/Ask.h"
#include "Hotfix/Net/TimeHelper.h"
#include "Hotfix/Proto/activities.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"

namespace Hotfix {

void UIActivitySpecialSaleItemComponent::Awake() { halfBlack = &mUI().AddComponent<UIHalfBlackComponent>(); }

void UIActivitySpecialSaleItemComponent::Show(int deal, int boughtTimes) {
    const auto& row = ConfigComponent::GetOrEmpty<deals_data>(deal);
    const bool isAvailable = boughtTimes < row.purchasable;
    std::size_t index = 0;
    // There are three icons; those beyond the deal's rewards are hidden, so a deal with two
    // rewards leaves the third out.
    for (UICommonIconComponent* gift : {gift1.Get(), gift2.Get(), gift3.Get()}) {
        gift->mUI().SetActive(index < row.reward.size());
        if (index < row.reward.size()) gift->ShowItemByLoot(row.reward[index], 0);
        gift->SetBlack(!isAvailable);
        ++index;
    }
    buyTimBg->SetActive(isAvailable);
    // Widened before subtracting, so the difference can't overflow an int. With 3 purchasable and
    // 1 bought, 2 are left.
    buyTimeTxt->SetText(LanguageHelper::Get(LanguageKey::ACTIVITY_SALE_REMAINING_NUMBER,
                                            std::int64_t{row.purchasable} - boughtTimes));
    halfBlack->SetBlack(*bgImg, !isAvailable);
}

void UIActivitySpecialSaleComponent::Awake() {
    list->OnCellRender = [this](UIActivitySpecialSaleItemComponent& cell, int deal) {
        const auto found = bought.find(deal);
        // The server's items need not name every deal; one that isn't listed counts as never
        // bought.
        cell.Show(deal, found == bought.end() ? 0 : found->second);
    };
    // The deals would be sold by a vendor's store.
    list->OnCellClick = [](UIActivitySpecialSaleItemComponent&, SceneObject&, int) {
        ShowSystemTips(LanguageKey::COMING_SOON);
    };
}

void UIActivitySpecialSaleComponent::Show(int newSaleType) {
    // saleType starts at -1, so the first call counts as a change and also loads the banner.
    // Selecting the same sale again keeps its data until the period is over.
    if (std::exchange(saleType, newSaleType) != newSaleType) {
        period = {};
        cover->Show(ConfigComponent::GetOrEmpty<activity_resident_data>(saleType).c_banner);
    }
    KeepFresh([this] { return period.IsOver(); }, [this](Lock lock) { return Load(lock); }).Forget();
}

Engine::Task<> UIActivitySpecialSaleComponent::Load(Lock lock) {
    // Kept for comparison after the wait, during which Show may have switched the sale.
    const int type = saleType;
    activity_limit_purchase_c2s request;
    request.set_type(type);
    const auto reply = co_await Ask<activity_limit_purchase_s2c>(request, lock);
    if (type != saleType) co_return;  // the player has selected the other sale
    // Also runs when the request failed: the list is emptied rather than left with the deals of
    // another sale, and the empty period leaves the data due for another try.
    period = {};
    std::vector<int> deals;
    bought.clear();
    if (reply) {
        period.end = reply->expire_time();
        // Each sale type has its own table of groups, so the same group id may mean different
        // deals.
        deals = type == ActivityDefine::SaleWeekType
                    ? ConfigComponent::GetOrEmpty<weekly_deals>(reply->group_id()).reward_id
                    : ConfigComponent::GetOrEmpty<monthly_deals>(reply->group_id()).reward_id;
        for (const limit_purchase_item& item : reply->items()) bought[item.id()] = item.count();
    }
    list->ObjectsToFill(std::move(deals));
    CountDown({.EndTime = period.end, .OnTick = [this](int left) {
                   countdownTxt->SetText(
                       LanguageHelper::Get(LanguageKey::ACTIVITY_COUNTDOWN, TimeHelper::FormatSeconds(left)));
               }});
}

}  // namespace Hotfix
