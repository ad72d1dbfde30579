#pragma once

#include <functional>
#include <optional>

#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Proto/Repeated.h"

// What every window that sells says, a line each:
//
//     AskPlayer([goods] { return OfferOf(goods); }, [goods] { Send(goods); });
//     if (CanPay(price)) …               // where the button itself shows the price
//     ShowRewards(reply->rewards());
namespace Hotfix {

class reward_info;

// Whether the player has that much. If not, he reads what he lacks. Costs are [item, count].
bool CanPay(int item, std::int64_t count);
bool CanPay(const std::vector<int>& cost);
bool CanPay(const RowList& cost);

// "3 × Healing potion", "300 Gold"; a single thing goes by its name.
std::string AmountText(int item, std::int64_t count);

// What he may pay for.
struct Offer {
    std::string thing;
    int item = 0;            // that pays
    std::int64_t price = 0;  // 0: it is free
    // The question, with places for the price, the name of what pays, and the thing.
    int question = LanguageKey::BUY_CONFIRM_CONTENT;
    int title = LanguageKey::PROMPT;
    std::int64_t version = 0;  // of what it is about, where another day's offer reads the same

    bool operator==(const Offer&) const = default;
};
// As it is at this moment; none when it can't be had any more.
using CurrentOffer = std::function<std::optional<Offer>()>;

// The one way to ask about money. Who can't pay reads what he lacks instead, and about what is free nobody is
// asked. It may be long until he answers: when he says yes the offer is looked at again, and he pays what he
// has read or is asked anew. Both functions hold ids, never records.
void AskPlayer(const CurrentOffer& offer, const std::function<void()>& pay);

// The same for what costs nothing but can't be taken back.
void AskPlayer(const std::string& question, std::function<void()> onYes);

// What he has just received; nothing when that is nothing.
void ShowRewards(const Repeated<reward_info>& rewards, int title = LanguageKey::DROP_REWARD);

}  // namespace Hotfix
