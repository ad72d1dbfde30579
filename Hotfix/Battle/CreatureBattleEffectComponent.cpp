/*
 * Holds a unit's active effects and calls them when the rules reach a certain moment. Buffs create
 * and remove the effects; each hook then walks the list and calls those whose CanTrigger agrees. A
 * count per kind is kept in step with the list, so that questions about stun, silence and the like
 * need no search. Deciding a condition can use up random numbers and counters, so the number and
 * order of these decisions are part of the battle's outcome.
 */
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

using Kind = BattleEffectDefine;

BattleBaseEffect* CreatureBattleEffectComponent::CreateBattleEffect(int effectid, Creature* caster,
                                                                    BattleBuff& buff) {
    Battle& battle = *creature.Battle;
    const auto* row = battle.Tables.Get<battle_effect_proto>(effectid);
    BattleBaseEffect* effect = row ? battle.Keep(BattleBaseEffect::Create(
                                         {*row, creature, caster, buff, battle.Const.ConditionOf(*row)}))
                                   : nullptr;
    if (!effect) {
        Log::Error("BattleEffectID or BattleEffectType not exist!!! " + std::to_string(effectid));
        return nullptr;
    }
    // OnAwake runs before the effect is listed and counted. Until it returns, hooks don't reach
    // the effect and HasEffectType doesn't report it.
    effect->OnAwake();
    effectList.push_back(effect);
    ++counts[static_cast<std::size_t>(effect->EffectType())];
    return effect;
}

// Accepts null, which CreateBattleEffect returns on failure. The count drops only if the effect
// was in the list, so a repeated call can't make it negative; OnRemoved runs in either case.
void CreatureBattleEffectComponent::RemoveBattleEffect(BattleBaseEffect* effect) {
    if (!effect) return;
    if (std::erase(effectList, effect) > 0) --counts[static_cast<std::size_t>(effect->EffectType())];
    effect->OnRemoved();
}

bool CreatureBattleEffectComponent::HasChangeStateLimitEffect() const {
    return HasEffectType(Kind::STUN) || HasEffectType(Kind::PETRIFIED);
}

// Stun and petrification bar all skills, silence only ultimate ones. Passive triggers are barred
// by petrification alone, so a stunned unit's passive effects still work.
bool CreatureBattleEffectComponent::HasActionLimtiEffect(int actionDefine) const {
    switch (actionDefine) {
        case BattleActionDefine::USE_ULTI_SKILL:
            return HasEffectType(Kind::SILENCE) || HasChangeStateLimitEffect();
        case BattleActionDefine::USE_NORMAL_SKILL:
        case BattleActionDefine::USE_SKILL:
            return HasChangeStateLimitEffect();
        case BattleActionDefine::PASSIVE_TRIGGER_EFFECT:
            return HasEffectType(Kind::PETRIFIED);
        default:
            return false;
    }
}

// Checks a table row for which no effect object exists yet. The caller chooses the key under which
// the condition is decided.
bool CreatureBattleEffectComponent::CanTrigger(const battle_effect_proto& row, int key,
                                               bool isFromPassiveSkill) {
    if (creature.IsDead()) return false;
    if (isFromPassiveSkill && HasActionLimtiEffect(BattleActionDefine::PASSIVE_TRIGGER_EFFECT)) return false;
    return creature.Battle->Const.ConditionOf(row).Decide(key, creature);
}

// Whether the effect comes from a passive skill is looked up once and then remembered. While the
// unit has no skills the answer stays open, nothing is barred, and the next call tries again.
bool BattleBaseEffect::CanTrigger() {
    Creature& unit = of.creature;
    if (unit.IsDead()) return false;
    // The skills are null while they are being created.
    if (passive == Passive::Unknown && unit.Skills) {
        passive = unit.Skills->CheckIsPassiveBuff(of.carrierBuff.Buffid()) ? Passive::Yes : Passive::No;
    }
    const bool barred = passive == Passive::Yes &&
                        unit.Effects->HasActionLimtiEffect(BattleActionDefine::PASSIVE_TRIGGER_EFFECT);
    // A barred effect doesn't reach Decide, so it uses up no random number or counter.
    return !barred && of.condition.Decide(EffectType(), unit);
}

// With limit 2, the first two calls for a key return true and the third returns false. Refused
// calls aren't counted.
bool CreatureBattleEffectComponent::CountTrigger(int key, int limit) {
    const auto found = std::ranges::find(triggerCounts, key, &std::pair<int, int>::first);
    int& count = found == triggerCounts.end() ? triggerCounts.emplace_back(key, 0).second : found->second;
    if (count >= limit) return false;
    ++count;
    return true;
}

// Iterate by index: effects that are added meanwhile are called, too, and removing one skips the next.
template <class Hook>
void CreatureBattleEffectComponent::ForeachEffectList(const Hook& hook) {
    // Size and death are checked again before each step, because a hook can change the list or
    // kill the unit. If the first of A, B and C removes itself, index 1 is then C, and B isn't
    // called this time.
    for (std::size_t i = 0; i < effectList.size() && !creature.IsDead(); ++i) {
        BattleBaseEffect* effect = effectList[i];
        if (effect->CanTrigger()) hook(*effect);
    }
}

void CreatureBattleEffectComponent::OnBigRoundChange() {
    // The empty hook still makes ForeachEffectList evaluate each condition. Without this call,
    // later random numbers and counters would shift.
    ForeachEffectList([](BattleBaseEffect&) {});
}
void CreatureBattleEffectComponent::OnStartRound() {
    ForeachEffectList([](BattleBaseEffect& effect) { effect.OnStartRound(); });
}
void CreatureBattleEffectComponent::OnRoundOver() {
    ForeachEffectList([](BattleBaseEffect& effect) { effect.OnRoundOver(); });
}
void CreatureBattleEffectComponent::OnBeAttack(FrameResult& result) {
    ForeachEffectList([&](BattleBaseEffect& effect) { effect.OnBeAttack(result); });
}
void CreatureBattleEffectComponent::OnApplyDamage(UIDmgStruct& dmg) {
    ForeachEffectList([&](BattleBaseEffect& effect) { effect.OnApplyDamage(dmg); });
}
void CreatureBattleEffectComponent::OnAfterBeAttack(FrameResult& result) {
    ForeachEffectList([&](BattleBaseEffect& effect) { effect.OnAfterBeAttack(result); });
}
void CreatureBattleEffectComponent::OnAfterAttack() {
    ForeachEffectList([](BattleBaseEffect& effect) { effect.OnAfterAttack(); });
}
void CreatureBattleEffectComponent::OnHpChanged() {
    ForeachEffectList([](BattleBaseEffect& effect) { effect.OnHpChanged(); });
}
void CreatureBattleEffectComponent::OnFrameResult(FrameResult& result) {
    ForeachEffectList([&](BattleBaseEffect& effect) { effect.OnFrameResult(result); });
}

// Only the newest effect is asked. If it names nobody, older ones aren't tried.
Creature* CreatureBattleEffectComponent::OnChooseTarget() const {
    return effectList.empty() ? nullptr : effectList.back()->OnChooseTarget();
}

}  // namespace Hotfix
