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

// Statistics of one unit in a battle.
struct BattleUnitDataInfo {
    std::string Sid;
    int Tid = 0;
    int Faction = 0;
    int Type = 0;  // 1: a boss
    std::int64_t Level = 0, Star = 0;
    std::int64_t Dps = 0, Hps = 0, Tps = 0;  // damage dealt, healing done, damage taken
};

// One side of a battle, with the totals of its units.
struct BattleFactionData {
    std::int64_t id = 0;  // the player's, or the first enemy's monster_case
    int level = 0;
    std::string name, headImage;
    int result = BattleResultDefine::NO_RESULT;
    std::int64_t TotalDps = 0, TotalHps = 0, TotalTps = 0;
};

// The result of the last battle, as the server sent it. Remains valid after the replay has ended.
class BattleResultComponent : public Component, public SceneSingleton<BattleResultComponent> {
public:
    // True from the request for a battle until its end has been handled, or until the request has failed.
    // Queued popups wait in the meantime.
    inline static auto& IsInBattle = UIComponent::HoldsPopupsBack;
    // Whether the level had been passed before the battle.
    bool IsPassedAtBeginCache = false;

    int LevelId() const { return levelId; }
    int LevelType() const { return levelType; }
    int ResultType() const { return resultType; }  // BattleResultDefine
    const std::vector<reward_info>& RewardList() const { return rewardList; }
    void UpdateReward(const Repeated<reward_info>& rewards);

    // Adds the message to what was recorded since the last CleanResult.
    void RecordBattleData(const battle_result& result);
    // Called when the player leaves the battle.
    void CleanResult();

    const BattleFactionData& PlayerFactionData() const { return factions[0]; }
    const BattleFactionData& EnemyFactionData() const { return factions[1]; }
    // Appends the units of each side, in the order of the message. Skips units of neither side.
    void GetFactionList(std::vector<const BattleUnitDataInfo*>& players,
                        std::vector<const BattleUnitDataInfo*>& enemies) const;
    // Returns true for the best unit, bosses excluded. If nobody scored, there is no champion.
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

// Records the result, and reports it to the guide and the boss challenge.
class BattleResultHandleEvent : public AEvent<std::shared_ptr<const battle_result>> {
    void Run(std::shared_ptr<const battle_result> result) override;
};

}  // namespace Hotfix
