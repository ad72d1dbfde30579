/*
 * Connects the hero code to the framework: message and event handlers first, then the windows with
 * their options. The grade and skill handlers answer events that
 * CreatureDataComponent::UpdateFromServer runs. That method sends level, star and gear changes
 * through UIEventComponent instead, so they have no entry here.
 */
#include "Hotfix/Core/Register.h"
#include "Hotfix/Heroes/RoleComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleAttrShowComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleCompoundComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleCostSelectComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleFusionComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleGradeUpgradeComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleMainComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleQuickSelectComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleStarUpComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleUpgradeComponent.h"
#include "Hotfix/Heroes/Windows/UIRoleViewComponent.h"
#include "Hotfix/Heroes/Windows/UISkillItemComponent.h"
#include "Hotfix/Proto/heroes.pb.h"

namespace Hotfix {

void RegisterHeroes(Framework::Registry& registry) {
    registry.Add<RoleUpdate_MsgHandler>();
    // Both numeric handlers are tied to NumericType::ROLE, the type that CreatureData gives its
    // NumericComponent, and to one attribute key. The first values of a record are written with
    // change events disabled.
    registry.Add<Role_FightPowerChange>(NumericType::ROLE, AttrKeyDefine::FIGHT_POWER);
    registry.Add<RoleClassChange_Show>(NumericType::ROLE, AttrKeyDefine::CLASS_ID);
    registry.Add<RoleGradeChange_ShowGrade>(EventIdType::UPDATE_ROLE_GRADE);
    // Unlike the grade event, this one can also run while a hero is first filled, if the message
    // has its star, class or grade.
    registry.Add<RoleSkillChange_Update>(EventIdType::UPDATE_ROLE_SKILL);

    AddWindow<UISkillTipsComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    // The three windows that cover the world turn the black background off and name UIBlurBg among
    // their companions. Options that an entry leaves out keep their defaults.
    AddWindow<UIRoleMainComponent>(registry, {.covers = Covers::World,
                                              .blackBg = false,
                                              .asyncSteps = 2,
                                              .with = {"UIBlurBg", "UIQuickBar", "UITopInformation"}});
    AddWindow<UIRoleViewComponent>(
        registry, {.covers = Covers::World, .blackBg = false, .asyncSteps = 3, .with = {"UIBlurBg"}});
    AddWindow<UIRoleAttrShowComponent>(
        registry, {.opens = Opens::WithBounce, .blackBg = false, .closesOnBlackClick = true});
    AddWindow<UIRoleUpgradeComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIRoleGradeUpgradeComponent>(registry, {.with = {"UITopInformation"}});
    AddWindow<UIRoleStarUpComponent>(registry, {.closesOnBlackClick = true, .queued = true});
    AddWindow<UIRoleCostSelectComponent>(registry, {.closesOnBlackClick = true});
    AddWindow<UIRoleFusionComponent>(
        registry, {.covers = Covers::World, .blackBg = false, .with = {"UIBlurBg", "UITopInformation"}});
    AddWindow<UIRoleCompoundComponent>(registry, {.opens = Opens::WithBounce, .closesOnBlackClick = true});
    AddWindow<UIRoleQuickSelectComponent>(registry, {.opens = Opens::WithAnimator, .blackBg = false});
}

}  // namespace Hotfix
