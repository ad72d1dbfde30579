/*
 * Keeps a piece's record in step with item_info messages. What follows from the tid is reloaded
 * only when that changes, whereas level, enchantment and summed attributes are renewed with each
 * message.
 */
#include "Hotfix/Gear/EquipData.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Core/Game.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Proto/items.pb.h"

namespace Hotfix {

void EquipData::Update(const item_info& info) {
    if (Tid != info.tid() || !ItemProto) {
        Tid = info.tid();
        ItemProto = &ConfigComponent::GetOrEmpty<item_proto>(Tid);
        EquipProto = &ConfigComponent::GetOrEmpty<equip_proto>(Tid);
        // The cached maximum belongs to the old tid, so it is looked up again on demand.
        maxLevelAtMaxStar = 0;
        MaxLevel = EquipProto->strengthen_level_max;
        PartId = ItemProto->sub_type;
        Star = EquipProto->equip_star;
    }
    Level = info.lv();
    enchantProps.Clear();
    for (const props& each : info.props()) enchantProps.Set(each.k(), each.v());
    // The sum needs the new level and enchantment, so it comes after both.
    finalAttrs = GearRules(ConfigComponent::Tables()).FinalAttrs(Tid, Level, enchantProps);
    // The flag's old value is kept to tell a changed piece from one just put on, which raises no
    // event here.
    const bool wasEquiped = std::exchange(IsEquiped, info.is_equiped() == 1);
    if (wasEquiped && IsEquiped) Game::EventSystem().Run(EventIdType::UPDATE_ROLE_ATTR_BY_EQUIP, Sid);
}

int EquipData::MaxLevelAtMaxStar() {
    if (maxLevelAtMaxStar == 0) maxLevelAtMaxStar = EquipHelper::GetMaxLevelAtMaxStar(Tid);
    return maxLevelAtMaxStar;
}

void EquipData::Dispose() {
    if (IsDisposed()) return;
    BaseData::Dispose();
    Sid.clear();
    Tid = Level = MaxLevel = PartId = Star = 0;
    IsEquiped = false;
    ItemProto = nullptr;
    EquipProto = nullptr;
    enchantProps.Clear();
    finalAttrs.Clear();
}

}  // namespace Hotfix
