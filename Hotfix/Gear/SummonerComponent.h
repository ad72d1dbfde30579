#pragma once

#include "Hotfix/Bag/ItemComponent.h"
#include "Hotfix/Core/SceneSingleton.h"

namespace Hotfix {

class CreatureData;

// The bag's summoners, as windows ask for them. The bag owns them.
class SummonerComponent : public Component, public SceneSingleton<SummonerComponent> {
public:
    using Summoners = std::vector<SummonerData*>;

    // None when the bag doesn't hold it.
    SummonerData* Get(const std::string& sid) const;
    Summoners GetAll() const;
    Summoners GetSummonersWithNonEquiped() const;
    // Those that nobody wears, in the order of the bag window.
    std::vector<std::string> GetSummonersInBag() const;
    // All that can be turned into another one, worn ones too.
    Summoners GetCompoundDatas() const;

    // What decides which summoner is better.
    static std::int64_t GetSortWeight(const SummonerData& data);
    bool HasBatterSummoner(const CreatureData& role) const { return GetBestSummoner(role) != nullptr; }
    // The best that nobody wears; none unless it beats the hero's own.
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
