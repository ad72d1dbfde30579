#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The rules of raising a hero's level. It lives with the roster.
class RoleUpgradeComponent : public Component, public Singleton<RoleUpgradeComponent> {
public:
    // Whether the bag pays for the step from that level, or from the hero's own, to the next.
    bool CheckItemCost(int level, const CreatureData& role) const;
    bool CheckItemCost(const CreatureData& role) const;
    // ... and the level is below the hero's cap.
    bool IsCanUpgrade(int level, const CreatureData& role) const;
    bool IsCanUpgrade(const CreatureData& role) const;
    // What a base attribute gains between two levels; attack as the damage that it makes.
    int GetAttrAddValueByLevelToTarLevel(const CreatureData& role, int key, int startLevel,
                                         int endLevel) const;
    int GetAttrAddValueByLevel(const CreatureData& role, int key, int level) const;
};

}  // namespace Hotfix
