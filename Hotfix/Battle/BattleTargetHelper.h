#pragma once

#include "Hotfix/Battle/BattleRecords.h"
#include "Hotfix/Config/RowLists.h"

namespace Hotfix {

class MyRandom;

// Selects targets for buffs, and for units that no server commands. The strategies draw random numbers, so
// that the order of all comparisons matters.
class BattleTargetHelper {
public:
    static std::vector<BattleTarget> GetBattleTargets(Creature& caster, int targetType, int targetStrategy,
                                                      int targetCount, MyRandom& random);
    static int GetEnemyFaction(int faction);
    static int GetRowType(int location) { return location >= 3 && location <= 6 ? 1 : 0; }

private:
    using Targets = std::vector<BattleTarget>;
    static Targets GetTargetByType(int targetType, const Creature& caster);
    static void GetTargetByStrategy(MyRandom& random, const skill_target_strategy& strategy, Targets& list);
    static void SelectRow(MyRandom& random, const RowList& param, Targets& list);
};

}  // namespace Hotfix
