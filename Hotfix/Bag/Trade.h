#pragma once

#include <functional>

#include "Hotfix/Config/LanguageKey.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Proto/Repeated.h"

// What every window that sells says, a line each:
//
//     if (CanPay(item, price)) AskPlayer(LanguageHelper::Get(LanguageKey::…, price), [] { … });
//     ShowRewards(reply->rewards());
namespace Hotfix {

class reward_info;

// Whether the player has that much. If not, he reads what he lacks. Costs are [item, count].
bool CanPay(int item, std::int64_t count);
bool CanPay(const std::vector<int>& cost);
bool CanPay(const RowList& cost);

// The action runs if he says yes. It may be long until then: it holds ids, never records.
void AskPlayer(const std::string& question, std::function<void()> onYes);

// What he has just received; nothing when that is nothing.
void ShowRewards(const Repeated<reward_info>& rewards, int title = LanguageKey::REWARD);

}  // namespace Hotfix
