/*
 * Turns attributes and rates into damage and heals. For skills, calSkillDamage decides on a miss,
 * then on a critical hit, and leaves the amounts in the FrameResult. Effects use CreateEleDmg or
 * CalcCureValue instead, and their amounts go through CreateDmg to the unit's Hits at once. Heals
 * are negative damage throughout. The draws come from the battle's shared generator, so an added,
 * dropped or reordered draw would shift the later ones.
 */
#include "Hotfix/Battle/BattleDmgHelper.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Battle/CreatureHitComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Arithmetic.h"

namespace Hotfix {

using namespace Arithmetic;

namespace {

std::int64_t AtLeastOne(std::int64_t value) { return std::max<std::int64_t>(1, value); }

// For example, 250 at a rate of 300 gives 75. The product becomes a float before the division, so
// large products lose their low digits.
std::int64_t PerMille(std::int64_t value, std::int64_t rate) {
    return Round(ToFloat(Multiply(value, rate)) / 1000.0f);
}

}  // namespace

double BattleDmgHelper::GetBattleBaseAttrValue(int key, const Creature& unit) {
    // The key of the multiplier is the attribute's key plus 2.
    const double value = static_cast<double>(unit.Data.GetByKey(key)) *
                         (static_cast<double>(unit.Data.GetByKey(key + 2)) / 1000.0);
    if (key != AttrKeyDefine::SPEED) return value;
    const BattleConstHelper& constants = unit.Battle->Const;
    // Avoids a division by zero while no average is set.
    if (constants.SpeedAvg == 0) return 0.0;
    const auto average = static_cast<double>(constants.SpeedAvg);
    // A speed of 150 at an average of 100 gives 0.5. Units slower than average get 0, not a
    // negative factor.
    return std::min(std::max((value - average) / average, 0.0), static_cast<double>(constants.SpeedCap));
}

std::int64_t BattleDmgHelper::GetBattleVSAttrValue(int key, const Creature& attacker,
                                                   const Creature& defender) {
    // Each rate is one side's attribute minus its counterpart on the other side: AC 300 against AB
    // 100 gives 200. The bounds then apply, also to negative differences.
    const BattleConstHelper& constants = attacker.Battle->Const;
    const auto difference = [](const Creature& one, int oneKey, const Creature& other, int otherKey) {
        return Subtract(one.Data.GetByKey(oneKey), other.Data.GetByKey(otherKey));
    };
    switch (key) {
        case AttrKeyDefine::AC:
            return constants.Defence.Clamp(
                difference(defender, AttrKeyDefine::AC, attacker, AttrKeyDefine::AB));
        case AttrKeyDefine::CR:
            return constants.Critical.Clamp(
                difference(attacker, AttrKeyDefine::CR, defender, AttrKeyDefine::CD));
        case AttrKeyDefine::EV:
            return constants.Evasion.Clamp(
                difference(defender, AttrKeyDefine::EV, attacker, AttrKeyDefine::HIT));
        default:
            return 0;
    }
}

// Element 3 has the key 230. Callers handle element 0, which means no element, before they use the
// key.
int BattleDmgHelper::GetDecrKeyByEleType(int element) { return Add(200, Multiply(10, element)); }

int BattleDmgHelper::GetEleFix(Creature& caster, int element, std::int64_t targetElement) {
    // 1000 per mille leaves the damage as it is. It also stands in when the element has no row or
    // the row has no entry for the target's element.
    constexpr int Unchanged = 1000;
    if (element == 0) return Unchanged;
    const auto* row = caster.Battle->Tables.Get<ele_damage_proto>(element);
    const auto* fix = row ? FindRow(row->fix_params, ToInt(targetElement)) : nullptr;
    return fix ? At(*fix, 1) : Unchanged;
}

bool BattleDmgHelper::IsMiss(Creature& caster, const Creature& target, FrameResult& result) {
    // Random returns 0 to 999, and a draw equal to the rate still misses: a rate of 50 misses on 0
    // to 50.
    if (GetBattleVSAttrValue(AttrKeyDefine::EV, caster, target) < caster.Battle->Random(1000)) return false;
    result.DamageType = BattleDefine::DMG_TYPE_MISS;
    result.Init(0);
    return true;
}

void BattleDmgHelper::calSkillDamage(Creature& caster, Creature& target, FrameResult& result) {
    // A miss ends the calculation: there is no draw for a critical hit, Suffered doesn't grow,
    // nothing is stolen or reflected, and the caster's effects aren't called.
    if (IsMiss(caster, target, result)) return;
    const bool critical =
        GetBattleVSAttrValue(AttrKeyDefine::CR, caster, target) >= caster.Battle->Random(1000);
    result.DamageType = critical ? BattleDefine::DMG_TYPE_CRT : BattleDefine::DMG_TYPE_NORMAL;

    const double attack = GetBattleBaseAttrValue(AttrKeyDefine::ATK, caster);
    const double rate = static_cast<float>(result.DmgRate) / 1000.0f;
    const double kept = 1.0f - ToFloat(GetBattleVSAttrValue(AttrKeyDefine::AC, caster, target)) / 1000.0f;
    const double struck =
        critical ? attack * static_cast<double>(caster.Data.GetByKey(AttrKeyDefine::CRT_DMG_RATE)) / 1000.0
                 : attack;
    // Attack 300, a critical rate of 2000, a skill rate of 1500 and a defence of 200 give 300 × 2
    // × 1.5 × 0.8 = 720.
    std::int64_t damage = AtLeastOne(Round(kept * (struck * rate)));
    // Suffered counts the hit before defence, critical bonus and element: 450 in the same example.
    target.Count.Suffered = Add(target.Count.Suffered, AtLeastOne(Round(attack * rate)));

    if (const int element = result.SkillFrameProto->dmg_eletype; element != 0) {
        const std::int64_t intake = target.Data.GetByKey(GetDecrKeyByEleType(element));
        const std::int64_t fix = GetEleFix(caster, element, target.Data.GetByKey(AttrKeyDefine::ELE));
        result.DamageType = critical ? BattleDefine::DMG_TYPE_MAGIC_CRT : BattleDefine::DMG_TYPE_MAGIC;
        // Both factors are per mille, hence the division by a million: damage 100 with intake 1200
        // and fix 1500 gives 180. The minimum of 1 was applied earlier, so strong resistance can
        // bring the result down to 0.
        damage = Round(ToFloat(Multiply(Multiply(intake, damage), fix)) / 1000000.0f);
    }
    // Stolen health and reflected damage are shares of the damage after defence and element. They
    // are only listed in the result here, not applied.
    if (const std::int64_t stolen = caster.Data.GetByKey(AttrKeyDefine::HP_SUCK_RATE); stolen != 0) {
        result.SubDmgDataList.push_back({&caster, &caster, BattleDefine::DMG_TYPE_CURE,
                                         Subtract<std::int64_t>(0, PerMille(damage, stolen))});
    }
    if (const std::int64_t reflected = target.Data.GetByKey(AttrKeyDefine::REF_DMG_RATE); reflected != 0) {
        result.SubDmgDataList.push_back(
            {&target, &caster, BattleDefine::DMG_TYPE_NORMAL, PerMille(damage, reflected)});
    }
    // Must come before the effects are called: AttackBack, for one, scales result.Damage and calls
    // Init again. The shares above were computed earlier and keep their amounts.
    result.Init(damage);
    caster.Effects->OnFrameResult(result);
}

void BattleDmgHelper::CreateEleDmg(Creature& caster, Creature& target, int dmgRate, int dmgValue,
                                   int eleType) {
    const double attack = GetBattleBaseAttrValue(AttrKeyDefine::ATK, caster);
    const auto defence = static_cast<double>(GetBattleVSAttrValue(AttrKeyDefine::AC, caster, target));
    const double intake =
        eleType != 0 ? static_cast<double>(target.Data.GetByKey(GetDecrKeyByEleType(eleType))) : 1000.0;
    const double fix = GetEleFix(caster, eleType, target.Data.GetByKey(AttrKeyDefine::ELE));
    // With amount 50, rate 800 and attack 200 this is 50 + 160 = 210. A defence of 100 leaves 189,
    // a fix of 2000 doubles it to 378, and an intake of 500 halves it to 189.
    const double struck = static_cast<double>(dmgValue) + static_cast<double>(dmgRate) * attack / 1000.0;
    double damage = struck * (1.0 - defence / 1000.0);
    damage = damage * fix / 1000.0;
    damage = intake * damage / 1000.0;
    target.Count.Suffered = Add(target.Count.Suffered, AtLeastOne(Round(struck)));
    // The minimum of 1 comes after the element here, so even full resistance leaves 1 damage.
    CreateDmg(target, &caster, eleType != 0 ? BattleDefine::DMG_TYPE_ELE : BattleDefine::DMG_TYPE_NORMAL,
              AtLeastOne(Round(damage)), eleType);
}

std::int64_t BattleDmgHelper::CalcCureValue(Creature& caster, int rate) {
    const CreatureNumbers& data = caster.Data;
    const bool critical =
        std::min<std::int64_t>(1000, data.GetByKey(AttrKeyDefine::CR)) >= caster.Battle->Random(1000);
    // Three per mille rates, hence the division by 1000³: attack 200 with rates of 1500, 1000 and
    // 1200 gives 360, returned as −360. Attack is used without its multiplier, unlike for damage.
    const std::int64_t product =
        Multiply(Multiply(Multiply<std::int64_t>(data.GetByKey(AttrKeyDefine::ATK), rate),
                          data.GetByKey(AttrKeyDefine::HEAL_RATE)),
                 data.GetByKey(AttrKeyDefine::BE_HEAL_RATE));
    double healed = static_cast<double>(product) / 1000000000.0;
    if (critical) healed = static_cast<double>(data.GetByKey(AttrKeyDefine::CRT_DMG_RATE)) / 1000.0 * healed;
    return Round(-healed);
}

void BattleDmgHelper::CreateDmg(Creature& unit, Creature* caster, int type, std::int64_t value, int eleType) {
    if (!caster || !unit.Hits) return;
    if (type == BattleDefine::DMG_TYPE_CURE) {
        value = Multiply(value, Round(ToFloat(unit.Data.GetByKey(AttrKeyDefine::BE_HEAL_RATE)) / 1000.0f));
    }
    // Counted before the amount is passed on, so the caster's count ignores later changes to
    // dmg.Damage, such as a shield's.
    caster->Count.Add(type, value);
    UIDmgStruct dmg{.Target = &unit, .Damage = value, .type = type, .eleType = eleType};
    unit.Hits->OnApplyDamage(dmg);
}

}  // namespace Hotfix
