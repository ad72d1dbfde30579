#pragma once

#include "Hotfix/Config/Rows/Items.h"

namespace Hotfix {

class EquipData;

// Rows of gear, and the rules of improving equipment.
class EquipHelper {
public:
    static const equip_proto* GetEquipProto(int tid);
    static const equip_level* GetEquipLevelInfo(int groupId, int level);
    static const equip_star* GetEquipStarProto(int tid);
    static const equip_suit* GetSuitInfo(int suitId);
    static const enchantment_star_value* GetEnchantmentProto(int star);
    static const artifact_proto* GetArtifactProto(int tid);
    static const artifact_compound* GetArtifactCompound(int tid);
    // Empty for what is no part of the body.
    static std::string GetPartName(int partId);

    static int GetBaseAttrValue(int tid, int attrId, int level);
    // 0 when the chain of stars has no end.
    static int GetMaxLevelAtMaxStar(int tid);

    // Whether the piece can get better and the bag pays for it.
    static bool IsCanUpgrade(const EquipData& equip);
    static bool IsCanUpgradeStar(const EquipData& equip);
    static bool IsMaxStar(const EquipData& equip);
    static bool CanEnchant(const EquipData& equip);
    // [main material, stone, count of stones]; none, and a line in the log, when the tables have no price.
    static const std::vector<int>* GetEnchantCost(int star, int mainCostItemId);
};

}  // namespace Hotfix
