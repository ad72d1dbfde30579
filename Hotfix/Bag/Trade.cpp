/*
 * Leads the player through a purchase: checks the price, asks for confirmation and finally shows
 * the rewards. AskPlayer fetches the offer, and after a "yes" fetches it again before it calls
 * `pay`. Nothing is deducted here; that is up to the callback.
 */
#include "Hotfix/Bag/Trade.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Bag/ItemDefine.h"
#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/ShowSystemTips.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/Windows/UIConfirmData.h"

namespace Hotfix {
namespace {

void Ask(const std::string& title, const std::string& question, std::function<void()> onYes) {
    UIComponent::Instance().Show(
        "UIConfirm",
        UIConfirmData{.title = title, .content = question, .callback = [onYes = std::move(onYes)](bool yes) {
                          // Any answer but "yes" ends the matter without a call.
                          if (yes) onYes();
                      }});
}

}  // namespace

bool CanPay(int item, std::int64_t count) {
    if (GameResHelper::CheckItemCost(item, count)) return true;
    ShowSystemTips(LanguageKey::ITEM_NOT_ENOUGH, ItemHelper::GetItemName(item));
    return false;
}

bool CanPay(const std::vector<int>& cost) { return CanPay(At(cost, 0), At(cost, 1)); }

bool CanPay(const RowList& cost) {
    // The message serves as the result too: it is empty exactly if the player can pay.
    const std::string lacking = GameResHelper::GetItemsNotEnoughMsg(cost);
    if (!lacking.empty()) ShowSystemTips(lacking);
    return lacking.empty();
}

std::string AmountText(int item, std::int64_t count) {
    const std::string name = ItemHelper::GetItemName(item);
    const item_proto* const row = ItemHelper::GetItem(item);
    const bool isMoney = row && row->type == ItemTypeDefine::TOKEN;
    // Money keeps its number even for a single unit: "1 Gold", but just "Healing potion".
    if (count == 1 && !isMoney) return name;
    return std::to_string(count) + (isMoney ? " " : " × ") + name;
}

void AskPlayer(const CurrentOffer& offer, const std::function<void()>& pay) {
    const std::optional<Offer> asked = offer();
    if (!asked) return ShowSystemTips(LanguageKey::UNABLE_TO_PURCHASE_TIPS);
    // Comes before CanPay, as a free offer needn't name an item to pay with.
    if (asked->price == 0) return pay();
    if (!CanPay(asked->item, asked->price)) return;
    // The dialog outlives this call, so the lambda copies both functions and the offer that was
    // shown.
    Ask(LanguageHelper::Get(asked->title),
        LanguageHelper::Get(asked->question, asked->price, ItemHelper::GetItemName(asked->item),
                            asked->thing),
        [offer, pay, asked] {
            // Compares all fields of the offer. If the price rose from 100 to 120, the player is
            // asked again with 120. If the offer is gone, the new call finds std::nullopt and only
            // shows a tip.
            if (offer() != asked) return AskPlayer(offer, pay);
            // The player may have spent the money while the dialog was open.
            if (CanPay(asked->item, asked->price)) pay();
        });
}

void AskPlayer(const std::string& question, std::function<void()> onYes) {
    Ask(LanguageHelper::Get(LanguageKey::PROMPT), question, std::move(onYes));
}

void ShowRewards(const Repeated<reward_info>& rewards, int title) {
    // Tested for emptiness only after filtering, since the filter may remove everything.
    const auto shown = GameResHelper::FilterNullRewardList(rewards, GameResHelper::Order::Sorted);
    if (shown.empty()) return;
    UIComponent::Instance().Show("UIReward", shown, LanguageHelper::Get(title));
}

}  // namespace Hotfix
