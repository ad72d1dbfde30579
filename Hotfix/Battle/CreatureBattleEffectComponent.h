#pragma once

#include <array>
#include <utility>
#include <vector>

#include "Hotfix/Battle/BattleBaseEffect.h"

namespace Hotfix {

// The active effects of one unit, in the order in which they were added. The rules call these methods at
// fixed times, which call each effect whose condition holds. The conditions of all effects are evaluated,
// even if an effect ignores the call, because that may use random numbers and counters.
class CreatureBattleEffectComponent {
public:
    explicit CreatureBattleEffectComponent(Creature& unit) : creature(unit) {}

    // Returns null and logs an error if the tables lack the effect, or its kind doesn't exist.
    BattleBaseEffect* CreateBattleEffect(int effectid, Creature* caster, BattleBuff& buff);
    void RemoveBattleEffect(BattleBaseEffect* effect);

    // Returns true if the unit has such an effect, whether its condition holds or not.
    bool HasEffectType(int type) const { return counts[static_cast<std::size_t>(type)] > 0; }
    bool HasActionLimtiEffect(int actionDefine) const;
    // Returns true if the unit can't leave its controlled state yet.
    bool HasChangeStateLimitEffect() const;

    bool CanTrigger(const battle_effect_proto& row, int key, bool isFromPassiveSkill);
    // Returns false if `key` has been counted `limit` times in this battle. Otherwise counts it.
    bool CountTrigger(int key, int limit);

    // Only evaluates conditions. Called when the battle starts and when a big round starts or ends.
    void OnBigRoundChange();
    void OnStartRound();
    void OnRoundOver();
    void OnBeAttack(FrameResult& result);
    void OnApplyDamage(UIDmgStruct& dmg);
    void OnAfterBeAttack(FrameResult& result);
    void OnAfterAttack();
    void OnHpChanged();
    void OnFrameResult(FrameResult& result);
    // Returns the unit that the last effect forces this one to attack, or null. Ignores the condition.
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
