/*
 * Sets up a battle from the server's message, then moves the clock and the parts of the rules on
 * by one step per frame. It also holds what those parts share: the lookup and adding of buffs, the
 * routing of hit results, and the storage of buffs and effects, whose addresses must stay valid
 * until the end.
 */
#include "Hotfix/Battle/Battle.h"

#include "Hotfix/Battle/BattleBaseEffect.h"
#include "Hotfix/Battle/BattleTargetHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureHitComponent.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/Proto/battle.pb.h"

namespace Hotfix {

Battle::Battle(Model::ConfigTables& tables, const battle_result& result, Stage& stage, BattleWatcher& watcher)
    : Tables(tables), Shown(stage), Watcher(watcher), Const(tables), random(result.rd_seed()), Logic(*this) {
    Logic.AddUnits(result);
    Logic.InitSkillCommnads(result);
    Logic.InitCT();
}

// Defined here, where BattleBaseEffect is complete: the header only declares it, and the pointers
// in `effects` need the full type to delete it.
Battle::~Battle() = default;

void Battle::Start() { Logic.StartBattle(); }

void Battle::Frame() {
    // Returns before the clock moves, so no battle time passes during the wait.
    if (Logic.IsWaiting()) return;
    Time.Next();
    Logic.Walk(Time.FrameTime());
    Vitros.Update(Time.LogicTime());
    Features.Update();
    BigRounds.Update();  // before Logic, so that the next round opens in the frame in which the last one ends
    Logic.Update();
    Logic.UpdateUnits(Time.LogicTime());
}

const buff_proto* Battle::FindBuff(int buffid) const {
    const auto* row = Tables.Get<buff_proto>(buffid);
    if (!row) Log::Error("Buff ID not exsit :" + std::to_string(buffid));
    return row;
}

void Battle::AddBuff(Creature& caster, Creature& target, int buffid) {
    const auto* row = FindBuff(buffid);
    if (!row) return;
    if (row->reselect_target == 1) return AddBuffReSelected(caster, buffid);
    if (target.Buffs) target.Buffs->AddBuff(buffid, &caster);
}

void Battle::AddBuffReSelected(Creature& caster, int buffid) {
    const auto* row = FindBuff(buffid);
    if (!row) return;
    // The whole list is chosen before the first buff is added, so buffs added below can't change
    // who is selected.
    const auto targets = BattleTargetHelper::GetBattleTargets(caster, row->target_type, row->target_strategy,
                                                              row->target_count, random);
    for (const BattleTarget& target : targets) {
        // Units that haven't been set up yet have no Buffs.
        if (target.Target->Buffs) target.Target->Buffs->AddBuff(buffid, &caster);
    }
}

void Battle::DispatchFrameResult(FrameResult& result) {
    if (result.Target->IsDead()) {
        Results.Release(result);
    } else {
        result.Target->Hits->OnBeAttack(result);
    }
}

BattleBaseEffect* Battle::Keep(std::unique_ptr<BattleBaseEffect> effect) {
    if (!effect) return nullptr;
    // Growing the vector moves the unique_ptrs, not the effects, so the returned pointer stays
    // valid.
    return effects.emplace_back(std::move(effect)).get();
}

BattleBuff& Battle::NewBuff(const buff_proto& row, Creature& holder, int round) {
    // A deque keeps its elements in place when it grows at the end. A vector would move them and
    // break the references that effects hold as carrierBuff.
    return buffs.emplace_back(row, holder, round);
}

}  // namespace Hotfix
