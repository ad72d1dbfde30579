/*
 * Looks up the table rows of gear by id and decides from them whether a piece can be upgraded. The
 * row getters return null for an unknown id; where a missing row may simply count as empty,
 * GetOrEmpty is used instead.
 */
#include "Hotfix/Gear/EquipHelper.h"

#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Gear/EquipDefine.h"

namespace Hotfix {

const equip_proto* EquipHelper::GetEquipProto(int tid) { return ConfigComponent::Get<equip_proto>(tid); }

const equip_level* EquipHelper::GetEquipLevelInfo(int groupId, int level) {
    return ConfigComponent::Get<equip_level>(JoinKey(groupId, level));
}

const equip_star* EquipHelper::GetEquipStarProto(int tid) { return ConfigComponent::Get<equip_star>(tid); }

const equip_suit* EquipHelper::GetSuitInfo(int suitId) { return ConfigComponent::Get<equip_suit>(suitId); }

const enchantment_star_value* EquipHelper::GetEnchantmentProto(int star) {
    return ConfigComponent::Get<enchantment_star_value>(star);
}

const artifact_proto* EquipHelper::GetArtifactProto(int tid) {
    return ConfigComponent::Get<artifact_proto>(tid);
}

const artifact_compound* EquipHelper::GetArtifactCompound(int tid) {
    return ConfigComponent::Get<artifact_compound>(tid);
}

std::string EquipHelper::GetPartName(int partId) {
    if (partId < EquipDefine::PART_HEAD || partId > EquipDefine::PART_WEAPON) return "";
    // The names' keys follow the order of the parts: part 3 gives EQUIT_PART_HEAD + 2.
    return LanguageHelper::Get(LanguageKey::EQUIT_PART_HEAD + partId - EquipDefine::PART_HEAD);
}

int EquipHelper::GetBaseAttrValue(int tid, int attrId, int level) {
    return GearRules(ConfigComponent::Tables()).BaseValue(tid, attrId, level);
}

int EquipHelper::GetMaxLevelAtMaxStar(int tid) {
    constexpr int mostStars = 100;
    // Each star is an item of its own, linked to the next by next_id. With links 11 -> 12 -> 13 ->
    // 0, the third pass finds no next star and returns the limit of 13. The bound on the steps
    // ends a chain that leads back to itself.
    for (int i = 0; i < mostStars; ++i) {
        const int next = ConfigComponent::GetOrEmpty<equip_star>(tid).next_id;
        if (next == 0) return ConfigComponent::GetOrEmpty<equip_proto>(tid).strengthen_level_max;
        tid = next;
    }
    return 0;
}

bool EquipHelper::IsCanUpgrade(const EquipData& equip) {
    if (equip.Level >= equip.MaxLevel) return false;
    // The cost of the next level stands in the row of the current one. Without that row the piece
    // can't be upgraded.
    const auto* level = GetEquipLevelInfo(equip.EquipProto->equip_strengthen, equip.Level);
    return level && GameResHelper::CheckItemCost(level->item_cost);
}

bool EquipHelper::IsCanUpgradeStar(const EquipData& equip) {
    // A star can only be added at the highest level of the current one. IsMaxStar has to come
    // before the cost: a piece with a next star has a row, so the pointer isn't null.
    return equip.Level == equip.MaxLevel && !IsMaxStar(equip) &&
           GameResHelper::CheckItemCost(GetEquipStarProto(equip.Tid)->equip_star_cost);
}

bool EquipHelper::IsMaxStar(const EquipData& equip) {
    return ConfigComponent::GetOrEmpty<equip_star>(equip.Tid).next_id == 0;
}

bool EquipHelper::CanEnchant(const EquipData& equip) {
    return equip.Star >= ConstHelper::GetConst(ConstProtoDefine::EQUIP_STAR_OPEN);
}

const std::vector<int>* EquipHelper::GetEnchantCost(int star, int mainCostItemId) {
    const auto* row = GetEnchantmentProto(star);
    const auto* cost = row ? FindRow(row->enchantment_cost, mainCostItemId) : nullptr;
    // A missing star and a missing material end in the same error, which names both.
    if (!cost) {
        Log::Error("附魔消耗配置有误, Star:" + std::to_string(star) +
                   " 消耗道具:" + std::to_string(mainCostItemId));
    }
    return cost;
}

}  // namespace Hotfix
