#pragma once

#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

// The classes that a hero can take, from its base class on: numbered branches, each with its classes in
// order. Make it with ComponentFactory::CreateData<RoleClassTreeData>(sid, baseId).
class RoleClassTreeData : public BaseData {
public:
    void Awake(int baseId);

    int BaseId() const { return baseId; }
    int CurrentId = 0;  // the hero's class
    // The base class, then branch by branch.
    std::vector<int> GetAllClassId() const;
    // Both count from 1; the base class has 0, a class that isn't in the tree -1.
    int GetBranchId(int classId) const;
    int GetIndexInBranch(int classId) const;
    // Whether a hero of this quality ends at the class: it is the branch's last, or the next one asks for
    // more.
    bool IsFinalClass(int classId, int roleQuality) const;

private:
    struct Place {
        int branch, index;
    };
    Place Find(int classId) const;
    Place FindOrReport(int classId) const;

    int baseId = 0;
    std::vector<std::vector<int>> branchs;
};

}  // namespace Hotfix
