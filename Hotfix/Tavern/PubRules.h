#pragma once

#include <optional>

#include "Hotfix/Config/Rows/Shops.h"

namespace Hotfix {

struct PubTaskCondition {
    int type, id;  // the lowest star, a race or a class
    auto operator<=>(const PubTaskCondition&) const = default;
};

// A hero as the tavern looks at him.
struct PubRoleData {
    int star, race, cls;
};

// What a bounty asks for, and who is good enough for it. Knows neither windows nor the player.
struct PubRules {
    static constexpr int CONDITION_STAR = 0, CONDITION_RACE = 1, CONDITION_CLASS = 2;

    // The star first, then races, then classes. Of the server's ids those below 100 are races.
    static std::vector<PubTaskCondition> Conditions(const bounty_task& proto, std::vector<int> ids);
    static bool IsMatchCondition(const PubTaskCondition& condition, const PubRoleData& role);

    // Who of them to send, by position: so many heroes that together meet all conditions, the lowest ones
    // that do. None when they can't.
    static std::optional<std::vector<int>> AutoFill(const std::vector<PubTaskCondition>& conditions,
                                                    int slots, const std::vector<PubRoleData>& roles);
};

}  // namespace Hotfix
