#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "Hotfix/Config/Rows/Battle.h"

namespace Hotfix {

class BattleBuff;
class BattleVitro;
class Creature;
struct BattleTarget;

// Displays a battle. The rules call it for everything that takes time, and pass the duration. They count that
// time in their own frames (Battle::Frame) and continue afterwards, whether anything was played or not. So a
// battle has the same turns and random numbers with and without graphics and at every speed.
//
// This base class shows nothing. Subclasses may read the units, but must not change them. Milliseconds refer
// to the engine's clock, which runs slower after a boss break.
class Stage {
public:
    virtual ~Stage() = default;

    // Actions are states of the unit's animator: "attack", "hit", "die". "idle" and "stun" loop until the
    // next action. When "hit" or "limb" ends, call unit.State->OnActionOver().
    virtual void Act(Creature&, std::string_view /*action*/) {}

    // The unit rushes to its target and stops at this distance, or walks back to its own position. It may be
    // there already.
    virtual void Rush(Creature&, const BattleTarget&, int /*distance*/, int /*milliseconds*/) {}
    virtual void WalkBack(Creature&, int /*milliseconds*/) {}
    virtual void Halt(Creature&) {}  // it died on the way

    // Shows an effect_proto at the unit, 0 for none. `parts` are the parts of a boss that were hit, or empty.
    virtual void ShowEffect(Creature&, int /*effectId*/) {}
    virtual void ShowHit(Creature&, int /*effectId*/, const std::vector<int>& /*parts*/) {}
    virtual void Hurt(Creature&, const std::vector<int>& /*parts*/) {}
    virtual void BreakPart(Creature&, int /*part*/) {}

    // Shows a projectile as its vitro_proto says, until RemoveVitro.
    virtual void ShowVitro(const BattleVitro&) {}
    virtual void RemoveVitro(const BattleVitro&) {}
    // Shows the buff's effect_id while the buff is active, but not on bosses.
    virtual void ShowBuff(const BattleBuff&) {}
    virtual void RemoveBuff(const BattleBuff&) {}

    // Starts slow motion, a camera shake or a black room. Each start has its own number and one end.
    virtual void StartFeature(int /*number*/, const battle_feature_proto&, Creature& /*caster*/,
                              const std::vector<Creature*>& /*targets*/) {}
    virtual void EndFeature(int /*number*/) {}

    // Plays a dialogue: 2 before each turn, 3 with the acting unit. The battle stops until `then` is called.
    // Don't call it after the stage's destruction.
    virtual void PlayStory(int /*story*/, Creature*, const std::function<void()>& then) { then(); }
};

}  // namespace Hotfix
