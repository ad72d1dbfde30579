#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The rules of raising a hero's star and grade. Created and removed by RoleComponent.
class RoleStarComponent : public Component, public Singleton<RoleStarComponent> {
public:
    // Return what a base attribute gains between two stars or grades.
    int GetAttrAddValue(const CreatureData& role, int key, int curStar, int nextStar) const;
    int GetAttrAddValueByGrade(const CreatureData& role, int key, int curGrade, int nextGrade) const;
    // Returns the skill that the next step unlocks. 0 if there is none, and always at the highest star.
    enum class Step { Star, Grade };
    int GetUnlockSkill(const CreatureData& role, Step step) const;

    bool IsReachLimitLevel(const CreatureData& role) const;
    bool IsReachLimitLevel(std::int64_t level, std::int64_t lvLimit) const { return level >= lvLimit; }
    bool IsMaxGrade(const CreatureData& role) const;
    // Returns true if the bag holds the cost of the next grade; at the highest grade, of that grade itself.
    bool CheckItemCostForGrade(const CreatureData& role) const;
    bool IsCanGrade(const CreatureData& role) const;
    bool IsCanGrade(std::int64_t level, const CreatureData& role) const;
};

}  // namespace Hotfix
