/*
 * Gives windows one view of equipment, artifacts and summoners by turning the bag's records into
 * values. Find, OfHero and Free fetch records from the component of the kind, and the Of overloads
 * copy them. Names, icons and base attributes then come from the tables by tid, whereas Values
 * goes back to the bag.
 */
#include "Hotfix/Gear/GearPiece.h"

#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Icons/UICommonIconComponent.h"

namespace Hotfix {
namespace {

using Kind = GearPiece::Kind;

std::optional<GearPiece> Of(const EquipData* data) {
    if (!data) return std::nullopt;
    return GearPiece{Kind::Equip, data->Tid, data->Level, data->Sid};
}
std::optional<GearPiece> Of(const ArtifactData* data) {
    if (!data) return std::nullopt;
    return GearPiece{Kind::Artifact, data->Tid, 0, data->Sid};
}
std::optional<GearPiece> Of(const SummonerData* data) {
    if (!data) return std::nullopt;
    return GearPiece{Kind::Summoner, data->Tid, 0, data->Sid};
}

template <class Data, class Rule>
std::vector<GearPiece> Sorted(std::vector<Data*> records, const Rule& rule) {
    // The vector is this function's own copy, so sorting it leaves the bag's order alone.
    SortHelper::Sort(records, rule);
    std::vector<GearPiece> pieces;
    // Of returns std::nullopt for null, so the records must not contain any.
    for (const Data* record : records) pieces.push_back(*Of(record));
    return pieces;
}

}  // namespace

std::optional<GearPiece> GearPiece::Find(Kind kind, const std::string& sid) {
    switch (kind) {
        case Kind::Equip:
            return Of(EquipComponent::Instance().Get(sid));
        case Kind::Artifact:
            return Of(ArtifactComponent::Instance().Get(sid));
        // Summoners take the default branch here and in the other switches; a new kind would end
        // up there too unless it gets its own case.
        default:
            return Of(SummonerComponent::Instance().Get(sid));
    }
}

std::optional<GearPiece> GearPiece::OfHero(const CreatureData& role, Kind kind, int part) {
    if (kind == Kind::Equip) return Of(EquipComponent::Instance().GetRoleEquip(role, part));
    // The hero stores the sids of its artifact and summoner as string attributes, so `part` plays
    // no role for them.
    return Find(kind, role.GetStringValue(kind == Kind::Artifact ? AttrKeyDefine::ARTIFACT
                                                                 : AttrKeyDefine::SUMMONER));
}

std::vector<GearPiece> GearPiece::Free(Kind kind, int part) {
    switch (kind) {
        case Kind::Equip:
            // The order that the component returns is replaced by that of the bag window.
            return Sorted(EquipComponent::Instance().GetEquipsByPart(part, EquipComponent::Worn::Without),
                          SortHelper::SortEquipInBag);
        case Kind::Artifact:
            return Sorted(ArtifactComponent::Instance().GetArtifactsSortByLevel(),
                          SortHelper::SortArtifactInBag);
        default:
            return Sorted(SummonerComponent::Instance().GetSummonersWithNonEquiped(),
                          SortHelper::SortSummonerByDefault);
    }
}

bool GearPiece::HasBetter(const CreatureData& role, Kind kind, int part) {
    switch (kind) {
        case Kind::Equip:
            return EquipComponent::Instance().HasBetterEquip(role, part);
        case Kind::Artifact:
            return ArtifactComponent::Instance().HasBetterArtifact(role);
        default:
            return SummonerComponent::Instance().HasBatterSummoner(role);
    }
}

void GearPiece::Show(UICommonIconComponent& icon) const {
    if (kind == Kind::Equip) {
        icon.ShowEquipData(tid, level);
    } else {
        icon.ShowItemByConfig(tid);
    }
}

std::string GearPiece::Name() const { return ItemHelper::GetItemName(tid); }

int GearPiece::Part() const {
    const item_proto* const item = ItemHelper::GetItem(tid);
    // Only equipment has a part; other kinds and items without a row give 0.
    return kind == Kind::Equip && item ? item->sub_type : 0;
}

GearRules::Attributes GearPiece::BaseValues() const {
    // With no enchantment passed, only the item and its level count.
    if (kind == Kind::Equip) return GearRules(ConfigComponent::Tables()).FinalAttrs(tid, level, {});
    const artifact_proto* const artifact = EquipHelper::GetArtifactProto(tid);
    const summoner_proto* const summoner = SummonerHelper::GetSummonerProto(tid);
    GearRules::Attributes values;
    // This has to come before the loop, which reads the summoner's row whenever there is no
    // artifact.
    if (!artifact && !summoner) return values;
    // Rows hold a key and a value, and those with the same key add up: [1, 50] and [1, 20] give 70
    // for key 1.
    for (const auto& row : artifact ? artifact->delta_attr : summoner->delta_attr)
        values.Set(At(row, 0), values.Get(At(row, 0)) + At(row, 1));
    return values;
}

GearRules::Attributes GearPiece::Values() const {
    // The enchantment isn't part of the copy, so the record is looked up again. A piece that the
    // bag doesn't hold falls back to its base values.
    const EquipData* const own = kind == Kind::Equip ? EquipComponent::Instance().Get(sid) : nullptr;
    return own ? own->FinalAttrs() : BaseValues();
}

}  // namespace Hotfix
