#pragma once

#include "Hotfix/Gear/GearRules.h"
#include "Hotfix/Units/BaseData.h"

namespace Hotfix {

class item_info;

// A piece of equipment in the bag, worn or not.
class EquipData : public BaseData {
public:
    int Tid = 0;
    int Level = 0;
    int MaxLevel = 0;  // with its current stars
    bool IsEquiped = false;
    const item_proto* ItemProto = nullptr;  // not null after the first Update, like the next one
    const equip_proto* EquipProto = nullptr;
    int PartId = 0;
    int Star = 0;

    // Raises "UpdateRoleAttrByEquip" if the piece was worn before and still is.
    void Update(const item_info& info);
    void Dispose() override;

    // The highest level that the piece can reach with all stars.
    int MaxLevelAtMaxStar();
    // By attribute, in the order of the rows: those of the enchantment, and the sum of all.
    const GearRules::Attributes& EnchantProps() const { return enchantProps; }
    const GearRules::Attributes& FinalAttrs() const { return finalAttrs; }
    std::int64_t GetFinalAttrValue(int key) const { return finalAttrs.Get(key); }

private:
    int maxLevelAtMaxStar = 0;  // 0: not looked up yet
    GearRules::Attributes enchantProps, finalAttrs;
};

}  // namespace Hotfix
