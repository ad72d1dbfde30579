#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

class CreatureData;

// Gives windows access to the summoners in the bag, which owns them.
class SummonerComponent : public Component, public SceneSingleton<SummonerComponent> {
public:
    using Summoners = std::vector<SummonerData*>;

    // Returns null if the bag doesn't hold it.
    SummonerData* Get(const std::string& sid) const;
    Summoners GetAll() const;
    Summoners GetSummonersWithNonEquiped() const;
    // Summoners that no hero wears, in the order of the bag window.
    std::vector<std::string> GetSummonersInBag() const;
    // Summoners that can be merged, including worn ones.
    Summoners GetCompoundDatas() const;

    // The weight that decides which summoner is better.
    static std::int64_t GetSortWeight(const SummonerData& data);
    bool HasBatterSummoner(const CreatureData& role) const { return GetBestSummoner(role) != nullptr; }
    // Returns the best summoner that no hero wears, or null if it doesn't beat the hero's own.
    SummonerData* GetBestSummoner(const CreatureData& role) const;
};

class SummonerHelper {
public:
    static const summoner_proto* GetSummonerProto(int tid);
    static std::string GetSummonerName(const SummonerData& data);
    static std::string GetSummonerName(int tid);
    static int GetDisplayStar(const SummonerData& data) { return data.Star(); }
};

}  // namespace Hotfix
