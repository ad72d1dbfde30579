#pragma once

#include <functional>
#include <optional>

#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Proto/Repeated.h"

// Purchases and rewards, for all windows that sell something:
//
//     AskPlayer([goods] { return OfferOf(goods); }, [goods] { Send(goods); });
//     if (CanPay(price)) …               // if the button itself shows the price
//     ShowRewards(reply->rewards());
namespace Hotfix {

class reward_info;

// Returns true if the player can pay. If not, tells him what is missing. Costs are [item, count].
bool CanPay(int item, std::int64_t count);
bool CanPay(const std::vector<int>& cost);
bool CanPay(const RowList& cost);

// Returns "3 × Healing potion" or "300 Gold". A single item has no number.
std::string AmountText(int item, std::int64_t count);

// Something that the player may buy.
struct Offer {
    std::string thing;
    int item = 0;            // to pay with
    std::int64_t price = 0;  // 0: free
    // The text of the question. Its placeholders are the price, the name of `item`, and `thing`.
    int question = LanguageKey::BUY_CONFIRM_CONTENT;
    int title = LanguageKey::PROMPT;
    std::int64_t version = 0;  // distinguishes offers that otherwise look the same, like those of two days

    bool operator==(const Offer&) const = default;
};
// Returns the offer as it is now, or std::nullopt if it isn't available any more.
using CurrentOffer = std::function<std::optional<Offer>()>;

// Asks for confirmation before a purchase. If the player can't afford it, tells him what is missing; if it is
// free, calls `pay` immediately. If the offer has changed when he confirms, he is asked again. Both functions
// must store ids, not records.
void AskPlayer(const CurrentOffer& offer, const std::function<void()>& pay);

// The same for actions that are free but can't be undone.
void AskPlayer(const std::string& question, std::function<void()> onYes);

// Shows the received rewards. Does nothing if there are none.
void ShowRewards(const Repeated<reward_info>& rewards, int title = LanguageKey::DROP_REWARD);

}  // namespace Hotfix
