/*
 * Queues the hits that reach a unit, applies those whose turn has come and carries the damage
 * through to broken parts and death. OnBeAttack asks the caster's skill component whether a hit is
 * next; DoOnBeAttack then settles buffs, effects and damage and gives the result back to the
 * battle's pool. Damage to parts goes straight to OnApplyDamage, which other code can also call
 * without a queued hit.
 */
#include "Hotfix/Battle/CreatureHitComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleDmgHelper.h"
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureSkillComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

using namespace Arithmetic;

void CreatureHitComponent::OnBeAttack(FrameResult& result) {
    auto& pending = onBeAttackResultList;
    // A projectile that strikes repeatedly may deliver a hit that is still queued.
    if (std::ranges::find(pending, &result) == pending.end()) {
        // Keeps the queue sorted by Index, with equal ones in order of arrival: 3 goes between 2
        // and 5. Thus one pass below can apply 3 and then 5, which was waiting for it.
        const auto later = std::ranges::find_if(
            pending, [&](const FrameResult* each) { return each->Index > result.Index; });
        pending.insert(later, &result);
    }
    std::erase_if(pending, [this](FrameResult* each) {
        if (each->Caster->IsDead()) {
            creature.Battle->Results.Release(*each);
            return true;
        }
        // A hit that isn't next stays queued until another call of OnBeAttack. A true answer also
        // uses up the caster's entry for this hit, so the hit must be applied now.
        if (!each->Caster->Skills->CanApplyFrameResult(creature, each->Index)) return false;
        DoOnBeAttack(*each);
        return true;
    });
}

// Each path ends with Release, after which the result must not be used. The buffs in Otherbuffs
// are added even if the hit misses or does no damage.
void CreatureHitComponent::DoOnBeAttack(FrameResult& result) {
    Creature& caster = *result.Caster;
    Battle& battle = *creature.Battle;
    for (const int id : result.Otherbuffs) battle.AddBuffReSelected(caster, id);

    constexpr int WithoutDamage = 1;
    if (result.SkillFrameProto->type == WithoutDamage) {
        if (result.IsLastFrame) creature.Skills->CommonGainAnger();
        battle.Results.Release(result);
        return;
    }
    BattleDmgHelper::calSkillDamage(caster, creature, result);
    // A miss skips the target's buffs, the hurt state and OnBeAttack, but still goes through the
    // damage calls below.
    if (!result.IsMissed()) {
        for (const int id : result.TargetBuffs) creature.Buffs->AddBuff(id, &caster);
        HandleHurtShow(result);
        creature.Effects->OnBeAttack(result);
    }
    battle.Shown.ShowHit(creature, result.SkillFrameProto->be_attack_effect, result.DamagePartList);
    const int element = result.SkillFrameProto->dmg_eletype;
    if (result.DamagePartList.empty()) {
        BattleDmgHelper::CreateDmg(creature, &caster, result.DamageType, result.Damage, element);
    } else {
        ApplyToParts(result);
    }
    for (const DmgData& other : result.SubDmgDataList)
        BattleDmgHelper::CreateDmg(*other.DmgTarget, other.DmgCaster, other.DmgType, other.DmgValue, element);
    if (!creature.IsDead() && !result.IsAddSkillComand) creature.Effects->OnAfterBeAttack(result);
    if (result.IsLastFrame) creature.Skills->CommonGainAnger();
    battle.Results.Release(result);
}

void CreatureHitComponent::HandleHurtShow(const FrameResult& result) {
    creature.Battle->Shown.Hurt(creature, result.DamagePartList);
    creature.State->Run(OrderTypeDefine::HURT);
}

// Each part takes the full damage, and the boss takes it once per part.
void CreatureHitComponent::ApplyToParts(const FrameResult& result) {
    std::vector<int> fallen;
    // The reference is needed: isEndPart compares addresses, and a copy would never be at the
    // address of the last element.
    for (const int& part : result.DamagePartList) {
        UIDmgStruct dmg{.Target = &creature,
                        .Damage = result.Damage,
                        .type = result.DamageType,
                        .part = part,
                        .eleType = result.SkillFrameProto->dmg_eletype,
                        .isEndPart = &part == &result.DamagePartList.back()};
        // Only the last part can trigger death. With 100 HP, 60 damage and two parts, the boss has
        // 40 left after the first and dies on the second.
        if (OnApplyDamage(dmg)) fallen.push_back(part);
    }
    if (!fallen.empty()) OnBossPartDead(fallen);
    result.Caster->Count.Add(result.DamageType, result.Damage);
}

void CreatureHitComponent::OnBossPartDead(const std::vector<int>& parts) {
    for (const int part : parts) {
        if (creature.Break) creature.Break->ReduceByPartDead(part);
    }
    for (const int part : parts) creature.Battle->Shown.BreakPart(creature, part);
    creature.Battle->Watcher.OnPartsDead(creature, parts);
}

// Damage to a part lowers the health of the part and also that of the unit. Effects run first
// because they may change dmg, and the lambda below reads the changed amount.
bool CreatureHitComponent::OnApplyDamage(UIDmgStruct& dmg) {
    // Both guards last until the function returns, so damage that effects or the watcher cause in
    // turn happens inside them.
    const Cascade::Step ending(creature.Battle->Records), endless(creature.Battle->Answers);
    creature.Effects->OnApplyDamage(dmg);
    CreatureNumbers& data = creature.Data;
    // Keeps the result between 0 and the maximum: 30 of 100 becomes 0 after 50 damage, and 100
    // after -90.
    const auto after = [&dmg](std::int64_t health, std::int64_t maximum) {
        const std::int64_t left = Subtract(health, dmg.Damage);
        return left < 0 ? 0 : std::min(left, maximum);
    };
    bool fallen = false;
    if (dmg.part != BattleDefine::SELF) {
        const std::int64_t left = after(data.GetPartHp(dmg.part), data.GetPartMaxHp(dmg.part));
        data.UpdatePartHp(dmg.part, left);
        fallen = left < 1;
    }
    const std::int64_t left = after(data.GetByKey(AttrKeyDefine::HP), data.GetByKey(AttrKeyDefine::MAX_HP));
    data.Update(AttrKeyDefine::HP, left);
    creature.Battle->Watcher.OnDamage(dmg);
    // The unit dies even if an effect has healed it since.
    if (left < 1 && dmg.isEndPart) OnDead();
    return fallen;
}

void CreatureHitComponent::OnDead() {
    // Damage caused while the watcher ran may already have killed the unit; its death is handled
    // once.
    if (creature.IsDead()) return;
    creature.Die();
    // Ends the skill in progress, so that it handles no more key frames.
    creature.Skills->Stop();
    Battle& battle = *creature.Battle;
    battle.Logic.OnCreatureDead(creature);
    battle.Watcher.OnDead(creature);
    creature.State->Run(OrderTypeDefine::DEAD);
}

}  // namespace Hotfix
