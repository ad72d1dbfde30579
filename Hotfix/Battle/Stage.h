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

// Where a battle can be seen. The rules ask it for whatever takes time, and say how long that is: they count
// it in frames of their own (Battle::Frame) and go on when it is over, whether anybody plays it or not. So a
// battle has the same turns and draws with and without a picture and at every speed.
//
// This one shows nothing. A stage with pictures overrides what it plays. It may read the units, and changes
// nothing about them. Milliseconds are those of the engine's clock, which is slower after a boss break.
class Stage {
public:
    virtual ~Stage() = default;

    // Actions are states of the unit's animator: "attack", "hit", "die". "idle" and "stun" go on until the
    // next. When "hit" or "limb" is over, tell unit.State->OnActionOver().
    virtual void Act(Creature&, std::string_view /*action*/) {}

    // The unit rushes to its target and stops at this distance, or back to its own place. It may already be
    // there.
    virtual void Rush(Creature&, const BattleTarget&, int /*distance*/, int /*milliseconds*/) {}
    virtual void WalkBack(Creature&, int /*milliseconds*/) {}
    virtual void Halt(Creature&) {}  // it died on its way

    // An effect_proto at the unit, 0 for none. `parts` are those of a boss that are hit, or empty.
    virtual void ShowEffect(Creature&, int /*effectId*/) {}
    virtual void ShowHit(Creature&, int /*effectId*/, const std::vector<int>& /*parts*/) {}
    virtual void Hurt(Creature&, const std::vector<int>& /*parts*/) {}
    virtual void BreakPart(Creature&, int /*part*/) {}

    // It flies, or stays, by its vitro_proto, until RemoveVitro.
    virtual void ShowVitro(const BattleVitro&) {}
    virtual void RemoveVitro(const BattleVitro&) {}
    // What is seen of a buff while it lasts: its row's effect_id.
    virtual void ShowBuff(const BattleBuff&) {}
    virtual void RemoveBuff(const BattleBuff&) {}

    // Slow motion, a shaking camera, a black room. Each start has its own number, and ends once.
    virtual void StartFeature(int /*number*/, const battle_feature_proto&, Creature& /*caster*/,
                              const std::vector<Creature*>& /*targets*/) {}
    virtual void EndFeature(int /*number*/) {}

    // A dialogue that is due: 2 at each turn, 3 with the unit that acts. The battle stands still until `then`
    // is called, which must not happen once the stage has gone.
    virtual void PlayStory(int /*story*/, Creature*, const std::function<void()>& then) { then(); }
};

}  // namespace Hotfix
