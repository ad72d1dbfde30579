#include "Hotfix/Battle/BattleConstHelper.h"

#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Config/Rows/Constants.h"

namespace Hotfix {

BattleConstHelper::BattleConstHelper(Model::ConfigTables& tables) {
    const auto list = [&](int id) -> const std::vector<int>& {
        return tables.GetOrEmpty<const_params>(id).values;
    };
    const auto number = [&](int id) { return At(list(id), 0); };
    const auto bounds = [&](int id) { return Bounds{At(list(id), 0), At(list(id), 1)}; };
    PassCt = number(1);
    HitAnger = number(2);
    SpeedCap = number(11);
    SpeedJitter = number(19);
    FirstCtStep = number(20);
    Defence = bounds(39);
    Critical = bounds(40);
    Evasion = bounds(41);
    StunBreak = number(60);
    SilenceBreak = number(61);
    PetrifiedBreak = number(62);
}

const BattleCondition& BattleConstHelper::ConditionOf(const battle_effect_proto& row) {
    const auto found = conditions.find(&row);
    return found != conditions.end() ? found->second
                                     : conditions.try_emplace(&row, row.condition).first->second;
}

}  // namespace Hotfix
