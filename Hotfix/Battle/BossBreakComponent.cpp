/*
 * Keeps a boss's break bar and its broken state. Controlling effects and lost parts go through
 * Reduce, which breaks the boss when the bar reaches 0; Recover later refills the bar and ends the
 * break. Both paths set the state flag before they add their buffs, since those buffs can call
 * back into this class.
 */
#include "Hotfix/Battle/BossBreakComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleBaseEffect.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

// Both values are read once, so later changes of these attributes affect neither the refill nor
// the length of a break.
BossBreakComponent::BossBreakComponent(Creature& boss, const monster_res_template& row)
    : creature(boss),
      row(row),
      totalBreakValue(boss.Data.GetByKey(AttrKeyDefine::INIT_BREAK)),
      breakRecover(boss.Data.GetByKey(AttrKeyDefine::BREAK_RECOVERY)) {}

bool BossBreakComponent::IsWeaknessPart(int part) const { return FindRow(row.weakness, part) != nullptr; }

void BossBreakComponent::ReduceByBattleEffect(int effectType) {
    const BattleConstHelper& constants = creature.Battle->Const;
    switch (effectType) {
        case BattleEffectDefine::STUN:
            return Reduce(constants.StunBreak);
        case BattleEffectDefine::SILENCE:
            return Reduce(constants.SilenceBreak);
        case BattleEffectDefine::PETRIFIED:
            return Reduce(constants.PetrifiedBreak);
        default:
            return;
    }
}

void BossBreakComponent::ReduceByPartDead(int part) {
    // The entry's value at index 1 is the amount taken off the bar; a part without an entry
    // changes nothing.
    if (const auto* weakness = FindRow(row.weakness, part)) Reduce(At(*weakness, 1));
}

void BossBreakComponent::Reduce(std::int64_t changeValue) {
    // While the boss is broken nothing is reduced, so a break can't be restarted or prolonged.
    if (changeValue == 0 || !CanReduce()) return;
    // The bar stops at 0: 30 left minus 50 gives 0, not -20.
    const std::int64_t left = std::max<std::int64_t>(
        0, Arithmetic::Subtract(creature.Data.GetByKey(AttrKeyDefine::BREAK), changeValue));
    creature.Data.Update(AttrKeyDefine::BREAK, left);
    if (left > 0) return;
    isInBreak = true;
    Battle& battle = *creature.Battle;
    battle.Watcher.OnBreak(creature);
    creature.State->Run(OrderTypeDefine::BREAK);
    battle.Time.SlowDown(BattleDefine::BATTLE_BREAK_TIME_SCALE, BattleDefine::BATTLE_BREAK_TIME_SCALE_TIME);
    for (const int id : row.break_buff) battle.AddBuffReSelected(creature, id);
    lastBreakRound = creature.Round->RoundNum();
}

// A boss broken in its round 3 with breakRecover 2 stays broken in round 4 and recovers in round
// 5, as 5 - 3 is no longer below 2.
void BossBreakComponent::Recover(int roundNum) {
    if (!CanRecover() || roundNum - lastBreakRound < breakRecover) return;
    isInBreak = false;
    creature.Battle->Watcher.OnBreakFin(creature);
    creature.Data.Update(AttrKeyDefine::BREAK, totalBreakValue);
    // The bar is full again by now, so a controlling buff in this list can already reduce it.
    for (const int id : row.recovery_buff) creature.Battle->AddBuffReSelected(creature, id);
}

}  // namespace Hotfix
