#pragma once

#include <optional>

#include "Hotfix/Config/Rows/Shops.h"

namespace Hotfix {

struct PubTaskCondition {
    int type, id;  // id: the minimum star, a race or a class
    auto operator<=>(const PubTaskCondition&) const = default;
};

// The attributes of a hero that conditions refer to.
struct PubRoleData {
    int star, race, cls;
};

// The conditions of bounties, and which heroes meet them. Uses neither windows nor player data.
struct PubRules {
    static constexpr int CONDITION_STAR = 0, CONDITION_RACE = 1, CONDITION_CLASS = 2;

    // Sorted: the star first, then races, then classes. The server's ids below 100 are races.
    static std::vector<PubTaskCondition> Conditions(const bounty_task& proto, std::vector<int> ids);
    static bool IsMatchCondition(const PubTaskCondition& condition, const PubRoleData& role);

    // Returns the positions of the weakest heroes who fill all slots and together meet all conditions, or
    // std::nullopt if there are none.
    static std::optional<std::vector<int>> AutoFill(const std::vector<PubTaskCondition>& conditions,
                                                    int slots, const std::vector<PubRoleData>& roles);
};

}  // namespace Hotfix
