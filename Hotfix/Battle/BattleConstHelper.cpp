/*
 * Reads the battle's constants from the tables once, on construction, and parses the conditions of
 * effects when they are first asked for. SpeedAvg isn't read here: as long as it is 0,
 * BattleDmgHelper returns a speed factor of 0.
 */
#include "Hotfix/Battle/BattleConstHelper.h"

#include "Hotfix/Config/ConstProtoDefine.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Constants.h"

namespace Hotfix {

BattleConstHelper::BattleConstHelper(Model::ConfigTables& tables) {
    const auto list = [&](int id) -> const std::vector<int>& {
        return tables.GetOrEmpty<const_params>(id).values;
    };
    const auto number = [&](int id) { return At(list(id), 0); };
    const auto bounds = [&](int id) { return Bounds{At(list(id), 0), At(list(id), 1)}; };
    using Id = ConstProtoDefine;
    PassCt = number(Id::SKILL_ROUND_CT_COST);
    HitAnger = number(Id::ANGER_ADD);
    SpeedCap = number(Id::SD_PARAM_SPD);
    SpeedJitter = number(Id::SD_SPD_DISRUPT);
    FirstCtStep = number(Id::SD_ST_INIT_PARAM);
    Defence = bounds(Id::DEF_RATE_RANGE);
    Critical = bounds(Id::CRT_RATE_RANGE);
    Evasion = bounds(Id::EV_RATE_RANGE);
    StunBreak = number(Id::CONST_BREAK_REDUCE_VALUE_STUN);
    SilenceBreak = number(Id::CONST_BREAK_REDUCE_VALUE_SILENCE);
    PetrifiedBreak = number(Id::CONST_BREAK_REDUCE_VALUE_PETRIFIED);
}

const BattleCondition& BattleConstHelper::ConditionOf(const battle_effect_proto& row) {
    // The key is the row's address, so a row is parsed, and an invalid condition logged, once per
    // battle. Rehashing doesn't move the entries, so references held by effects survive later
    // insertions.
    const auto found = conditions.find(&row);
    return found != conditions.end() ? found->second
                                     : conditions.try_emplace(&row, row.condition).first->second;
}

}  // namespace Hotfix
