#pragma once

#include "Hotfix/Battle/BattleRecords.h"

namespace Hotfix {

// How much a hit or a heal is. The server computes the same to the last unit: the mix of single, double and
// whole numbers, and the order of the steps, are part of the result. All rates are per mille.
class BattleDmgHelper {
public:
    // Health and attack with their multipliers; for speed, how much faster than all units together.
    static double GetBattleBaseAttrValue(int key, const Creature& unit);
    // Of AC the target's defence, of CR the chance of a critical hit, of EV that of a miss.
    static std::int64_t GetBattleVSAttrValue(int key, const Creature& attacker, const Creature& defender);

    // One hit of a skill. Draws for the miss and, unless it missed, for the critical hit.
    static void calSkillDamage(Creature& caster, Creature& target, FrameResult& result);
    // What an effect does, at once. No draw.
    static void CreateEleDmg(Creature& caster, Creature& target, int dmgRate, int dmgValue, int eleType);
    // A heal, which is a damage below 0. Everything is the caster's, and one draw makes it critical.
    static std::int64_t CalcCureValue(Creature& caster, int rate);

    // How damage and heals reach a unit. Without a caster, or before the unit is ready, nothing lands.
    static void CreateDmg(Creature& unit, Creature* caster, int type, std::int64_t value, int eleType = 0);

private:
    static bool IsMiss(Creature& caster, const Creature& target, FrameResult& result);
    static int GetEleFix(Creature& caster, int element, std::int64_t targetElement);
    static int GetDecrKeyByEleType(int element);
};

}  // namespace Hotfix
