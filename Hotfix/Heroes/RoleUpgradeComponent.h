#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The rules of raising a hero's level. Created and removed by RoleComponent.
class RoleUpgradeComponent : public Component, public Singleton<RoleUpgradeComponent> {
public:
    // Returns true if the bag holds the cost of the level after `level`, or after the hero's own.
    bool CheckItemCost(int level, const CreatureData& role) const;
    bool CheckItemCost(const CreatureData& role) const;
    // The same, and the level must be below the hero's cap.
    bool IsCanUpgrade(int level, const CreatureData& role) const;
    bool IsCanUpgrade(const CreatureData& role) const;
    // Returns what a base attribute gains between two levels. The gain of attack is converted to damage.
    int GetAttrAddValueByLevelToTarLevel(const CreatureData& role, int key, int startLevel,
                                         int endLevel) const;
    int GetAttrAddValueByLevel(const CreatureData& role, int key, int level) const;
};

}  // namespace Hotfix
