#pragma once

#include "Hotfix/Gear/GearRules.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class item_info;

// One piece of equipment in the bag, worn or not.
class EquipData : public BaseData {
public:
    int Tid = 0;
    int Level = 0;
    int MaxLevel = 0;  // at its star
    bool IsEquiped = false;
    const item_proto* ItemProto = nullptr;  // never none once updated, as the next
    const equip_proto* EquipProto = nullptr;
    int PartId = 0;
    int Star = 0;

    // Raises "UpdateRoleAttrByEquip" for a piece that is worn before and after.
    void Update(const item_info& info);
    void Dispose() override;

    // What it could reach with all stars.
    int MaxLevelAtMaxStar();
    // By attribute, in the order of their rows: what the enchantment says, and everything together.
    const GearRules::Attributes& EnchantProps() const { return enchantProps; }
    const GearRules::Attributes& FinalAttrs() const { return finalAttrs; }
    std::int64_t GetFinalAttrValue(int key) const { return finalAttrs.Get(key); }

private:
    int maxLevelAtMaxStar = 0;  // 0: not looked up yet
    GearRules::Attributes enchantProps, finalAttrs;
};

}  // namespace Hotfix
