#pragma once

#include <cstdint>
#include <memory>

#include "Hotfix/Config/Rows/Battle.h"

namespace Hotfix {

class BattleBuff;
class BattleCondition;
class Creature;
struct FrameResult;
struct UIDmgStruct;

// The kinds of effects.
struct BattleEffectDefine {
    static constexpr int ATTR_VALUE_CHANGE = 1;
    static constexpr int CURE = 2;
    static constexpr int ATTACK_BACK = 3;
    static constexpr int THRON = 4;
    static constexpr int STUN = 5;
    static constexpr int DOT = 6;
    static constexpr int ATTR_VALUE_CHANGE_PERSISTENT = 7;
    static constexpr int SHIELD = 8;
    static constexpr int TAUNT = 9;
    static constexpr int ADD_BUFF_ROUND_START = 10;
    static constexpr int ATTACK_ADD_BUFF = 11;
    static constexpr int HOT = 12;
    static constexpr int IMMUNITY = 13;
    static constexpr int ATTR_STEAL = 14;
    static constexpr int ADD_BUFF_ROUND_OVER = 15;
    static constexpr int SILENCE = 16;
    static constexpr int PETRIFIED = 17;
    static constexpr int DISPEL = 18;
    static constexpr int BONUS_DMG = 19;
    static constexpr int ADD_BUFF_AFTER_BE_ATTACK = 20;
    static constexpr int ADD_BUFF_AFTER_DEAD = 21;
    static constexpr int DMG = 22;
    static constexpr int BEATTACK_ADD_BUFF = 23;
    static constexpr int HP_CHANGED_ADD_BUFF = 24;
    static constexpr int COUNT = 25;
};

// Actions that effects can block.
struct BattleActionDefine {
    static constexpr int USE_ULTI_SKILL = 1;
    static constexpr int USE_NORMAL_SKILL = 2;
    static constexpr int USE_SKILL = 3;
    static constexpr int PASSIVE_TRIGGER_EFFECT = 4;
};

// What an effect belongs to.
struct EffectOrigin {
    const battle_effect_proto& proto;
    Creature& creature;  // the holder
    Creature* caster;    // null for buffs that a unit has at the start
    BattleBuff& carrierBuff;
    const BattleCondition& condition;
};

// An effect of a buff, applied to the buff's holder. The battle owns it until the end.
class BattleBaseEffect {
public:
    // Returns null if there is no such kind.
    static std::unique_ptr<BattleBaseEffect> Create(const EffectOrigin& origin);
    explicit BattleBaseEffect(const EffectOrigin& origin) : of(origin) {}
    virtual ~BattleBaseEffect() = default;
    BattleBaseEffect(const BattleBaseEffect&) = delete;

    int EffectType() const { return of.proto.type; }
    bool CanTrigger();

    virtual void OnAwake() {}  // called whatever the condition says
    virtual void OnRemoved() {}
    virtual void OnStartRound() {}
    virtual void OnRoundOver() {}
    virtual void OnBeAttack(FrameResult&) {}  // before the damage is applied
    virtual void OnApplyDamage(UIDmgStruct&) {}
    virtual void OnAfterBeAttack(FrameResult&) {}
    virtual void OnAfterAttack() {}
    virtual void OnHpChanged() {}
    virtual void OnFrameResult(FrameResult&) {}  // of the holder's own attack
    virtual Creature* OnChooseTarget() const { return nullptr; }

protected:
    const EffectOrigin of;

private:
    enum class Passive { Unknown, Yes, No } passive = Passive::Unknown;
};

}  // namespace Hotfix
