#pragma once

#include "Hotfix/Core/SceneSingleton.h"
#include "Hotfix/Proto/Repeated.h"
#include "Hotfix/Proto/player.pb.h"
#include "Hotfix/UI/UIComponent.h"

namespace Hotfix {

class battle_data_count;
class battle_result;

struct BattleResultDefine {
    static constexpr int WIN_RESULT = 0;
    static constexpr int FAIL_RESULT = 1;
    static constexpr int NO_RESULT = 2;
};

// What one unit did in a battle.
struct BattleUnitDataInfo {
    std::string Sid;
    int Tid = 0;
    int Faction = 0;
    int Type = 0;  // 1: a boss
    std::int64_t Level = 0, Star = 0;
    std::int64_t Dps = 0, Hps = 0, Tps = 0;  // damage dealt, healing done, damage taken
};

// One side of a battle, and what its units did together.
struct BattleFactionData {
    std::int64_t id = 0;  // the player's, or the first enemy's monster_case
    int level = 0;
    std::string name, headImage;
    int result = BattleResultDefine::NO_RESULT;
    std::int64_t TotalDps = 0, TotalHps = 0, TotalTps = 0;
};

// What is known of the last battle, also when its replay is over. All of it is the server's word.
class BattleResultComponent : public Component, public SceneSingleton<BattleResultComponent> {
public:
    // From the sending of its request until its end has been handled, or until the request failed. Popups
    // wait meanwhile.
    inline static auto& IsInBattle = UIComponent::HoldsPopupsBack;
    // Whether the level had been passed before.
    bool IsPassedAtBeginCache = false;

    int LevelId() const { return levelId; }
    int LevelType() const { return levelType; }
    int ResultType() const { return resultType; }  // BattleResultDefine
    const std::vector<reward_info>& RewardList() const { return rewardList; }
    void UpdateReward(const Repeated<reward_info>& rewards);

    // Adds to what is known until CleanResult.
    void RecordBattleData(const battle_result& result);
    // Whoever leaves the battle calls it.
    void CleanResult();

    const BattleFactionData& PlayerFactionData() const { return factions[0]; }
    const BattleFactionData& EnemyFactionData() const { return factions[1]; }
    // In the order of the message; units of neither side are in neither list.
    void GetFactionList(std::vector<const BattleUnitDataInfo*>& players,
                        std::vector<const BattleUnitDataInfo*>& enemies) const;
    // The best of all units but bosses. Nobody, when nobody did anything.
    bool IsDpsChampion(std::string_view sid) const { return sid == dpsChampion; }
    bool IsHpsChampion(std::string_view sid) const { return sid == hpsChampion; }
    bool IsTpsChampion(std::string_view sid) const { return sid == tpsChampion; }

private:
    using Counts = Repeated<battle_data_count>;

    BattleUnitDataInfo& GetUnitDataInfo(const std::string& sid);
    void InitFactionData(int firstEnemy);
    std::string CalculateData(const Counts& counts, std::int64_t BattleUnitDataInfo::*number,
                              std::int64_t BattleFactionData::*total);

    int levelId = 0, levelType = 0, resultType = BattleResultDefine::WIN_RESULT;
    std::vector<reward_info> rewardList;
    std::string dpsChampion, hpsChampion, tpsChampion;
    BattleFactionData factions[2];
    std::vector<BattleUnitDataInfo> units;
    std::unordered_map<std::string, std::size_t> places;  // by sid
};

// Notes the result, and tells the guide and the boss challenge of it.
class BattleResultHandleEvent : public AEvent<std::shared_ptr<const battle_result>> {
    void Run(std::shared_ptr<const battle_result> result) override;
};

}  // namespace Hotfix
