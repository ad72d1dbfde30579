/*
 * Holds a unit's skill ids and lets the role rules work out both the list and its attribute bonus,
 * which follows the list as last set.
 */
#include "Hotfix/Heroes/SkillDataComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

void SkillDataComponent::RefreshSkills(const CreatureData& role) {
    skillList = RoleHelper::Rules().Skills(RoleHelper::HeroOf(role));
}

std::int64_t SkillDataComponent::GetFinalAttrValue(int key) const {
    return RoleHelper::Rules().SkillValue(skillList, key);
}

void SkillDataComponent::Dispose() {
    if (IsDisposed()) return;
    Component::Dispose();
    skillList.clear();
}

}  // namespace Hotfix
