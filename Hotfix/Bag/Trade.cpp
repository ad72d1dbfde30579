#include "Hotfix/Bag/Trade.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"

namespace Hotfix {

bool CanPay(int item, std::int64_t count) {
    if (GameResHelper::CheckItemCost(item, count)) return true;
    ShowSystemTips(LanguageKey::ITEM_NOT_ENOUGH, ItemHelper::GetItemName(item));
    return false;
}

bool CanPay(const std::vector<int>& cost) { return CanPay(At(cost, 0), At(cost, 1)); }

bool CanPay(const RowList& cost) {
    const std::string lacking = GameResHelper::GetItemsNotEnoughMsg(cost);
    if (!lacking.empty()) ShowSystemTips(lacking);
    return lacking.empty();
}

void AskPlayer(const std::string& question, std::function<void()> onYes) {
    UIComponent::Instance().Show(
        "UIConfirm", UIConfirmData{.content = question, .callback = [onYes = std::move(onYes)](bool yes) {
                                       if (yes) onYes();
                                   }});
}

void ShowRewards(const Repeated<reward_info>& rewards, int title) {
    const auto shown = GameResHelper::FilterNullRewardList(rewards, GameResHelper::Order::Sorted);
    if (shown.empty()) return;
    UIComponent::Instance().Show("UIReward", shown, LanguageHelper::Get(title));
}

}  // namespace Hotfix
