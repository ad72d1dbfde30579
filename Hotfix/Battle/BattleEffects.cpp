// The classes of all kinds of effects. Brackets show the row's `values`. A row with too few values creates an
// effect that does nothing, but counts as present.

#include <span>

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleBaseEffect.h"
#include "Hotfix/Battle/BattleDmgHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureBuffComponent.h"
#include "Hotfix/Battle/CreatureStateComponent.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {

std::int64_t Scale(std::int64_t value, std::int64_t perMille) {
    return Round(ToFloat(Multiply(value, perMille)) / 1000.0f);
}

class Effect : public BattleBaseEffect {
public:
    using BattleBaseEffect::BattleBaseEffect;

protected:
    int Value(std::size_t place) const { return of.proto.values[place]; }
    static bool Lives(const Creature* unit) { return unit && !unit->IsDead(); }
    void AddBuffsReSelected(Creature* caster) const {
        if (!caster) return;
        for (const int id : of.proto.values) caster->Battle->AddBuffReSelected(*caster, id);
    }
    void CureHolder() const {
        if (!of.caster) return;
        BattleDmgHelper::CreateDmg(of.creature, of.caster, BattleDefine::DMG_TYPE_CURE,
                                   BattleDmgHelper::CalcCureValue(*of.caster, Value(0)));
    }
    void HurtHolder() const {
        if (of.caster) BattleDmgHelper::CreateEleDmg(*of.caster, of.creature, Value(0), Value(1), Value(2));
    }
};

// [reapply each turn, then key, amount, amount for bosses, …]
class AttrValueChange final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 4;

private:
    void OnAwake() override { Apply(); }
    void OnStartRound() override {
        if (Value(0) != 0) Apply();
    }
    void OnRemoved() override {
        of.creature.Data.RemoveAddAttr({of.proto.values.begin() + 1, of.proto.values.end()});
    }
    void Apply() {
        for (std::size_t i = 1; i + 2 < of.proto.values.size(); i += 3)
            of.creature.Data.UpdateAdd(Value(i), Value(of.creature.IsBoss() ? i + 2 : i + 1));
    }
};

// [rate]
class Cure final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 1;

private:
    void OnAwake() override { CureHolder(); }
};

// [damage of the holder's counterattacks, per mille]. The counterattacks are commands of the server.
class AttackBack final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 1;

private:
    void OnFrameResult(FrameResult& result) override {
        if (result.IsAddSkillComand) result.Init(Scale(result.Damage, Value(0)));
    }
};

// [per mille of the damage taken]: damages the holder itself.
class Thorn final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 1;

private:
    void OnAfterBeAttack(FrameResult& result) override {
        BattleDmgHelper::CreateDmg(of.creature, of.caster, BattleDefine::DMG_TYPE_THORN,
                                   std::max<std::int64_t>(1, Scale(result.Damage, Value(0))));
    }
};

// Stun and petrify.
template <int Order>
class Control final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAwake() override { Run(Order); }
    void OnRemoved() override { Run(OrderTypeDefine::BE_CONTROL_FIN); }
    void Run(int order) const {
        if (Lives(&of.creature)) of.creature.State->Run(order);
    }
};

// [rate, amount, element]: damages the holder at the start of each of its turns.
class Dot final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 3;

private:
    void OnStartRound() override { HurtHolder(); }
};

// [key, amount, amount for bosses]: changes an attribute permanently whenever the holder is hit.
class AttrChangePersistent final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 3;

private:
    void OnBeAttack(FrameResult& result) override {
        result.Target->Data.AddValue(Value(0), Value(result.Target->IsBoss() ? 2 : 1));
    }
};

// [per mille of the holder's attack, amount]: absorbs damage up to the sum of both.
class Shield final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 2;

private:
    void OnAwake() override {
        const std::int64_t attack = of.creature.Data.GetByKey(AttrKeyDefine::ATK);
        shieldValue = ToLong(ToFloat(Multiply<std::int64_t>(attack, Value(0))) / 1000.0f +
                             static_cast<float>(Value(1)));
    }
    void OnApplyDamage(UIDmgStruct& dmg) override {
        if (dmg.type == BattleDefine::DMG_TYPE_CURE) return;
        const std::int64_t damage = dmg.Damage;
        dmg.Damage = std::max<std::int64_t>(0, Subtract(damage, shieldValue));
        shieldValue = Subtract(shieldValue, damage);
        if (shieldValue < 1) of.creature.Buffs->RemoveBuff(of.carrierBuff);
    }

    std::int64_t shieldValue = 0;
};

class Taunt final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAwake() override { of.creature.State->Run(OrderTypeDefine::TAUNT); }
    Creature* OnChooseTarget() const override { return Lives(of.caster) ? of.caster : nullptr; }
};

// The values of the next four are buff ids.
class AddBuffRoundStart final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAwake() override { AddBuffsReSelected(of.caster); }
    void OnStartRound() override { AddBuffsReSelected(of.caster); }
};

class AttackAddBuff final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAfterAttack() override { AddBuffsReSelected(&of.creature); }
};

class AddBuffRoundOver final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAwake() override { AddBuffsReSelected(&of.creature); }
    void OnRoundOver() override { AddBuffsReSelected(&of.creature); }
};

class HpChangedAddBuff final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnHpChanged() override { AddBuffsReSelected(&of.creature); }
};

// [rate]: heals the holder at the end of each of its turns.
class Hot final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 1;

private:
    void OnRoundOver() override {
        if (Lives(of.caster)) CureHolder();
    }
};

// Cancels damage and heals. Reports each one by an IMMUNITY record, which passes through the unit's effects,
// too, this one included, until the condition fails. If it can't fail, the effect ignores its own records.
class Immunity final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnApplyDamage(UIDmgStruct& dmg) override {
        dmg.Damage = 0;
        Battle& battle = *of.creature.Battle;
        if (of.condition.CanEnd() ? !battle.Records.Count() : answers || !battle.Answers.Count()) return;
        answers = true;
        BattleDmgHelper::CreateDmg(of.creature, of.caster, BattleDefine::DMG_TYPE_IMMUNITY, 0);
        answers = false;
    }

    bool answers = false;
};

// [repeat each turn, key, amount, per mille of the holder's initial value, per mille of that for the caster]
class AttrSteal final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 5;

private:
    void OnAwake() override { targetAttrValue = of.creature.Data.GetByKey(Value(1)); }
    void OnStartRound() override {
        if (isTriggered && Value(0) == 0) return;
        isTriggered = true;
        const float wanted = static_cast<float>(Value(2)) +
                             ToFloat(Multiply<std::int64_t>(targetAttrValue, Value(3))) / 1000.0f;
        changeValue = Round(std::min(ToFloat(targetAttrValue), wanted));
        transValue = Scale(changeValue, Value(4));
        Move(changeValue, transValue);
    }
    void OnRemoved() override {
        if (AttrKeyDefine::IsRestored(Value(1)))
            Move(Subtract<std::int64_t>(0, changeValue), Subtract<std::int64_t>(0, transValue));
    }
    void Move(std::int64_t taken, std::int64_t given) const {
        if (Lives(&of.creature)) of.creature.Data.AddValue(Value(1), Subtract<std::int64_t>(0, taken));
        if (Lives(of.caster)) of.caster->Data.AddValue(Value(1), given);
    }

    std::int64_t targetAttrValue = 0, changeValue = 0, transValue = 0;
    bool isTriggered = false;
};

// [type of the buffs to remove]
class Dispel final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 1;

private:
    void OnAwake() override { of.creature.Buffs->RemoveBuffs(Value(0)); }
};

// [per mille]: increases the damage of hits by the unit that cast the effect.
class BonusDmg final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 1;

private:
    void OnBeAttack(FrameResult& result) override {
        if (!of.caster || result.Caster->Rank != of.caster->Rank) return;
        result.Damage = std::max<std::int64_t>(0, Add(result.Damage, Scale(result.InitDamage, Value(0))));
    }
};

// Buff ids. The attacker gets them, even if a buff selects its own targets.
class AddBuffAfterBeAttack final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAfterBeAttack(FrameResult& result) override {
        for (const int id : of.proto.values) result.Caster->Buffs->AddBuff(id, &of.creature);
    }
};

// Buff ids. The attacker gets them, or the targets that a buff selects itself.
class BeAttackAddBuff final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 0;

private:
    void OnAfterBeAttack(FrameResult& result) override {
        if (result.Target->IsDead()) return;
        for (const int id : of.proto.values) of.creature.Battle->AddBuff(of.creature, *result.Caster, id);
    }
};

// [rate, amount, element]: damages the holder once.
class Dmg final : public Effect {
public:
    using Effect::Effect;
    static constexpr std::size_t Values = 3;

private:
    void OnAwake() override { HurtHolder(); }
};

template <class Kind>
std::unique_ptr<BattleBaseEffect> Make(const EffectOrigin& origin) {
    if (origin.proto.values.size() < Kind::Values) return std::make_unique<BattleBaseEffect>(origin);
    return std::make_unique<Kind>(origin);
}

}  // namespace

std::unique_ptr<BattleBaseEffect> BattleBaseEffect::Create(const EffectOrigin& origin) {
    switch (origin.proto.type) {
        case BattleEffectDefine::ATTR_VALUE_CHANGE:
            return Make<AttrValueChange>(origin);
        case BattleEffectDefine::CURE:
            return Make<Cure>(origin);
        case BattleEffectDefine::ATTACK_BACK:
            return Make<AttackBack>(origin);
        case BattleEffectDefine::THRON:
            return Make<Thorn>(origin);
        case BattleEffectDefine::STUN:
            return Make<Control<OrderTypeDefine::STUN>>(origin);
        case BattleEffectDefine::DOT:
            return Make<Dot>(origin);
        case BattleEffectDefine::ATTR_VALUE_CHANGE_PERSISTENT:
            return Make<AttrChangePersistent>(origin);
        case BattleEffectDefine::SHIELD:
            return Make<Shield>(origin);
        case BattleEffectDefine::TAUNT:
            return Make<Taunt>(origin);
        case BattleEffectDefine::ADD_BUFF_ROUND_START:
            return Make<AddBuffRoundStart>(origin);
        case BattleEffectDefine::ATTACK_ADD_BUFF:
            return Make<AttackAddBuff>(origin);
        case BattleEffectDefine::HOT:
            return Make<Hot>(origin);
        case BattleEffectDefine::IMMUNITY:
            return Make<Immunity>(origin);
        case BattleEffectDefine::ATTR_STEAL:
            return Make<AttrSteal>(origin);
        case BattleEffectDefine::ADD_BUFF_ROUND_OVER:
            return Make<AddBuffRoundOver>(origin);
        case BattleEffectDefine::PETRIFIED:
            return Make<Control<OrderTypeDefine::PETRIFIED>>(origin);
        case BattleEffectDefine::DISPEL:
            return Make<Dispel>(origin);
        case BattleEffectDefine::BONUS_DMG:
            return Make<BonusDmg>(origin);
        case BattleEffectDefine::ADD_BUFF_AFTER_BE_ATTACK:
            return Make<AddBuffAfterBeAttack>(origin);
        case BattleEffectDefine::DMG:
            return Make<Dmg>(origin);
        case BattleEffectDefine::BEATTACK_ADD_BUFF:
            return Make<BeAttackAddBuff>(origin);
        case BattleEffectDefine::HP_CHANGED_ADD_BUFF:
            return Make<HpChangedAddBuff>(origin);
        // Silence only has to be present. Buffs after death never come: a dead unit's effects don't run.
        case BattleEffectDefine::SILENCE:
        case BattleEffectDefine::ADD_BUFF_AFTER_DEAD:
            return std::make_unique<BattleBaseEffect>(origin);
        default:
            return nullptr;
    }
}

}  // namespace Hotfix
