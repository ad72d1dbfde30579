/*
 * Answers questions about the summoners in the bag by filtering, sorting and comparing the records
 * of ItemComponent. It keeps no list of its own: results are built from the bag on request and
 * point to the bag's records, so they reflect the moment of the call. SummonerHelper adds lookups
 * of config rows and names.
 */
#include "Hotfix/Gear/SummonerComponent.h"

#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/ConstHelper.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Gear/BagRecords.h"
#include "Hotfix/Gear/GearSort.h"
#include "Hotfix/Heroes/CreatureData.h"

namespace Hotfix {
namespace {

const ItemComponent::Records<SummonerData>& InBag() { return ItemComponent::Instance().SummonerDatas(); }

}  // namespace

SummonerData* SummonerComponent::Get(const std::string& sid) const { return InBag().Get(sid); }
SummonerComponent::Summoners SummonerComponent::GetAll() const { return InBag().Values(); }
SummonerComponent::Summoners SummonerComponent::GetSummonersWithNonEquiped() const {
    return GetUnworn(InBag());
}

std::vector<std::string> SummonerComponent::GetSummonersInBag() const {
    return GetSortedSids(GetUnworn(InBag()), SortHelper::SortSummonerByDefault);
}

SummonerComponent::Summoners SummonerComponent::GetCompoundDatas() const {
    // GetAll returns its own vector, so erasing from it leaves the bag as it is.
    Summoners all = GetAll();
    const int maxStar = ConstHelper::GetConst(ConstProtoDefine::SUMMONER_MAX_STAR);
    std::erase_if(all, [maxStar](const SummonerData* summoner) { return summoner->Star() >= maxStar; });
    return all;
}

std::int64_t SummonerComponent::GetSortWeight(const SummonerData& data) {
    // Quality outranks star as long as star is below 10: quality 4 with star 1 gives 41000,
    // quality 3 with star 5 gives 35000.
    return std::int64_t{data.Quality()} * 10000 + std::int64_t{data.Star()} * 1000;
}

SummonerData* SummonerComponent::GetBestSummoner(const CreatureData& role) const {
    // The hero's own summoner is looked up by the sid in his attributes and is null if the bag
    // doesn't hold it.
    return GetBest(InBag(), Get(role.GetStringValue(AttrKeyDefine::SUMMONER)), GetSortWeight);
}

const summoner_proto* SummonerHelper::GetSummonerProto(int tid) {
    return ConfigComponent::Get<summoner_proto>(tid);
}

std::string SummonerHelper::GetSummonerName(const SummonerData& data) {
    return LanguageHelper::Get(data.ItemProto->c_item_name);
}

std::string SummonerHelper::GetSummonerName(int tid) {
    return LanguageHelper::Get(ConfigComponent::GetOrEmpty<summoner_proto>(tid).c_name);
}

}  // namespace Hotfix
