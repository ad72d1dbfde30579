#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class CreatureData;

// The rules of raising a hero's star and grade. It lives with the roster.
class RoleStarComponent : public Component, public Singleton<RoleStarComponent> {
public:
    // What a base attribute gains from one star or grade to another.
    int GetAttrAddValue(const CreatureData& role, int key, int curStar, int nextStar) const;
    int GetAttrAddValueByGrade(const CreatureData& role, int key, int curGrade, int nextGrade) const;
    // The skill that the next step brings; 0: none, and always so at the highest star.
    enum class Step { Star, Grade };
    int GetUnlockSkill(const CreatureData& role, Step step) const;

    bool IsReachLimitLevel(const CreatureData& role) const;
    bool IsReachLimitLevel(std::int64_t level, std::int64_t lvLimit) const { return level >= lvLimit; }
    bool IsMaxGrade(const CreatureData& role) const;
    // Whether the bag pays for the next grade, at the highest grade for that grade itself.
    bool CheckItemCostForGrade(const CreatureData& role) const;
    bool IsCanGrade(const CreatureData& role) const;
    bool IsCanGrade(std::int64_t level, const CreatureData& role) const;
};

}  // namespace Hotfix
