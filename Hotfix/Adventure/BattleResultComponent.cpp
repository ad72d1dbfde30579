/*
 * Turns the server's battle result into data for display: a record for each unit, a summary for
 * each side and the best unit in each of three counts. The event handler starts it by passing the
 * result to RecordBattleData, which reads the units first, then sets up the sides and finally adds
 * the counts, each step relying on the one before. Afterwards the handler announces the outcome
 * and passes on the parts broken in a won boss challenge. The rewards arrive separately through
 * UpdateReward.
 */
#include "Hotfix/Adventure/BattleResultComponent.h"

#include "Hotfix/Adventure/BossChallengeComponent.h"
#include "Hotfix/Adventure/LevelDefine.h"
#include "Hotfix/Bag/GameResHelper.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/LanguageHelper.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/EventIdType.h"
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Player/PlayerComponent.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Hotfix/Units/BattleProtoHelper.h"

namespace Hotfix {

void BattleResultComponent::UpdateReward(const Repeated<reward_info>& rewards) {
    rewardList = GameResHelper::FilterNullRewardList(rewards, GameResHelper::Order::Sorted);
}

void BattleResultComponent::CleanResult() {
    levelId = levelType = 0;
    resultType = BattleResultDefine::NO_RESULT;
    rewardList.clear();
    units.clear();
    // Holds indices into `units`, so the two must be cleared together.
    places.clear();
    for (BattleFactionData& side : factions) side = {};
    for (std::string* champion : {&dpsChampion, &hpsChampion, &tpsChampion}) champion->clear();
}

// Finds the unit's record or adds one. The reference holds only until the next call, because
// adding a unit may move the others.
BattleUnitDataInfo& BattleResultComponent::GetUnitDataInfo(const std::string& sid) {
    // The size before adding is the new unit's index: with two units stored, a new sid gets 2. For
    // a known sid nothing is inserted and the stored index is returned.
    const auto [place, isNew] = places.emplace(sid, units.size());
    if (isNew) units.emplace_back().Sid = sid;
    return units[place->second];
}

void BattleResultComponent::RecordBattleData(const battle_result& result) {
    levelId = result.level_id();
    levelType = result.level_type();
    resultType = result.win_faction();
    int firstEnemy = 0;
    for (const battle_unit_info& unit : result.units()) {
        BattleUnitDataInfo& info = GetUnitDataInfo(unit.sid());
        info.Faction = unit.faction();
        info.Type = unit.type();
        info.Tid = unit.tid();
        for (const props& each : unit.props()) {
            if (each.k() == AttrKeyDefine::STAR) info.Star = each.v();
            if (each.k() == AttrKeyDefine::LEVEL) info.Level = each.v();
        }
        // The first unit of the other side stands for all of it in the summary.
        if (firstEnemy == 0 && unit.faction() == BattleDefine::FACTION_2) firstEnemy = unit.tid();
    }
    // Has to come before the counts, as it replaces both summaries and so resets their totals.
    InitFactionData(firstEnemy);
    dpsChampion = CalculateData(result.dpscount(), &BattleUnitDataInfo::Dps, &BattleFactionData::TotalDps);
    hpsChampion = CalculateData(result.curecount(), &BattleUnitDataInfo::Hps, &BattleFactionData::TotalHps);
    tpsChampion = CalculateData(result.suffercount(), &BattleUnitDataInfo::Tps, &BattleFactionData::TotalTps);
}

void BattleResultComponent::InitFactionData(int firstEnemy) {
    const PlayerInfoData& player = *PlayerComponent::Instance().PlayerInfoData;
    factions[0] = {.level = player.Level(),
                   .name = player.PlayerName(),
                   .headImage = player.HeadImgName(),
                   .result = resultType};
    // The sid is text. If it doesn't begin with a number, the id keeps its initial value.
    std::from_chars(player.Sid.data(), player.Sid.data() + player.Sid.size(), factions[0].id);

    factions[1] = {.id = firstEnemy,
                   .result = resultType == BattleResultDefine::WIN_RESULT ? BattleResultDefine::FAIL_RESULT
                                                                          : BattleResultDefine::WIN_RESULT};
    // Without a monster template, as when there was no enemy unit, the level and name stay at
    // their defaults.
    if (const auto* enemy = BattleProtoHelper::GetMonsterResTemplate(firstEnemy)) {
        factions[1].level = ConfigComponent::GetOrEmpty<monster_case>(firstEnemy).c_lv_count;
        factions[1].name = LanguageHelper::Get(enemy->c_name);
    }
}

// Stores one kind of count in the units, adds it to the side's total and returns the sid of the
// best unit. The member pointers choose the fields, so damage, healing and damage taken share this
// code.
std::string BattleResultComponent::CalculateData(const Counts& counts,
                                                 std::int64_t BattleUnitDataInfo::*number,
                                                 std::int64_t BattleFactionData::*total) {
    std::int64_t best = 0;
    std::string champion;
    for (const battle_data_count& count : counts) {
        BattleUnitDataInfo& unit = GetUnitDataInfo(count.sid());
        unit.*number = count.num();
        // Only units of the role type can be champion. Counts of 50, 80 and 80 choose the second,
        // since a tie doesn't replace the leader; if no count is above 0, the champion is empty.
        if (unit.Type == CreatureData::CREATURE_TYPE_ROLE && count.num() > best) {
            best = count.num();
            champion = count.sid();
        }
        // Unlike the champion, the total includes units of every type.
        std::int64_t& sum = factions[unit.Faction == BattleDefine::FACTION_1 ? 0 : 1].*total;
        sum = Arithmetic::Add<std::int64_t>(sum, count.num());
    }
    return champion;
}

// Appends to both lists without clearing them. The pointers lead into `units` and hold only until
// it is cleared or grows.
void BattleResultComponent::GetFactionList(std::vector<const BattleUnitDataInfo*>& players,
                                           std::vector<const BattleUnitDataInfo*>& enemies) const {
    for (const BattleUnitDataInfo& unit : units) {
        if (unit.Faction == BattleDefine::FACTION_1) players.push_back(&unit);
        if (unit.Faction == BattleDefine::FACTION_2) enemies.push_back(&unit);
    }
}

void BattleResultHandleEvent::Run(std::shared_ptr<const battle_result> result) {
    BattleResultComponent::Instance().RecordBattleData(*result);
    const bool won = result->win_faction() == BattleResultDefine::WIN_RESULT;
    // The second value is "win" for a victory and empty otherwise.
    Game::EventSystem().Run(EventIdType::GUIDE_PASS,
                            std::vector<std::string>{"BattleResultDivergence", won ? "win" : ""});
    if (!won || result->level_type() != LevelDefine::LEVEL_TYPE_BOSS_CHALLENGE) return;

    const auto isBoss = [](const battle_unit_info& unit) {
        return unit.faction() == BattleDefine::FACTION_2 && unit.type() == CreatureData::CREATURE_TYPE_BOSS;
    };
    const auto boss = std::ranges::find_if(result->units(), isBoss);
    // The broken parts are read from the boss unit, so without one there is nothing to record.
    if (boss == result->units().end()) return;
    std::vector<int> broken;
    for (const boss_part_hp& part : boss->boss_part_hps()) {
        // With part 1 at 0 hp and part 2 at 40, only part 1 is listed.
        if (part.hp() <= 0) broken.push_back(part.part());
    }
    // A victory without a broken part isn't recorded.
    if (!broken.empty())
        BossChallengeComponent::Instance().UpdateOneBossData(result->level_id(), boss->tid(), broken);
}

}  // namespace Hotfix
