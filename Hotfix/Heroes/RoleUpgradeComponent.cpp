/*
 * Decides whether a hero can gain a level and works out what an attribute gains between two
 * levels. The short overloads read the hero's current level and pass it to the long ones, which
 * hold the rules. No state is kept here.
 */
#include "Hotfix/Heroes/RoleUpgradeComponent.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Heroes/RoleAttrHelper.h"
#include "Hotfix/Heroes/RoleHelper.h"

namespace Hotfix {

using namespace Arithmetic;

bool RoleUpgradeComponent::CheckItemCost(int level, const CreatureData&) const {
    return GameResHelper::CheckItemCost(ConfigComponent::GetOrEmpty<role_level>(level).level_cost);
}

bool RoleUpgradeComponent::CheckItemCost(const CreatureData& role) const {
    return CheckItemCost(RoleHelper::HeroOf(role).level, role);
}

bool RoleUpgradeComponent::IsCanUpgrade(int level, const CreatureData& role) const {
    // The cap is exclusive. With a limit of 100, level 99 can pass and level 100 fails before the
    // cost is checked.
    return level < role.GetByKey(AttrKeyDefine::LV_LIMIT) && CheckItemCost(level, role);
}

bool RoleUpgradeComponent::IsCanUpgrade(const CreatureData& role) const {
    return IsCanUpgrade(RoleHelper::HeroOf(role).level, role);
}

int RoleUpgradeComponent::GetAttrAddValueByLevelToTarLevel(const CreatureData& role, int key, int startLevel,
                                                           int endLevel) const {
    const int gain = Subtract(RoleAttrHelper::GetRoleAttrValueByLevel(role, key, endLevel),
                              RoleAttrHelper::GetRoleAttrValueByLevel(role, key, startLevel));
    if (key != AttrKeyDefine::ATK) return gain;
    // The constant counts thousandths. If it were 1500, an attack gain of 50 would become 50 * 1.5
    // = 75.
    const float damage = ToFloat(ConstHelper::GetConst(ConstProtoDefine::SD_PARAM_ATK_TO_DAMAGE)) / 1000.0f;
    return ToInt(ToFloat(gain) * damage);
}

int RoleUpgradeComponent::GetAttrAddValueByLevel(const CreatureData& role, int key, int level) const {
    return GetAttrAddValueByLevelToTarLevel(role, key, RoleHelper::HeroOf(role).level, level);
}

}  // namespace Hotfix
