#pragma once

#include <string>

#include "Hotfix/Battle/BattleWatcher.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {
class Battle;
class battle_result;
}  // namespace Hotfix

namespace Practice {

// Plays a battle without a picture and writes down its state in JSON: a line before the first turn, one after
// each, and a last one. Two implementations of the rules that disagree can so find the turn.
//
//     {"turn": 3, "caster": "a1", "skill": 1001, "random": "41…", "units": [
//         ["a1", health, action time, anger, break bar, [[buff, turns left], …], [health of parts 1 to 7]], …]}
//     {"winner": 0, "turns": 17, "random": "41…", "standing": [0]}
//
// `random` is the generator's state. Action time and anger of a unit without health are written as 0, since
// they change with every frame. Only a boss has parts. `winner` is the server's word, `standing` who is left.
std::string Trace(Model::ConfigTables& tables, const Hotfix::battle_result& result);

// What such a line says of the present moment: `random` and `units`.
std::string WriteState(const Hotfix::Battle& battle);

}  // namespace Practice
