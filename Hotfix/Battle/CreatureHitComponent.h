#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// What happens to a unit that is hit. A unit gets it last, once its own passive buffs are on it.
class CreatureHitComponent {
public:
    explicit CreatureHitComponent(Creature& unit) : creature(unit) {}

    // A key frame reaches the unit. The hits of one attacker land in the order of its key frames, so one that
    // flies slowly makes the later ones wait.
    void OnBeAttack(FrameResult& result);
    // Whether it broke a part. Effects may change the number first.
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
