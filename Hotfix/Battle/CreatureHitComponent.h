#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// Applies hits to a unit. Created last, when the unit's own passive buffs are active.
class CreatureHitComponent {
public:
    explicit CreatureHitComponent(Creature& unit) : creature(unit) {}

    // Called when a key frame's hit reaches the unit. The hits of one attacker are applied in the order of
    // its key frames: a slow projectile delays the later ones.
    void OnBeAttack(FrameResult& result);
    // Applies damage, which effects may modify first. Returns true if it broke a part.
    bool OnApplyDamage(UIDmgStruct& dmg);

private:
    void DoOnBeAttack(FrameResult& result);
    void HandleHurtShow(const FrameResult& result);
    void ApplyToParts(const FrameResult& result);
    void OnBossPartDead(const std::vector<int>& parts);
    void OnDead();

    Creature& creature;
    std::vector<FrameResult*> onBeAttackResultList;
};

}  // namespace Hotfix
