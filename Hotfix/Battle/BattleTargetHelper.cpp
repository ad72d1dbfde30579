/*
 * Builds the target list of a skill or buff in three steps: collect candidates by faction, order
 * them by the configured strategy, and cut the list to the wanted count. Because the cut keeps the
 * front, the order decides who is hit. Ordinary units are ordered and cut as units; a boss stays
 * one target, and its damage parts are ordered and cut instead. All draws come from the caller's
 * MyRandom, so an added, dropped or moved draw changes every later result.
 */
#include "Hotfix/Battle/BattleTargetHelper.h"

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Battle/BattleSortHelper.h"
#include "Hotfix/Battle/Creature.h"
#include "Hotfix/Battle/CreatureBattleEffectComponent.h"
#include "Hotfix/Config/RowLists.h"
#include "Hotfix/Core/Arithmetic.h"
#include "Hotfix/Core/Log.h"

namespace Hotfix {

using Arithmetic::Add;
using BattleSortHelper::Compare;
using BattleSortHelper::Sort;

namespace {

int ByLocation(const BattleTarget& a, const BattleTarget& b) {
    return Compare(a.Target->Loaction(), b.Target->Loaction());
}

// The first pair with the key counts. A key that isn't listed weighs 0.
int GetWeight(const RowList& param, int key) {
    for (const auto& pair : param) {
        if (pair.size() >= 2 && pair[0] == key) return pair[1];
    }
    return 0;
}

// Moves randomly drawn elements to a new list until the old one is empty. This takes one draw per
// element, even for the last one, where the result can only be 0.
template <class T>
void RandomSort(MyRandom& random, std::vector<T>& list) {
    std::vector<T> sorted;
    sorted.reserve(list.size());
    while (!list.empty()) {
        const auto drawn = list.begin() + random.Next(static_cast<int>(list.size()));
        sorted.push_back(std::move(*drawn));
        list.erase(drawn);
    }
    list = std::move(sorted);
}

// Draws a key by its weight. The ranges include both ends, so that the first key is drawn for one value too
// many.
int GetRandomWeightKey(MyRandom& random, const RowList& pairs) {
    int sum = 0;
    for (const auto& pair : pairs) sum = Add(sum, At(pair, 1));
    // Without a positive sum nothing is drawn, and the random sequence doesn't advance.
    if (sum <= 0) return 0;
    const int drawn = random.Next(sum);
    int total = 0;
    for (const auto& pair : pairs) {
        const int before = total;
        total = Add(total, At(pair, 1));
        // With weights 30 and 70, drawn is 0 to 99: 0 to 30 gives the first key, 31 to 99 the
        // second.
        if (drawn >= before && drawn <= total) return At(pair, 0);
    }
    return 0;
}

bool Exists(const std::vector<BattleTarget>& list, int rowType) {
    return std::ranges::any_of(list, [rowType](const auto& target) { return target.RowType == rowType; });
}

// Draws a row. Returns the other one if nobody stands in it.
int DrawRow(MyRandom& random, const RowList& param, const std::vector<BattleTarget>& list) {
    const int row = GetRandomWeightKey(random, param);
    if (Exists(list, row)) return row;
    // The other row is returned without a check, so SelectRow tests it again before it removes
    // anyone.
    return row == BattleDefine::ROW_TYPE_FRONT ? BattleDefine::ROW_TYPE_BACK : BattleDefine::ROW_TYPE_FRONT;
}

// Compares units with each other or, for a boss, its parts.
template <class UnitValue, class PartValue>
void SortUnitsOrParts(std::vector<BattleTarget>& list, const UnitValue& ofUnit, const PartValue& ofPart) {
    // The first target decides for the whole list, which therefore must not be empty. Both sorts
    // are ascending, and equal values keep their order.
    if (!list[0].Target->IsBoss()) {
        return Sort(list, [&](const BattleTarget& a, const BattleTarget& b) {
            return Compare(ofUnit(a.Target->Data), ofUnit(b.Target->Data));
        });
    }
    for (BattleTarget& target : list) {
        Sort(target.DamagePart, [&, &data = target.Target->Data](int a, int b) {
            return Compare(ofPart(data, a), ofPart(data, b));
        });
    }
}

}  // namespace

// Any other faction is returned unchanged, so that its own units would be selected as enemies.
int BattleTargetHelper::GetEnemyFaction(int faction) {
    if (faction == BattleDefine::FACTION_1) return BattleDefine::FACTION_2;
    return faction == BattleDefine::FACTION_2 ? BattleDefine::FACTION_1 : faction;
}

std::vector<BattleTarget> BattleTargetHelper::GetBattleTargets(Creature& caster, int targetType,
                                                               int targetStrategy, int targetCount,
                                                               MyRandom& random) {
    // The caster is returned without a draw and without damage parts, even if it is a boss.
    if (targetType == BattleDefine::TARGET_TYPE_SELF) return {{.Target = &caster}};
    Targets list = GetTargetByType(targetType, caster);
    // The strategies and the cut below read list[0], so an empty list must not get past this line.
    if (list.empty()) return list;
    if (const auto* strategy = caster.Battle->Tables.Get<skill_target_strategy>(targetStrategy)) {
        GetTargetByStrategy(random, *strategy, list);
    } else {
        // Without a strategy the candidates stay in order of location and are still cut to the
        // count.
        Log::Error("skill_target_strategy has no row " + std::to_string(targetStrategy));
    }

    // A negative count is treated as 0, since the conversion to size_t would make it huge.
    const auto count = static_cast<std::size_t>(std::max(0, targetCount));
    // With a count of 2, five units become the first two, while a boss with four parts remains one
    // target with its first two parts. A count of 0 removes all units but leaves a boss's parts
    // uncut.
    if (!list[0].Target->IsBoss()) {
        list.resize(std::min(list.size(), count));
    } else if (count > 0) {
        for (BattleTarget& target : list) target.DamagePart.resize(std::min(target.DamagePart.size(), count));
    }
    return list;
}

BattleTargetHelper::Targets BattleTargetHelper::GetTargetByType(int targetType, const Creature& caster) {
    Targets list;
    const auto add = [&list](Creature& unit) {
        BattleTarget& target = list.emplace_back();
        target.Target = &unit;
        target.RowType = unit.RowType();
        // The condition on IsBoss leaves DamagePart empty for ordinary units. Destroyed parts are
        // left out, so a boss can end up with no parts here too.
        for (int part = BattleDefine::PART_HEAD; unit.IsBoss() && part <= BattleDefine::PART_TAIL; ++part) {
            if (unit.Data.GetPartHp(part) > 0) target.DamagePart.push_back(part);
        }
    };
    int faction = caster.Faction();
    switch (targetType) {
        case BattleDefine::TARGET_TYPE_ONE_ENEMY:
            // A unit returned by the effects replaces all other candidates, but only for this
            // target type. The strategy still runs on the single target and may draw numbers.
            if (Creature* taunts = caster.Effects->OnChooseTarget()) {
                add(*taunts);
                return list;
            }
            [[fallthrough]];
        case BattleDefine::TARGET_TYPE_ALL_ENEMY:
        case BattleDefine::TARGET_TYPE_N_ENEMY:
            faction = GetEnemyFaction(faction);
            break;
        case BattleDefine::TARGET_TYPE_ONE_US:
        case BattleDefine::TARGET_TYPE_ALL_US:
        case BattleDefine::TARGET_TYPE_N_US:
            break;
        default:
            // An unknown type gives an empty list, which GetBattleTargets returns as it is.
            return list;
    }
    for (Creature* unit : caster.Battle->Logic.Teams()) {
        if (unit->Faction() == faction && !unit->IsDead()) add(*unit);
    }
    // Gives the strategies a defined starting order. Their draws pick by position, so the same
    // random numbers would otherwise hit other units if the order of Teams() changed.
    Sort(list, ByLocation);
    return list;
}

void BattleTargetHelper::GetTargetByStrategy(MyRandom& random, const skill_target_strategy& strategy,
                                             Targets& list) {
    switch (strategy.type) {
        case BattleDefine::TARGET_STRATEGY_NORMAL:
            if (!list[0].Target->IsBoss()) return RandomSort(random, list);
            for (BattleTarget& target : list) RandomSort(random, target.DamagePart);
            return;
        case BattleDefine::TARGET_STRATEGY_ROW_WEIGHT_SORT: {
            const int row = DrawRow(random, strategy.param, list);
            // Puts the units of the drawn row first. The parts of a boss keep their order.
            return Sort(list, [&](const BattleTarget& a, const BattleTarget& b) {
                if (a.RowType != b.RowType && a.RowType == row) return -1;
                if (a.RowType != b.RowType && b.RowType == row) return 1;
                // Gives -1, 0 or 1, and Sort swaps only on -1. Each comparison within a row uses a
                // draw, so the number of draws depends on the course of the sort.
                return random.Next(3) - 1;
            });
        }
        // The lowest health comes first: units with 300, 100 and 200 and a count of 2 leave those
        // with 100 and 200.
        case BattleDefine::TARGET_STRATEGY_MIN_HP:
            return SortUnitsOrParts(
                list, [](const CreatureNumbers& data) { return data.GetByKey(AttrKeyDefine::HP); },
                [](const CreatureNumbers& data, int part) { return data.GetPartHp(part); });
        case BattleDefine::TARGET_STRATEGY_MIN_HP_PER:
            return SortUnitsOrParts(
                list, [](const CreatureNumbers& data) { return data.GetHpPer(); },
                [](const CreatureNumbers& data, int part) { return data.GetPartHpPer(part); });
        case BattleDefine::TARGET_STRATEGY_ROW_WEIGHT_SELECT:
            return SelectRow(random, strategy.param, list);
        case BattleDefine::TARGET_STRATEGY_LOCATION_WEIGHT_SORT:
            return Sort(list, [&](const BattleTarget& a, const BattleTarget& b) {
                // The arguments are swapped so that the highest weight comes first. Equal weights
                // keep the order of location.
                return Compare(GetWeight(strategy.param, b.Target->Loaction()),
                               GetWeight(strategy.param, a.Target->Loaction()));
            });
        default:
            return;
    }
}

void BattleTargetHelper::SelectRow(MyRandom& random, const RowList& param, Targets& list) {
    const int row = DrawRow(random, param, list);
    // The test guarantees that at least one unit stays, which keeps list[0] below valid.
    if (Exists(list, row)) {
        // The element that follows a removed one is skipped.
        for (std::size_t i = 0; i < list.size(); ++i) {
            if (list[i].RowType != row) list.erase(list.begin() + static_cast<std::ptrdiff_t>(i));
        }
    }
    if (!list[0].Target->IsBoss()) return RandomSort(random, list);
    for (BattleTarget& target : list) {
        const auto isInRow = [&](int part) { return target.Target->GetPartRowType(part) == row; };
        auto& parts = target.DamagePart;
        // If no part lies in the drawn row, all remain, so this step can't empty the list.
        if (std::ranges::any_of(parts, isInRow)) std::erase_if(parts, std::not_fn(isInRow));
        // Reached only for a boss that had no part with health left. It gets one entry, so that
        // there is still something to strike.
        if (parts.empty()) parts = {BattleDefine::SELF};
        RandomSort(random, parts);
    }
}

}  // namespace Hotfix
