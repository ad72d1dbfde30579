#include "Hotfix/Gear/GearPiece.h"

#include "Hotfix/Bag/ItemHelper.h"
#include "Hotfix/Gear/ArtifactComponent.h"
#include "Hotfix/Gear/EquipComponent.h"
#include "Hotfix/Gear/EquipHelper.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Gear/SummonerComponent.h"
#include "Hotfix/Units/AttrHelper.h"
#include "Hotfix/Widgets/UICommonIconComponent.h"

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
    SortHelper::Sort(records, rule);
    std::vector<GearPiece> pieces;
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
        default:
            return Of(SummonerComponent::Instance().Get(sid));
    }
}

std::optional<GearPiece> GearPiece::OfHero(const CreatureData& role, Kind kind, int part) {
    if (kind == Kind::Equip) return Of(EquipComponent::Instance().GetRoleEquip(role, part));
    return Find(kind, role.GetStringValue(kind == Kind::Artifact ? AttrKeyDefine::ARTIFACT
                                                                 : AttrKeyDefine::SUMMONER));
}

std::vector<GearPiece> GearPiece::Free(Kind kind, int part) {
    switch (kind) {
        case Kind::Equip:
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
    return kind == Kind::Equip && item ? item->sub_type : 0;
}

std::vector<std::string> GearPiece::Attributes() const {
    static const RowList none;
    const equip_proto* const equip = EquipHelper::GetEquipProto(tid);
    const artifact_proto* const artifact = EquipHelper::GetArtifactProto(tid);
    const summoner_proto* const summoner = SummonerHelper::GetSummonerProto(tid);
    const RowList& rows = equip      ? equip->delta_attr
                          : artifact ? artifact->delta_attr
                          : summoner ? summoner->delta_attr
                                     : none;
    std::vector<std::string> lines;
    for (const auto& row : rows) {
        const int key = At(row, 0);
        const int value = equip ? EquipHelper::GetBaseAttrValue(tid, key, level) : At(row, 1);
        if (value != 0) lines.push_back(AttrHelper::GetAttrText(key, value, "{0} +{1}"));
    }
    return lines;
}

}  // namespace Hotfix
