/*
 * Answers what-if questions about a hero's attributes: it gathers the hero's inputs into a
 * separate rules value, replaces the inputs in question and lets the rules compute the base value,
 * so the record itself stays unchanged. The last two functions work from the attributes stored in
 * the record instead.
 */
#include "Hotfix/Heroes/RoleAttrHelper.h"

#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

int RoleAttrHelper::GetRoleAttrValueByLevel(const CreatureData& role, int key, int level) {
    RoleRules::Hero hero = RoleHelper::HeroOf(role);
    hero.level = level;
    return RoleHelper::Rules().BaseValue(hero, key);
}

int RoleAttrHelper::GetRoleAttrValueByStar(const CreatureData& role, int key, int star, int grade) {
    RoleRules::Hero hero = RoleHelper::HeroOf(role);
    hero.star = star;
    hero.grade = grade;
    return RoleHelper::Rules().BaseValue(hero, key);
}

int RoleAttrHelper::GetRoleAttrValueByClass(const CreatureData& role, int key, int classId) {
    RoleRules::Hero hero = RoleHelper::HeroOf(role);
    hero.classId = classId;
    return RoleHelper::Rules().BaseValue(hero, key);
}

int RoleAttrHelper::GetRoleAttrValue(const CreatureData& role, int key) {
    return Arithmetic::ToInt(role.GetByKey(key));
}

std::int64_t RoleAttrHelper::RoleFightAttriMath(const CreatureData& role, const std::vector<int>& skillList) {
    // Reads the values without the ToInt narrowing that GetRoleAttrValue applies.
    return RoleHelper::Rules().FightPower([&role](int key) { return role.GetByKey(key); }, skillList);
}

}  // namespace Hotfix
