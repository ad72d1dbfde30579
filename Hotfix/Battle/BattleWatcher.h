#pragma once

#include <cstdint>
#include <vector>

namespace Hotfix {

class BattleBuff;
class Creature;
struct UIDmgStruct;

// Hears what happens in a battle, in the middle of it, and changes nothing. This one doesn't care.
class BattleWatcher {
public:
    virtual ~BattleWatcher() = default;

    virtual void OnNumbers(Creature&, int /*key*/, std::int64_t /*old*/) {}
    virtual void OnDamage(const UIDmgStruct&) {}
    virtual void OnBuffChanged(Creature&, const BattleBuff&) {}  // added or removed
    virtual void OnDead(Creature&) {}
    virtual void OnDeadFin(Creature&) {}
    virtual void OnPartsDead(Creature&, const std::vector<int>& /*parts*/) {}
    virtual void OnBreak(Creature&) {}
    virtual void OnBreakFin(Creature&) {}
    virtual void OnBigRound(int /*number*/) {}
    virtual void OnRoleRound(Creature&, int /*number*/) {}
    // Of ultimate skills.
    virtual void OnUseSkill(int /*skill*/, Creature&) {}
    virtual void OnUseSkillFinish(int /*skill*/, Creature&) {}
    // A turn is over and the next is about to be taken, or the last one is over. Before the first turn, too.
    virtual void OnTurnOver() {}
};

}  // namespace Hotfix
