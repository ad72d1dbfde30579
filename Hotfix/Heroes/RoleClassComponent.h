#pragma once

#include "Hotfix/Config/Rows/Heroes.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The rules of changing a hero's class. Created and removed by RoleComponent.
class RoleClassComponent : public Component, public Singleton<RoleClassComponent> {
public:
    // Returns the classes of one branch. `index` selects it among the next classes of the root. May be empty.
    std::vector<const class_levelup*> GetBranchClasses(int rootClassId, int index) const;
    // Returns true if the hero has left its base class.
    bool CanResetClass(const CreatureData& role) const;
    // Return true if the bag holds the cost.
    bool CheckChangeCost(int classId) const;
    bool CheckResetCost(const CreatureData& role) const;
    const std::vector<int>& GetRoleSkills(const CreatureData& role) const;
};

}  // namespace Hotfix
