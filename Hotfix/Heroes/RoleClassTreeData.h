#pragma once

#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

// The tree of classes that a hero can take: a base class and numbered branches, each with its classes in
// order. Create it with ComponentFactory::CreateData<RoleClassTreeData>(sid, baseId).
class RoleClassTreeData : public BaseData {
public:
    void Awake(int baseId);

    int BaseId() const { return baseId; }
    int CurrentId = 0;  // the hero's class
    // Returns the base class, then the classes of each branch.
    std::vector<int> GetAllClassId() const;
    // Both count from 1. They return 0 for the base class, and -1 if the class isn't in the tree.
    int GetBranchId(int classId) const;
    int GetIndexInBranch(int classId) const;
    // Returns true if a hero of this quality can't go beyond the class: it is the last one of its branch, or
    // the next one requires a higher quality.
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
