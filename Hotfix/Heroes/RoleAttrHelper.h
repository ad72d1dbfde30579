#pragma once

#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {

// Computes a hero's base attributes (without gear and skills) at another level, star, grade or class.
class RoleAttrHelper {
public:
    static int GetRoleAttrValueByLevel(const CreatureData& role, int key, int level);
    static int GetRoleAttrValueByStar(const CreatureData& role, int key, int star, int grade);
    static int GetRoleAttrValueByClass(const CreatureData& role, int key, int classId);
    // Returns the current value of the record.
    static int GetRoleAttrValue(const CreatureData& role, int key);
    // Returns the fight power of the record's attributes and these skills.
    static std::int64_t RoleFightAttriMath(const CreatureData& role, const std::vector<int>& skillList);
};

}  // namespace Hotfix
