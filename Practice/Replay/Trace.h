#pragma once

#include <string>

#include "Hotfix/Battle/BattleWatcher.h"
#include "Model/Config/ConfigTables.h"

namespace Hotfix {
class Battle;
class battle_result;
}  // namespace Hotfix

namespace Practice {

// Plays a battle without graphics. Returns its states in JSON: a line before the first turn, one after each
// turn, and a last one. They show in which turn two implementations of the rules differ.
//
//     {"turn": 3, "caster": "a1", "skill": 1001, "random": "41…", "units": [
//         ["a1", health, action time, anger, break bar, [[buff, turns left], …], [health of parts 1 to 7]], …]}
//     {"winner": 0, "turns": 17, "random": "41…", "standing": [0]}
//
// `random` is the generator's state. Action time and anger of dead units are 0, since they change every
// frame. Only bosses have parts. `winner` is from the server's message, `standing` lists the surviving sides.
std::string Trace(Model::ConfigTables& tables, const Hotfix::battle_result& result);

// Returns the current state as in such a line: `random` and `units`.
std::string WriteState(const Hotfix::Battle& battle);

}  // namespace Practice
