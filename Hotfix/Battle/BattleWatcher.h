#pragma once

#include <cstdint>
#include <vector>

namespace Hotfix {

class BattleBuff;
class Creature;
struct UIDmgStruct;

// Receives the events of a battle synchronously, and must not change it. This base class does nothing.
class BattleWatcher {
public:
    virtual ~BattleWatcher() = default;

    virtual void OnNumbers(Creature&, int /*key*/, std::int64_t /*old*/) {}
    virtual void OnDamage(const UIDmgStruct&) {}
    virtual void OnBuffChanged(Creature&, const BattleBuff&) {}  // added or removed
    virtual void OnDead(Creature&) {}
    virtual void OnPartsDead(Creature&, const std::vector<int>& /*parts*/) {}
    virtual void OnBreak(Creature&) {}
    virtual void OnBreakFin(Creature&) {}
    virtual void OnBigRound(int /*number*/) {}
    virtual void OnRoleRound(Creature&, int /*number*/) {}
    // For ultimate skills only.
    virtual void OnUseSkill(int /*skill*/, Creature&) {}
    virtual void OnUseSkillFinish(int /*skill*/, Creature&) {}
    // Called before the first turn and after each turn.
    virtual void OnTurnOver() {}
};

}  // namespace Hotfix
