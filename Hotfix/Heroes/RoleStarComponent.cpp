/*
 * Tells what a hero gains from another star or grade, and whether it can take the next grade.
 * Gains are differences between two computed states, and new skills are found by comparing the
 * lists of two level caps. The checks combine the record's level, cap and grade with the cost in
 * the bag. The component has no fields and takes records as const, so its methods can be called in
 * any order.
 */
#include "Hotfix/Heroes/RoleStarComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Heroes/RoleAttrHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

int RoleStarComponent::GetAttrAddValue(const CreatureData& role, int key, int curStar, int nextStar) const {
    // The hero's present grade is used on both sides, so the difference shows the star's effect
    // alone: 340 against 300 gives 40.
    const int grade = RoleHelper::HeroOf(role).grade;
    return Arithmetic::Subtract(RoleAttrHelper::GetRoleAttrValueByStar(role, key, nextStar, grade),
                                RoleAttrHelper::GetRoleAttrValueByStar(role, key, curStar, grade));
}

int RoleStarComponent::GetAttrAddValueByGrade(const CreatureData& role, int key, int curGrade,
                                              int nextGrade) const {
    const int star = RoleHelper::HeroOf(role).star;
    return Arithmetic::Subtract(RoleAttrHelper::GetRoleAttrValueByStar(role, key, star, nextGrade),
                                RoleAttrHelper::GetRoleAttrValueByStar(role, key, star, curGrade));
}

int RoleStarComponent::GetUnlockSkill(const CreatureData& role, Step step) const {
    const RoleRules::Hero hero = RoleHelper::HeroOf(role);
    if (hero.star >= hero.proto.max_star) return 0;
    const int nextStar = step == Step::Star ? hero.star + 1 : hero.star;
    const int nextGrade = step == Step::Grade ? Arithmetic::Add(hero.grade, 1) : hero.grade;
    const auto skillsAt = [&hero](int star, int grade) -> const std::vector<int>& {
        const int lvLimit = RoleHelper::GetRoleLvLimit(hero.proto.quality, star, grade).lv_limit;
        return RoleHelper::GetRoleSkillUp(hero.proto.Id, lvLimit).skill_up;
    };
    const std::vector<int>& now = skillsAt(hero.star, hero.grade);
    // With {1, 2} now and {1, 2, 7} after the step, the result is 7. If several skills are new,
    // only the first in the table's order is returned.
    for (const int skill : skillsAt(nextStar, nextGrade)) {
        if (std::ranges::count(now, skill) == 0) return skill;
    }
    return 0;
}

bool RoleStarComponent::IsReachLimitLevel(const CreatureData& role) const {
    // The cap is read from the record's own attribute, not looked up by star and grade.
    return IsReachLimitLevel(role.GetByKey(AttrKeyDefine::LEVEL), role.GetByKey(AttrKeyDefine::LV_LIMIT));
}

bool RoleStarComponent::IsMaxGrade(const CreatureData& role) const {
    return role.GetByKey(AttrKeyDefine::GRADE) == RoleHelper::GetMaxGrade(role);
}

bool RoleStarComponent::CheckItemCostForGrade(const CreatureData& role) const {
    // With a highest grade of 5, grade 3 looks up the cost of 4, while grade 5 stays at 5 because
    // no further grade can be taken.
    const int grade = Arithmetic::Add(RoleHelper::HeroOf(role).grade, IsMaxGrade(role) ? 0 : 1);
    return GameResHelper::CheckItemCost(ConfigComponent::GetOrEmpty<role_grade>(grade).grade_item_cost);
}

bool RoleStarComponent::IsCanGrade(const CreatureData& role) const {
    return IsCanGrade(role.GetByKey(AttrKeyDefine::LEVEL), role);
}

bool RoleStarComponent::IsCanGrade(std::int64_t level, const CreatureData& role) const {
    // The given level replaces the record's, but the cap is still the record's. The highest grade
    // is ruled out first, so the cost checked last is that of the next grade.
    return !IsMaxGrade(role) && IsReachLimitLevel(level, role.GetByKey(AttrKeyDefine::LV_LIMIT)) &&
           CheckItemCostForGrade(role);
}

}  // namespace Hotfix
