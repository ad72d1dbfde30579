/*
 * Answers questions about the player's artifacts: lookup by sid, filtered or sorted lists, and the
 * best one for a hero. It keeps no list of its own; each call reads the records of ItemComponent
 * through InBag.
 */
#include "Hotfix/Gear/ArtifactComponent.h"

#include "Hotfix/Gear/BagRecords.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {
namespace {

const ItemComponent::Records<ArtifactData>& InBag() { return ItemComponent::Instance().ArtifactDatas(); }

}  // namespace

ArtifactData* ArtifactComponent::Get(const std::string& sid) const { return InBag().Get(sid); }

ArtifactComponent::Artifacts ArtifactComponent::GetAll(Worn worn) const {
    return worn == Worn::With ? InBag().Values() : GetUnworn(InBag());
}

std::vector<std::string> ArtifactComponent::GetBagArtifacts() const {
    return GetSortedSids(GetUnworn(InBag()), SortHelper::SortArtifactInBag);
}

ArtifactComponent::Artifacts ArtifactComponent::GetArtifactsBySubTypes(const std::vector<int>& subTypes,
                                                                       int level, Worn worn) const {
    Artifacts found = GetAll(worn);
    // Keeps artifacts of exactly this level whose sub_type is listed; an empty list of subtypes
    // finds nothing.
    std::erase_if(found, [&](const ArtifactData* artifact) {
        return artifact->Level() != level || std::ranges::count(subTypes, artifact->ItemProto->sub_type) == 0;
    });
    return found;
}

ArtifactComponent::Artifacts ArtifactComponent::GetArtifactsSortByLevel() const {
    Artifacts all = GetAll(Worn::Without);
    SortHelper::Sort(all, SortHelper::SortArtifactByLevelAndSubtype);
    return all;
}

// Quality counts first, then level, then c_one_sort: quality 5, level 12 and sort 3 give 50000 +
// 1200 + 3 = 51203. The order holds while the lower parts stay below 10000 and c_one_sort below
// 100.
std::int64_t ArtifactComponent::GetSortWeight(const ArtifactData& data) {
    return std::int64_t{data.ItemProto->c_quality} * 10000 + std::int64_t{data.Level()} * 100 +
           data.ArtifactProto->c_one_sort;
}

ArtifactData* ArtifactComponent::GetBestArtifact(const CreatureData& role) const {
    return GetBest(InBag(), Get(role.GetStringValue(AttrKeyDefine::ARTIFACT)), GetSortWeight);
}

}  // namespace Hotfix
