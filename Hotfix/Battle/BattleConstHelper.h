#pragma once

#include <cstdint>
#include <unordered_map>

#include "Hotfix/Battle/BattleConditionHelper.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {

// The numbers that stay the same during one battle. A constant that the tables lack is 0, with a line in the
// log.
class BattleConstHelper {
public:
    explicit BattleConstHelper(Model::ConfigTables& tables);

    struct Bounds {
        int lower = 0, upper = 0;
        std::int64_t Clamp(std::int64_t value) const {
            return value < lower ? lower : value > upper ? upper : value;
        }
    };

    int PassCt;    // what a pass costs of action time
    int HitAnger;  // gained by who is hit, and by who passes
    int SpeedCap;  // of the speed factor
    int SpeedJitter;
    int FirstCtStep;
    int StunBreak, SilenceBreak, PetrifiedBreak;  // what they take from a boss' break bar
    Bounds Defence, Critical, Evasion;            // rates, per mille

    int SpeedAvg = 0;  // before the jitter

    // The parsed condition of an effect's row, which lives as long as the tables.
    const BattleCondition& ConditionOf(const battle_effect_proto& row);

private:
    std::unordered_map<const battle_effect_proto*, BattleCondition> conditions;
};

}  // namespace Hotfix
