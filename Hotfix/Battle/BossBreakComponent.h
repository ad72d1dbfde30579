#pragma once

#include <cstdint>

#include "Hotfix/Config/Rows/Levels.h"

namespace Hotfix {

class Creature;

// The break bar of a boss. Controlling effects and the loss of weak parts reduce it; when it is empty, the
// boss is broken for some of its turns. The value is stored in the attribute BREAK.
class BossBreakComponent {
public:
    BossBreakComponent(Creature& boss, const monster_res_template& row);

    void ReduceByBattleEffect(int effectType);
    void ReduceByPartDead(int part);
    // Called at the start of the boss's turn.
    void Recover(int roundNum);

    bool IsInBreak() const { return isInBreak; }
    bool IsWeaknessPart(int part) const;
    bool CanReduce() const { return totalBreakValue != 0 && !isInBreak; }
    bool CanRecover() const { return totalBreakValue != 0 && isInBreak; }

private:
    void Reduce(std::int64_t changeValue);

    Creature& creature;
    const monster_res_template& row;
    const std::int64_t totalBreakValue;  // 0: the boss never breaks
    const std::int64_t breakRecover;
    int lastBreakRound = 0;
    bool isInBreak = false;
};

}  // namespace Hotfix
