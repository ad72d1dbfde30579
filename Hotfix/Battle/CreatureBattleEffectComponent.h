#pragma once

#include <array>
#include <utility>
#include <vector>

#include "Hotfix/Battle/BattleBaseEffect.h"

namespace Hotfix {

// The effects at work on one unit, in the order in which they came. The rules call it at fixed moments, and
// it passes each call to every effect whose condition holds. All conditions are asked, also of effects that
// do nothing at that moment: they may draw and count.
class CreatureBattleEffectComponent {
public:
    explicit CreatureBattleEffectComponent(Creature& unit) : creature(unit) {}

    // None, with a line in the log, when the tables lack the effect or its kind.
    BattleBaseEffect* CreateBattleEffect(int effectid, Creature* caster, BattleBuff& buff);
    void RemoveBattleEffect(BattleBaseEffect* effect);

    // Whether the unit has one, be its condition true or not.
    bool HasEffectType(int type) const { return counts[static_cast<std::size_t>(type)] > 0; }
    bool HasActionLimtiEffect(int actionDefine) const;
    // Whether it is kept from leaving a controlled state.
    bool HasChangeStateLimitEffect() const;

    bool CanTrigger(const battle_effect_proto& row, int key, bool isFromPassiveSkill);
    // Whether the key has been counted less often than that in this battle. If so, counts it once more.
    bool CountTrigger(int key, int limit);

    // At the start of the battle, and at the start and the end of a big round. No kind acts then.
    void OnBigRoundChange();
    void OnStartRound();
    void OnRoundOver();
    void OnBeAttack(FrameResult& result);
    void OnApplyDamage(UIDmgStruct& dmg);
    void OnAfterBeAttack(FrameResult& result);
    void OnAfterAttack();
    void OnHpChanged();
    void OnFrameResult(FrameResult& result);
    // Whom the last effect makes the unit attack, or none. No condition is asked.
    Creature* OnChooseTarget() const;

private:
    template <class Hook>
    void ForeachEffectList(const Hook& hook);

    Creature& creature;
    std::vector<BattleBaseEffect*> effectList;
    std::array<int, BattleEffectDefine::COUNT> counts{};  // by kind
    std::vector<std::pair<int, int>> triggerCounts;
};

}  // namespace Hotfix
