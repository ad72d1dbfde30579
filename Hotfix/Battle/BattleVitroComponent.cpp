/*
 * Carries hits from launch to arrival. ShowVitro wraps a batch of frame results in a projectile,
 * and Update advances its clock and dispatches the whole batch each time a handover is due, until
 * the projectile's time runs out. The tables count in frames, which are converted to milliseconds
 * to match the clock.
 */
#include "Hotfix/Battle/BattleVitroComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {
int InMs(int frames) { return Multiply(frames, 33); }
}  // namespace

// `carried` must not be empty, because its first result supplies the caster, target and parts.
// With affect_time 10, affect_interval 5 and affect_times 3, removeTime is (10 + 15) * 33 = 825
// ms.
BattleVitro::BattleVitro(const vitro_proto& row, std::span<FrameResult* const> carried)
    : Row(row),
      Caster(*carried[0]->Caster),
      Target(*carried[0]->Target),
      DamagePart(carried[0]->DamagePartList),
      removeTime(InMs(Add(row.affect_time, Multiply(row.affect_interval, row.affect_times)))) {
    for (FrameResult* result : carried) results.emplace_back(result, result->InstanceId);
}

// Makes at most one handover per call. lastAffectTime starts at 0, so the first one waits for the
// interval as well as for affect_time.
bool BattleVitro::HandsOver() {
    const bool due = affectTimes < Row.affect_times && curTime >= InMs(Row.affect_time) &&
                     curTime - lastAffectTime >= InMs(Row.affect_interval);
    if (!due) return false;
    lastAffectTime = curTime;
    ++affectTimes;
    return true;
}

void BattleVitroComponent::ShowVitro(int vitroid, std::span<FrameResult* const> results) {
    const auto* row = battle.Tables.Get<vitro_proto>(vitroid);
    if (!row) {
        Log::Error("vitro_proto has no row " + std::to_string(vitroid));
        // No projectile will dispatch these results, so they go back here.
        for (FrameResult* result : results) battle.Results.Release(*result);
        return;
    }
    vitroList.push_back(std::make_unique<BattleVitro>(*row, results));
    battle.Shown.ShowVitro(*vitroList.back());
}

void BattleVitroComponent::Update(int frameTime) {
    for (const auto& vitro : vitroList) {
        vitro->curTime += frameTime;
        if (!vitro->HandsOver()) continue;
        for (const auto& [result, id] : vitro->results) {
            if (result->InstanceId == id) battle.DispatchFrameResult(*result);
        }
    }
    std::erase_if(vitroList, [this](const auto& vitro) {
        if (vitro->IsAlive()) return false;
        battle.Shown.RemoveVitro(*vitro);
        return true;
    });
}

void BattleVitroComponent::RemoveAll() {
    for (const auto& vitro : std::exchange(vitroList, {})) battle.Shown.RemoveVitro(*vitro);
}

}  // namespace Hotfix
