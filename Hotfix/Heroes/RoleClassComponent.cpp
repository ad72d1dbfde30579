/*
 * Answers questions about class changes from the class table and the hero's attributes, and keeps
 * no state of its own. A change is priced by the target class, a reset by the class that the hero
 * has now. Skills also come from the current class.
 */
#include "Hotfix/Heroes/RoleClassComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {
namespace {

const class_levelup& ClassOf(const CreatureData& role) {
    return ConfigComponent::GetOrEmpty<class_levelup>(RoleHelper::HeroOf(role).classId);
}

}  // namespace

std::vector<const class_levelup*> RoleClassComponent::GetBranchClasses(int rootClassId, int index) const {
    const class_levelup* root = RoleHelper::GetRoleClassLevelup(rootClassId);
    if (!root || index < 0 || index >= std::ssize(root->next_job_id)) return {};
    // Starts at the chosen next class and then follows the first next class of each row. If the
    // root leads to {11, 21}, index 1 starts at 21. An id of 0 or less, or one without a row, ends
    // the branch.
    std::vector<const class_levelup*> classes;
    int next = root->next_job_id[static_cast<std::size_t>(index)];
    while (const class_levelup* row = next > 0 ? RoleHelper::GetRoleClassLevelup(next) : nullptr) {
        // A repeated row means that the table leads back into the branch. Without this stop the
        // loop would not end.
        if (std::ranges::count(classes, row) > 0) {
            Log::Error("[class_levelup] Error : endless loop! " + std::to_string(row->Id));
            break;
        }
        classes.push_back(row);
        if (row->next_job_id.empty()) break;
        next = row->next_job_id.front();
    }
    return classes;
}

bool RoleClassComponent::CanResetClass(const CreatureData& role) const {
    const RoleRules::Hero hero = RoleHelper::HeroOf(role);
    return hero.classId != hero.proto.role_class;
}

bool RoleClassComponent::CheckChangeCost(int classId) const {
    return GameResHelper::CheckItemCost(ConfigComponent::GetOrEmpty<class_levelup>(classId).item_cost);
}

bool RoleClassComponent::CheckResetCost(const CreatureData& role) const {
    return GameResHelper::CheckItemCost(ClassOf(role).reset_cost);
}

const std::vector<int>& RoleClassComponent::GetRoleSkills(const CreatureData& role) const {
    return ClassOf(role).skill_id;
}

}  // namespace Hotfix
