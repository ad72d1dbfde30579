#pragma once

#include "Hotfix/Config/Rows/Items.h"

namespace Hotfix {

class EquipData;

// Table rows of gear, and the rules of upgrading equipment.
class EquipHelper {
public:
    static const equip_proto* GetEquipProto(int tid);
    static const equip_level* GetEquipLevelInfo(int groupId, int level);
    static const equip_star* GetEquipStarProto(int tid);
    static const equip_suit* GetSuitInfo(int suitId);
    static const enchantment_star_value* GetEnchantmentProto(int star);
    static const artifact_proto* GetArtifactProto(int tid);
    static const artifact_compound* GetArtifactCompound(int tid);
    // Returns an empty string if there is no such part.
    static std::string GetPartName(int partId);

    static int GetBaseAttrValue(int tid, int attrId, int level);
    // Returns 0 if the chain of stars has a cycle.
    static int GetMaxLevelAtMaxStar(int tid);

    // These return true if the piece can be upgraded and the bag holds the cost.
    static bool IsCanUpgrade(const EquipData& equip);
    static bool IsCanUpgradeStar(const EquipData& equip);
    static bool IsMaxStar(const EquipData& equip);
    static bool CanEnchant(const EquipData& equip);
    // Returns [main material, stone, count of stones]. If the tables lack it, logs an error and returns null.
    static const std::vector<int>* GetEnchantCost(int star, int mainCostItemId);
};

}  // namespace Hotfix
