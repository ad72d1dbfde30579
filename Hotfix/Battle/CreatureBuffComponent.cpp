/*
 * Adds, prolongs and removes a unit's buffs. AddBuff runs through the limits, the chance, the
 * unit's acceptance and the rule for repeated buffs before Create starts the effects and lists the
 * buff. Effects can add or remove buffs while this happens, so the code marks a buff as disposed
 * early and checks that mark again after each effect. Expired buffs are collected by UpdateRound
 * and leave through RemoveBuff, too.
 */
#include "Hotfix/Battle/CreatureBuffComponent.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleDmgHelper.h"
#include "Hotfix/Battle/BossBreakComponent.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureRoundComponent.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

bool CreatureBuffComponent::HasBuff(int buffid) const {
    return std::ranges::any_of(buffList, [buffid](const auto* buff) { return buff->Buffid() == buffid; });
}

bool CreatureBuffComponent::HasBuffWithFlag(int buffflag) const {
    return std::ranges::any_of(buffList,
                               [buffflag](const auto* buff) { return buff->Row.flag_type == buffflag; });
}

// Returns the new buff, or the existing one if that was kept or prolonged. Null means that nothing
// was added.
BattleBuff* CreatureBuffComponent::AddBuff(int buffid, Creature* caster) {
    if (creature.IsDead()) return nullptr;
    Battle& battle = *creature.Battle;
    // The step must stay open until the return, so that buffs added by this buff's effects count
    // as nested. The outermost call isn't counted itself and resets the count for its chain.
    const Cascade::Step step(battle.AddedBuffs);
    if (battle.AddedBuffs.IsInside() && !battle.AddedBuffs.Count()) {
        if (battle.AddedBuffs.IsFirstWarning())
            Log::Error("buff " + std::to_string(buffid) + ": too many buffs add each other");
        return nullptr;
    }
    const buff_proto* row = battle.FindBuff(buffid);
    if (!row) return nullptr;
    // A draw up to buff_prob succeeds: with 300, a draw of 300 passes and 301 fails. The draw
    // comes first because CanAdd has effects of its own, which a failed chance must not cause. It
    // is also made for buffs that CanAdd then refuses.
    if (row->buff_prob < battle.Random(1000) || !CanAdd(*row)) return nullptr;

    const auto found = std::ranges::find(buffList, buffid, &BattleBuff::Buffid);
    BattleBuff* existing = found == buffList.end() ? nullptr : *found;
    if (existing) {
        switch (row->replace_type) {
            case BuffDefine::REPLACE_TYPE_NOT:
                return existing;
            case BuffDefine::REPLACE_TYPE_REPLACE_OLD:
                RemoveBuff(*existing);
                break;
            case BuffDefine::REPLACE_TYPE_REPLACE_SHORT:
                if (existing->Duration >= row->duration) return existing;
                break;
            // Only the duration grows, for instance from 3 to 5 with a row of 2; the effects
            // aren't started again.
            case BuffDefine::REPLACE_TYPE_ADD_DURATION:
                existing->Duration = Arithmetic::Add(existing->Duration, row->duration);
                return existing;
            default:
                break;
        }
    }
    // Checked after the cases above, so a full list still allows an existing buff to be prolonged
    // or replaced.
    if (!HasRoom()) return nullptr;
    return Create(*row, caster);
}

// Errors in the tables can make buffs add each other each turn. Without a limit there would soon be millions.
bool CreatureBuffComponent::HasRoom() {
    constexpr std::size_t MostBuffs = 100;
    if (buffList.size() < MostBuffs) return true;
    if (!std::exchange(hasBeenFull, true)) Log::Error("battle: " + creature.SId() + " has too many buffs");
    return false;
}

bool CreatureBuffComponent::AcceptsType(int type) const {
    if (type == BuffDefine::BUFF_TYPE_BOSS_CONTROL) return creature.IsBoss();
    if (type == BuffDefine::BUFF_TYPE_CONTROL) return !creature.IsBoss();
    return true;
}

// More than a question: it can record an immunity entry and reduce a boss's break bar. Call it
// only when the buff is about to be added.
bool CreatureBuffComponent::CanAdd(const buff_proto& row) {
    if (!AcceptsType(row.type)) return false;
    if (row.type != BuffDefine::BUFF_TYPE_BUFF &&
        creature.Effects->HasEffectType(BattleEffectDefine::IMMUNITY)) {
        BattleDmgHelper::CreateDmg(creature, &creature, BattleDefine::DMG_TYPE_IMMUNITY, 0);
        return false;
    }
    // Only rows with effect_con 1 have their effects' conditions checked beforehand, and only
    // these reduce the break bar here.
    if (row.effect_con != 1) return true;
    for (const int id : row.add_effect) {
        const auto* effect = creature.Battle->Tables.Get<battle_effect_proto>(id);
        if (!effect) continue;
        // Here the counter's key is the effect's id; for active effects it is their kind.
        if (!creature.Effects->CanTrigger(*effect, effect->Id, false)) return false;
        if (creature.Break) creature.Break->ReduceByBattleEffect(effect->type);
    }
    return true;
}

BattleBuff* CreatureBuffComponent::Create(const buff_proto& row, Creature* caster) {
    Battle& battle = *creature.Battle;
    BattleBuff& buff = battle.NewBuff(row, creature, creature.Round->RoundNum());
    battle.Shown.ShowBuff(buff);
    // The effects start before the buff is added to the list.
    for (const int id : row.add_effect) {
        // The result can be null if the tables lack the effect. It is stored all the same, as
        // RemoveBattleEffect accepts null.
        BattleBaseEffect* effect = creature.Effects->CreateBattleEffect(id, caster, buff);
        if (buff.IsDisposed) {  // ended by one of its own effects
            // RemoveBuff has already removed the effects stored earlier. This one wasn't in
            // buff.Effects yet, so it has to be removed separately.
            creature.Effects->RemoveBattleEffect(effect);
            return nullptr;
        }
        buff.Effects.push_back(effect);
    }
    buffList.push_back(&buff);
    battle.Watcher.OnBuffChanged(creature, buff);
    return &buff;
}

// The buff leaves the list and is marked before its effects end. If one of them tries to remove
// the same buff again, that call returns at once, and HasBuff no longer finds this instance.
void CreatureBuffComponent::RemoveBuff(BattleBuff& buff) {
    if (buff.IsDisposed) return;
    std::erase(buffList, &buff);
    buff.IsDisposed = true;
    creature.Battle->Shown.RemoveBuff(buff);
    for (std::size_t i = 0; i < buff.Effects.size(); ++i)
        creature.Effects->RemoveBattleEffect(buff.Effects[i]);
    buff.Effects.clear();
    creature.Battle->Watcher.OnBuffChanged(creature, buff);
}

void CreatureBuffComponent::RemoveBuffs(int type) {
    // Works on a copy, since RemoveBuff changes buffList. A buff that another one's removal has
    // already ended is still in the copy, so its object must remain readable; RemoveBuff then
    // ignores it.
    const std::vector<BattleBuff*> all = buffList;
    for (BattleBuff* buff : all) {
        if (buff->Row.type == type) RemoveBuff(*buff);
    }
}

void CreatureBuffComponent::UpdateRound(int roundNum) {
    // Expired buffs are gathered first, because removing them inside the loop would invalidate its
    // iterators.
    std::vector<BattleBuff*> over;
    for (BattleBuff* buff : buffList) {
        if (!buff->UpdateRoundNum(roundNum)) over.push_back(buff);
    }
    for (BattleBuff* buff : over) RemoveBuff(*buff);
}

}  // namespace Hotfix
