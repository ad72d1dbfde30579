#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// Computes damage and heals. The server computes exactly the same values: the mix of float, double and
// integers, and the order of the steps, are part of the result. All rates are per mille.
class BattleDmgHelper {
public:
    // Returns health or attack with its multiplier; for speed, how much faster than average the unit is.
    static double GetBattleBaseAttrValue(int key, const Creature& unit);
    // For AC returns the target's defence, for CR the chance of a critical hit, for EV the chance of a miss.
    static std::int64_t GetBattleVSAttrValue(int key, const Creature& attacker, const Creature& defender);

    // Computes one hit of a skill. Draws a random number for a miss and, if it hits, one for a critical hit.
    static void calSkillDamage(Creature& caster, Creature& target, FrameResult& result);
    // Applies the damage of an effect immediately. Draws no random numbers.
    static void CreateEleDmg(Creature& caster, Creature& target, int dmgRate, int dmgValue, int eleType);
    // Returns a heal as negative damage. Uses only the caster's attributes. Draws once, for a critical heal.
    static std::int64_t CalcCureValue(Creature& caster, int rate);

    // Applies damage or a heal to a unit. Does nothing without a caster, or before the unit is set up.
    static void CreateDmg(Creature& unit, Creature* caster, int type, std::int64_t value, int eleType = 0);

private:
    static bool IsMiss(Creature& caster, const Creature& target, FrameResult& result);
    static int GetEleFix(Creature& caster, int element, std::int64_t targetElement);
    static int GetDecrKeyByEleType(int element);
};

}  // namespace Hotfix
