#pragma once

#include "Hotfix/Core/SortHelper.h"
#include "Hotfix/Gear/ArtifactData.h"
#include "Hotfix/Gear/EquipData.h"
#include "Hotfix/Gear/SummonerData.h"

namespace Hotfix::SortHelper {

// Equipment of one part of the body.
inline auto SortEquipByQualityAndLevel(const EquipData& equip) {
    return std::tuple(Descending(equip.ItemProto->c_quality), Descending(equip.Level));
}

// By star, then part of the body, then level.
inline std::int64_t GetEquipSortWeightInBag(const EquipData& equip) {
    constexpr int weights[] = {0, 400, 300, 200, 100, 500};  // by part
    const int part = equip.PartId;
    const int weight = part >= 0 && part < static_cast<int>(std::size(weights)) ? weights[part] : 0;
    return std::int64_t{equip.Star} * 10000 + weight * 10 + equip.Level;
}
inline auto SortEquipInBag(const EquipData& equip) {
    return std::tuple(Descending(GetEquipSortWeightInBag(equip)), Descending(equip.Tid));
}

inline auto SortArtifactInBag(const ArtifactData& artifact) {
    return std::tuple(Descending(artifact.SortWeight()), Descending(artifact.Tid));
}
inline auto SortArtifactByLevelAndSubtype(const ArtifactData& artifact) {
    return std::tuple(Descending(artifact.Level()), artifact.ItemProto->sub_type);
}

// The newest of equal ones comes first.
inline auto SortSummonerByDefault(const SummonerData& summoner) {
    return std::tuple(Descending(summoner.Quality()), Descending(summoner.Star()),
                      Descending(summoner.InstanceId()));
}
// Summoners to be consumed. Of equal ones, those that no hero wears come first.
inline auto SortSummonerByStarAscend(const SummonerData& summoner) {
    return std::tuple(summoner.Star(), summoner.SummonerProto->Id, summoner.IsEquiped);
}

}  // namespace Hotfix::SortHelper
