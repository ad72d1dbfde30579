#pragma once

#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {

// A hero's base attributes, without gear and skills, as they would be in another state.
class RoleAttrHelper {
public:
    static int GetRoleAttrValueByLevel(const CreatureData& role, int key, int level);
    static int GetRoleAttrValueByStar(const CreatureData& role, int key, int star, int grade);
    static int GetRoleAttrValueByClass(const CreatureData& role, int key, int classId);
    // The record's own value.
    static int GetRoleAttrValue(const CreatureData& role, int key);
    // What the record's values and these skills are worth.
    static std::int64_t RoleFightAttriMath(const CreatureData& role, const std::vector<int>& skillList);
};

}  // namespace Hotfix
