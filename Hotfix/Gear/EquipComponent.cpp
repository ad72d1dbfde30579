/*
 * Answers which pieces of equipment are free, which a hero wears and which are better. Nothing is
 * stored here: the calls read the bag's records and return pointers to them. A hero's gear holds
 * only sids by part, which are resolved through the bag.
 */
#include "Hotfix/Gear/EquipComponent.h"

#include "Hotfix/Gear/BagRecords.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Gear/RoleEquipDataComponent.h"
#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {
namespace {

const ItemComponent::Records<EquipData>& InBag() { return ItemComponent::Instance().EquipDatas(); }

}  // namespace

EquipData* EquipComponent::Get(const std::string& sid) const { return InBag().Get(sid); }

EquipData* EquipComponent::GetRoleEquip(const CreatureData& role, int partId) const {
    const auto* gear = role.Gear();
    // Null means either that the hero has no gear or that the bag doesn't hold the sid.
    return gear ? Get(gear->Equips().Get(partId)) : nullptr;
}

EquipComponent::Equips EquipComponent::GetEquipsByPart(int partId, Worn worn) const {
    Equips found = worn == Worn::With ? InBag().Values() : GetUnworn(InBag());
    std::erase_if(found, [partId](const EquipData* equip) { return equip->PartId != partId; });
    SortHelper::Sort(found, SortHelper::SortEquipByQualityAndLevel);
    return found;
}

std::vector<std::string> EquipComponent::GetBagEquips() const {
    return GetSortedSids(GetUnworn(InBag()), SortHelper::SortEquipInBag);
}

int EquipComponent::GetSuitCount(const CreatureData* role, int suitId) const {
    const auto* gear = role ? role->Gear() : nullptr;
    if (!gear) return 0;
    return static_cast<int>(std::ranges::count_if(gear->GetRoleEquips(), [suitId](const EquipData* equip) {
        return equip->EquipProto->equip_suit == suitId;
    }));
}

int EquipComponent::CompareEquip(const EquipData* e1, const EquipData* e2, Template higherTemplate) {
    // Any piece beats an empty part, and two nulls are equal.
    if (!e1 || !e2) return (e1 ? 1 : 0) - (e2 ? 1 : 0);
    const auto worth = [higherTemplate](const EquipData& equip) {
        // Tuples compare from left to right: star 3, level 1 beats star 2, level 50. The tid only
        // breaks ties, and the 0 on both sides takes it out of the comparison.
        return std::tuple(equip.Star, equip.Level, higherTemplate == Template::Counts ? equip.Tid : 0);
    };
    const auto order = worth(*e1) <=> worth(*e2);
    return order > 0 ? 1 : order < 0 ? -1 : 0;
}

bool EquipComponent::HasBetterEquip(const CreatureData& role, int partId) const {
    const EquipData* worn = GetRoleEquip(role, partId);
    return std::ranges::any_of(GetUnworn(InBag()), [&](const EquipData* equip) {
        return equip->PartId == partId && CompareEquip(equip, worn, Template::Ignored) > 0;
    });
}

EquipData* EquipComponent::GetBestEquip(const CreatureData& role, int partId) const {
    EquipData* const worn = GetRoleEquip(role, partId);
    // Starting from the worn piece means that a free one must beat it strictly; of equal free
    // ones, the first in the bag stays.
    EquipData* best = worn;
    for (EquipData* equip : GetUnworn(InBag())) {
        if (equip->PartId == partId && CompareEquip(equip, best, Template::Counts) > 0) best = equip;
    }
    return best == worn ? nullptr : best;
}

}  // namespace Hotfix
