#pragma once

#include <cstdint>
#include <unordered_map>

#include "Hotfix/Battle/BattleConditionHelper.h"
#include "Hotfix/Config/Rows/Battle.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {

// The constants of a battle. Constants that the tables lack are 0, and an error is logged.
class BattleConstHelper {
public:
    explicit BattleConstHelper(Model::ConfigTables& tables);

    struct Bounds {
        int lower = 0, upper = 0;
        std::int64_t Clamp(std::int64_t value) const {
            return value < lower ? lower : value > upper ? upper : value;
        }
    };

    int PassCt;    // action time that a pass costs
    int HitAnger;  // gained by units that are hit or that pass
    int SpeedCap;  // maximum of the speed factor
    int SpeedJitter;
    int FirstCtStep;
    int StunBreak, SilenceBreak, PetrifiedBreak;  // taken from a boss's break bar by these effects
    Bounds Defence, Critical, Evasion;            // rates, per mille

    int SpeedAvg = 0;  // before the random jitter

    // Returns the parsed condition of an effect's row. The row must live as long as this object.
    const BattleCondition& ConditionOf(const battle_effect_proto& row);

private:
    std::unordered_map<const battle_effect_proto*, BattleCondition> conditions;
};

}  // namespace Hotfix
