#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The rules of changing a hero's class. It lives with the roster.
class RoleClassComponent : public Component, public Singleton<RoleClassComponent> {
public:
    // The classes of one branch, which `index` chooses among those behind the root class; none without it.
    std::vector<const class_levelup*> GetBranchClasses(int rootClassId, int index) const;
    // Whether it has left its base class.
    bool CanResetClass(const CreatureData& role) const;
    // Whether the bag pays for it.
    bool CheckChangeCost(int classId) const;
    bool CheckResetCost(const CreatureData& role) const;
    const std::vector<int>& GetRoleSkills(const CreatureData& role) const;
};

}  // namespace Hotfix
