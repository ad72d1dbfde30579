/*
 * Measures how fast a decided battle is replayed. LongBattle prepares one result before the timing
 * starts, and each iteration plays it from the start in a new Battle, with a stage and watcher
 * that are shared by all iterations.
 */
#include <benchmark/benchmark.h>

#include "Hotfix/Battle/Battle.h"
#include "Hotfix/Proto/battle.pb.h"
#include "Hotfix/Units/AttrKeyDefine.h"
#include "Hotfix/Units/BattleDefine.h"
#include "Practice/Servers/Referee.h"
#include "Tests/Support/RandomBattles.h"

// Battles without graphics. Targets: 3 ms for 6 against 6 units over 15 rounds, which is less than 20
// microseconds per command.
namespace {

using namespace Hotfix;

// Creates a battle in which nobody dies, so that all rounds are played.
battle_result LongBattle(RandomBattles& battles) {
    battle_result battle;
    // Tries the numbers from 1 upwards until a battle has 12 units, so each run finds the same one
    // if RandomBattles gives the same battle for the same number.
    for (int number = 1; battle.units_size() != 12; ++number) battle = battles.Units(number);
    for (battle_unit_info& unit : *battle.mutable_units()) {
        unit.set_unit_init_hp(1'000'000);
        for (props& each : *unit.mutable_props()) {
            if (each.k() == AttrKeyDefine::MAX_HP) each.set_v(1'000'000);
        }
    }
    // Has to come after the hit points are raised, as it decides the battle with the units as they
    // are now.
    Practice::Decide(battles.tables, battle);
    return battle;
}

void ReplaySixAgainstSix(benchmark::State& state) {
    RandomBattles battles;
    const battle_result result = LongBattle(battles);
    Stage stage;
    BattleWatcher watcher;
    for (auto _ : state) {
        Battle battle(battles.tables, result, stage, watcher);
        battle.Start();
        while (!battle.IsOver()) battle.Frame();
        if (battle.BigRounds.RoundNum() != BattleDefine::MAX_ROUND_NUM) state.SkipWithError("it ended early");
    }
    state.counters["commands"] = result.skill_commands_size();
    // Inverting the rate gives seconds per command: 160 commands in 3 ms make 18.75 microseconds.
    state.counters["a command"] =
        benchmark::Counter(result.skill_commands_size(),
                           benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(ReplaySixAgainstSix)->Unit(benchmark::kMillisecond);

}  // namespace
